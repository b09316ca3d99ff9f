import { TestBed } from '@angular/core/testing';
import { TranslateService } from '@ngx-translate/core';
import { provideStore, Store } from '@ngxs/store';
import { ListLoadItems } from './list.actions';
import { ListState } from './list.state';
import { LookupListFacade } from './lookup-list.facade';
import type { LookupListItem } from './lookup-list-item';

const entries = (...titles: string[]): LookupListItem[] => titles.map((title) => ({ code: title, title }));
const heading = (title: string): LookupListItem => ({ code: '', title, type: 'divider' });

describe('list to pick from', () => {
  let facade: LookupListFacade;
  let view: { list: LookupListItem[]; hasMoreItems: boolean };

  const load = (list: LookupListItem[]) => TestBed.inject(Store).dispatch(new ListLoadItems(list));
  const find = (text: string) => {
    facade.filterListItems(text);
    return view.list.map(({ title }) => title);
  };

  beforeEach(() => {
    const texts: Record<string, string> = { 'global.country.CH': 'Schweiz' };
    const translate = { instant: (key: string) => texts[key] ?? key };
    TestBed.configureTestingModule({
      providers: [provideStore([ListState]), { provide: TranslateService, useValue: translate }],
    });
    facade = TestBed.inject(LookupListFacade);
    facade.viewState$.subscribe((state) => (view = state));
  });

  it.each([
    ['Zurich', ['Zürich']],
    ['york', ['New York']],
    ['new y', ['New York']],
    ['ew', []],
    ['(', ['Plan (old)']],
    ['old', ['Plan (old)']],
    ['a.b', ['a.b']],
    ['schw', ['global.country.CH']],
    ['sub', ['axb']],
    ['рус', ['Белоруссия']],
  ])('finds "%s" at the start of a word', (text, found) => {
    const list = entries('Zürich', 'New York', 'Plan (old)', 'a.b', 'axb', 'global.country.CH', 'Белоруссия');
    load(list.with(4, { ...list[4], subtitle: 'Subtitle' }));
    expect(find(text)).toEqual(found);
  });

  it('keeps headings only above entries', () => {
    load([heading('Europe'), ...entries('Austria'), heading('Asia'), ...entries('Japan'), heading('Rest')]);
    expect(find('jap')).toEqual(['Asia', 'Japan']);
    expect(find('')).toEqual(['Europe', 'Austria', 'Asia', 'Japan']);
  });

  it('grows by a hundred and starts again with each search', () => {
    load(entries(...Array.from({ length: 250 }, (_, index) => `Entry ${index}`)));
    expect([view.list.length, view.hasMoreItems]).toEqual([100, true]);
    facade.addMoreListItems();
    facade.addMoreListItems();
    expect([view.list.length, view.hasMoreItems]).toEqual([250, false]);
    expect(find('entry')).toHaveLength(100);
  });
});
