import { Directive } from '@angular/core';
import { blurActiveElement } from '@app/base/helpers';

/** An entry counts once its field is left. A finger on the button leaves it early enough for this tap to work already. */
@Directive({ selector: 'tlm-button[tlmEndsEntry]', host: { '(pointerdown)': 'leaveField()' } })
export class EndsEntryDirective {
  protected leaveField(): void {
    blurActiveElement();
  }
}
