export class ContactsCollectContacts {
  static readonly type = '[Contacts] Collect Contacts';
}

/** Takes a contact category such as "CONTACT_SOME_GROUP" apart: its type, and the group, which may hold more "_". */
export function splitCategoryParam(category: string): [type: string, group: string] {
  const [type, ...group] = category.split('_');
  return [type, group.join('_')];
}
