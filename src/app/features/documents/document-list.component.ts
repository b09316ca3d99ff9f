import { ChangeDetectionStrategy, Component, input, output } from '@angular/core';
import type { DocumentsOfYear, LibraryDocument } from '@app/store/documents/document-list';
import { LongListComponent } from '@app/shared/page/long-list/long-list.component';
import { FormattedPipe } from '@app/shared/page/pipes/formatted.pipe';

/** Documents by year; a tap opens one. */
@Component({
  selector: 'tlm-document-list',
  imports: [FormattedPipe, LongListComponent],
  changeDetection: ChangeDetectionStrategy.OnPush,
  template: `
    @for (group of documentGroups(); track group.Key) {
      @if (group.Key) {
        <h2 class="section-title">{{ group.Key }}</h2>
      }
      <tlm-long-list [items]="group.Values" [itemTemplate]="row" [rowHeight]="86" />
    }
    <ng-template #row let-document>
      <button class="card" type="button" (click)="tlmItemClick.emit(document)">
        <span class="kind P2">
          <span class="type">{{ document.documentType }}</span>
          <span class="date">{{ document.date | formatted }}</span>
        </span>
        <span class="description T5">{{ document.description }}</span>
      </button>
    </ng-template>
  `,
  styles: `
    :host {
      display: block;
    }
    .section-title:first-child {
      margin-block-start: 0;
    }
    /* With the space that the last entry above brings, the same as anywhere. */
    tlm-long-list + .section-title {
      margin-block-start: 20px;
    }
    button {
      display: block;
      width: 100%;
      margin-block-end: 12px;
      padding: 14px 20px 16px;
      border: 0;
      color: var(--text);
      font: inherit;
      text-align: inherit;
      cursor: pointer;
    }
    button:active {
      background: color-mix(in srgb, var(--ink) 5%, var(--card));
    }
    .kind {
      display: flex;
      flex-wrap: wrap;
      justify-content: space-between;
      column-gap: 16px;
    }
    .type {
      overflow: hidden;
      text-overflow: ellipsis;
      white-space: nowrap;
    }
    .description {
      display: -webkit-box;
      overflow: hidden;
      -webkit-box-orient: vertical;
      -webkit-line-clamp: var(--title-lines, 2);
      overflow-wrap: break-word;
    }
  `,
})
export class DocumentListComponent {
  readonly documentGroups = input<readonly DocumentsOfYear[]>([]);
  readonly tlmItemClick = output<LibraryDocument>();
}
