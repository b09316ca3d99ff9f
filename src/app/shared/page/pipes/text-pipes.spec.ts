import { TestBed } from '@angular/core/testing';
import { provideTranslateService, TranslateService } from '@ngx-translate/core';
import { AddSuffixPipe } from './add-suffix.pipe';
import { ReplaceTagsPipe } from './replace-tags.pipe';

describe('text pipes', () => {
  it('build the key of a value, of a list the longest one that has a text', () => {
    TestBed.configureTestingModule({ providers: [provideTranslateService({ lang: 'en' })] });
    TestBed.inject(TranslateService).setTranslation('en', { 'a.b_ONE': 'one', 'a.b_ONE_TWO': 'two' });
    const pipe = TestBed.runInInjectionContext(() => new AddSuffixPipe());
    const list = Object.freeze(['ONE', 'TWO', 'THREE']);
    const cases: [unknown, string][] = [
      [null, 'a.b'],
      [3, 'a.b_3'],
      ['X', 'a.b_X'],
      [list, 'a.b_ONE_TWO'],
      [list, 'a.b_ONE_TWO'],
      [['ONE', 'X'], 'a.b_ONE'],
      [['X'], 'a.b'],
      [[], 'a.b'],
    ];
    expect(cases.map(([suffix]) => pipe.transform('a.b', suffix as string))).toEqual(cases.map(([, key]) => key));
    expect(pipe.transform('a', 'b', '')).toBe('ab');
  });

  it('remove and replace tags', () => {
    const replace = new ReplaceTagsPipe();
    const info = { tag: 'info', byTag: 'div', addClasses: 'note' };
    expect(replace.transform(null)).toBe('');
    expect(replace.transform('<p id="x">A <b>bold</b> word</p>')).toBe('A bold word');
    expect(replace.transform('<info id="x">help</info><p>$&</p>', info)).toBe('<div class="note">help</div><p>$&</p>');
    expect(replace.transform('<info\nid="x">help', info)).toBe('<info\nid="x">help');
  });
});
