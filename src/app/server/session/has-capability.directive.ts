import { Directive, inject, input, OnInit, TemplateRef, ViewContainerRef } from '@angular/core';
import { CapabilitiesFacade } from './capabilities.facade';

/** Renders its element only when the capability is on. It looks once: capabilities arrive before any page that asks. */
@Directive({ selector: '[tlmHasCapability]' })
export class HasCapabilityDirective implements OnInit {
  readonly tlmHasCapability = input.required<string>();

  private readonly capabilitiesFacade = inject(CapabilitiesFacade);
  private readonly content = inject(TemplateRef);
  private readonly place = inject(ViewContainerRef);

  ngOnInit(): void {
    this.place.clear();
    if (this.capabilitiesFacade.isCapabilityEnabled(this.tlmHasCapability())) {
      this.place.createEmbeddedView(this.content);
    }
  }
}
