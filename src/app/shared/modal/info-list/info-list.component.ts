import { ChangeDetectionStrategy, Component, input } from '@angular/core';
import { toObservable, toSignal } from '@angular/core/rxjs-interop';
import { TranslatePipe } from '@ngx-translate/core';
import { switchMap, type Observable } from 'rxjs';
import { InnerHTMLDirective } from '../../page/html/inner-html.directive';
import { ModalPageComponent } from '../modal-page.component';

/** One section of an information page; its texts may be translation keys. */
export interface InfoListSection {
  label?: string | null;
  name?: string | null;
  details?: readonly string[] | null;
  text?: string | null;
  /** Text styles in place of the usual ones. */
  cssClasses?: { label?: string; name?: string; details?: string; text?: string };
}

export interface InfoListContent {
  title: string;
  text?: string | null;
  cssClasses?: { text?: string };
  sections?: readonly InfoListSection[] | null;
  showSectionDividers?: boolean;
}

/** The information page: a title, a text and sections of help. */
@Component({
  selector: 'tlm-info-list',
  imports: [InnerHTMLDirective, ModalPageComponent, TranslatePipe],
  changeDetection: ChangeDetectionStrategy.OnPush,
  templateUrl: './info-list.component.html',
  styleUrl: './info-list.component.css',
})
export class InfoListComponent {
  readonly info$ = input.required<Observable<InfoListContent>>();

  protected readonly info = toSignal(toObservable(this.info$).pipe(switchMap((info$) => info$)));
}
