import {
  AddClass,
  Closest,
  Find,
  HasClass,
  InsertAfter,
  Parents,
  RemoveClass,
  ReplaceWith,
  WrapText,
} from './element-functions';

function make(markup: string): HTMLElement {
  document.body.innerHTML = markup;
  return document.body.firstElementChild as HTMLElement;
}

describe('element functions', () => {
  it('handle classes by whole names', () => {
    const element = make('<p class="wide  note"></p>');
    expect(RemoveClass(element, 'not').className).toBe('wide  note');
    expect(AddClass(element, ' note ').className).toBe('wide  note');
    expect(RemoveClass(AddClass(element, 'new'), 'wide').className).toBe(' note new');
    expect([HasClass(element, 'new'), HasClass(element, ' ')]).toEqual([true, false]);
  });

  it('find descendants, direct children and ancestors', () => {
    const list = make('<ul><li id="a"><ul><li id="b"></li></ul></li></ul>');
    const ids = (selector: string) => Find(list, selector).map(({ id }) => id);
    expect([ids('li'), ids('> li'), ids('li['), Find(list, '')]).toEqual([['a', 'b'], ['a'], [], [list]]);
    const [, inner] = Find(list, 'li');
    expect(Closest(inner, 'li')?.id).toBe('a');
    expect(Parents(inner).at(-1)).toBe(document.body);
    list.remove();
    expect(Parents(inner).at(-1)).toBe(list);
  });

  it.each(['span', '<span>'])('wrap each shown text once in %s', (tag) => {
    const element = make('<div>word<script>let a;</script><textarea>t</textarea></div>');
    const wrapped = '<span>word</span><script>let a;</script><textarea>t</textarea>';
    expect(WrapText(element, tag).innerHTML).toBe(wrapped);
    expect(WrapText(element, tag).innerHTML).toBe(wrapped);
  });

  it('insert and replace', () => {
    const element = make('<i>1</i>');
    const other = InsertAfter(document.createElement('b'), element);
    expect(document.body.innerHTML).toBe('<i>1</i><b></b>');
    expect(ReplaceWith(element, '<u>2</u>')).toBe(element);
    expect(ReplaceWith(other, element)).toBe(element);
    expect(document.body.innerHTML).toBe('<u>2</u><i>1</i>');
  });
});
