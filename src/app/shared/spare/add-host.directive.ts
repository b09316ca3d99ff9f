import { Directive, ElementRef, inject, OnInit, ViewContainerRef } from '@angular/core';

/** Knows how wide the place is in which its host stands. */
@Directive({ selector: '[tlmAddHost]' })
export class AddHostDirective implements OnInit {
  readonly viewContainer = inject(ViewContainerRef);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  /** In whole pixels. */
  parentWidth = 0;

  ngOnInit(): void {
    const parent = this.host.parentElement;
    this.parentWidth = parent ? parseInt(getComputedStyle(parent).width, 10) || 0 : 0;
  }
}
