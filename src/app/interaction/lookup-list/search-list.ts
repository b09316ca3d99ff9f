import { Latinise } from '@app/base/text';
import { ListItemType, type LookupListItem } from './lookup-list-item';

/**
 * The entries whose texts have a word that begins like the search text, with the headings that still have entries below
 * them. The search text has plain letters already.
 */
export function searchList(
  list: readonly LookupListItem[],
  searchText: string,
  toText: (text: string) => string,
): LookupListItem[] {
  const sought = searchText.toLowerCase();
  const matches = (text: string | null | undefined) => !!text && hasWordStart(toText(text), sought);
  return list
    .filter((item) => isDivider(item) || matches(item.title) || matches(item.subtitle))
    .filter((item, index, found) => !isDivider(item) || (index + 1 < found.length && !isDivider(found[index + 1])));
}

const isDivider = ({ type }: LookupListItem) => type === ListItemType.DIVIDER;

function hasWordStart(text: string, sought: string): boolean {
  const plain = Latinise(text).toLowerCase();
  for (let start = plain.indexOf(sought); start >= 0; start = plain.indexOf(sought, start + 1)) {
    if (start === 0 || /\W/.test(plain[start - 1])) {
      return true;
    }
  }
  return false;
}
