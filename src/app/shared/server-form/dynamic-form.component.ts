/*
 * Turns a form description into sections bound to one form group, and gives back their validity
 * and data. A new description passes through a linked signal that yields the group and the
 * sections together; the template draws them, and the rendered sections later supply the data.
 * Before validity or data is read, input that is still pending is written to the controls.
 */
import {
  ChangeDetectionStrategy,
  Component,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  viewChildren,
} from '@angular/core';
import { FormGroup, ReactiveFormsModule } from '@angular/forms';
import { FormSectionMode } from '@app/base/enums';
import type {
  DynamicForm,
  DynamicFormData,
  DynamicFormOptions,
  DynamicFormSection,
} from '@app/interaction/server-form';
import { PendingInput } from '../forms/binding/pending-input';
import { isFormValid } from '../forms/model';
import { StaticBannersComponent } from '../page/messages/static-banners.component';
import { DynamicFormSectionComponent } from './dynamic-form-section.component';

/**
 * Types of input elements in which Enter counts. Check boxes and radio buttons are input elements
 * too, but are left out.
 */
const singleLineTypes: readonly string[] = ['text', 'tel', 'number', 'email', 'password', 'search', 'url'];

/**
 * Shows a form that the server describes. Its controls live in `parentForm`, to which a page binds its banners and its
 * buttons; an equal form that comes again leaves them alone.
 */
@Component({
  selector: 'tlm-dynamic-form',
  imports: [DynamicFormSectionComponent, ReactiveFormsModule, StaticBannersComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    <tlm-static-banners [messages]="form()?.messages?.entries" />
    <!-- Fields bind to their controls once, so another form needs other fields. -->
    @for (content of [content()]; track content.group) {
      <form action="." [formGroup]="content.group" (keyup.enter)="reportEnter($event)">
        @for (section of content.sections; track section.name) {
          <tlm-dynamic-form-section
            [formSection]="section"
            [readonly]="readonly()"
            [options]="options()"
            (tlmOptionButtonClick)="tlmOptionButtonClick.emit($event)"
          />
        }
      </form>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    form {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 16px;
    }
  `,
})
export class DynamicFormComponent {
  readonly form = input<DynamicForm | null>();
  readonly readonly = input(false);
  readonly options = input<Partial<DynamicFormOptions> | null>();
  /** The Enter key was released in a field of a single line. */
  readonly tlmKeypadEnter = output<void>();
  /** Comes with the code of the pressed option. */
  readonly tlmOptionButtonClick = output<string | number>();

  /**
   * Group and sections are replaced together, so fields never meet a group made for another form.
   * For an equal form the previous object itself is returned, which keeps the tracked group and
   * with it the typed values.
   */
  protected readonly content = linkedSignal<
    DynamicForm | null | undefined,
    { group: FormGroup; sections: DynamicFormSection[] }
  >({
    source: this.form,
    // `isFirst` is true as long as no form came before: undefined and then a form gives true, a
    // second, different form gives false.
    computation: (form, previous) =>
      previous && isSameForm(form, previous.source)
        ? previous.value
        : {
            group: new FormGroup({}),
            sections: sectionsOf(form).map((section) => ({ ...section, isFirst: !previous?.source })),
          },
  });
  /** Holds a group for each section, under the section's name. */
  readonly parentForm = computed(() => this.content().group);

  /**
   * Follows the rendering: after a new form is set, the sections listed here change only once the
   * view is updated.
   */
  private readonly sectionViews = viewChildren(DynamicFormSectionComponent);
  private readonly pendingInput = inject(PendingInput);

  isFormValid(): boolean {
    // Without this step the check could judge a control that lacks the latest typing.
    this.pendingInput.writeThrough();
    return isFormValid(this.parentForm());
  }

  getFormData(): DynamicFormData {
    this.pendingInput.writeThrough();
    const entries = this.sectionViews().flatMap((section) => section.getFormSectionData());
    // Entries with the same name collapse into one and the last wins: 'same' in sections one and
    // two yields the entry of two.
    return Object.fromEntries(entries.map((entry) => [entry.name, entry]));
  }

  protected reportEnter(event: Event): void {
    const { target } = event;
    // Key events bubble up from whatever has the focus. A text area is no `HTMLInputElement`, so
    // Enter there just makes a new line.
    if (target instanceof HTMLInputElement && singleLineTypes.includes(target.type)) {
      this.tlmKeypadEnter.emit();
    }
  }
}

/** The order of sections, fields and choices counts too. */
function isSameForm(one: DynamicForm | null | undefined, other: DynamicForm | null | undefined): boolean {
  // Compares the serialized text, so properties set to undefined do not count in objects, while a
  // different order of keys makes the forms differ.
  return one === other || JSON.stringify(one) === JSON.stringify(other);
}

function sectionsOf(form: DynamicForm | null | undefined): DynamicFormSection[] {
  // Keeps the order of the keys, except that JavaScript puts integer-like names first, in
  // ascending order: 'b', '2', '1' come as '1', '2', 'b'. Empty sections entries are skipped, and
  // the key replaces any name within the section.
  return Object.entries(form?.sections ?? {})
    .filter(([, section]) => section && section.mode !== FormSectionMode.PRINT)
    .map(([name, section]) => ({ ...section, name }));
}
