import { DefaultUrlSerializer } from '@angular/router';
import { readLinkArguments, writeLinkArguments, type LinkArguments } from './link-arguments';

describe('Link arguments', () => {
  it.each<[string, LinkArguments]>([
    ['an object', { args: { planModuleId: '5', quantity: 2, nested: [{ a: null }] } }],
    ['null, numbers and flags', { id: null, transactionId: 7, startLoading: true }],
    ['texts that look like something else', { a: '5', b: 'null', c: '!{}', d: '', e: '{"a":1}', f: 'ü & = ?' }],
  ])('carries %s through an address', (_, values) => {
    const serializer = new DefaultUrlSerializer();
    const address = serializer.parse('/order-entry');
    address.queryParams = writeLinkArguments(values);
    const opened = serializer.parse(serializer.serialize(address));
    expect(readLinkArguments(opened.queryParams)).toEqual(values);
  });

  it('leaves out what has no value and keeps what was spoilt by hand', () => {
    expect(writeLinkArguments({ exitTo: undefined })).toEqual({});
    expect(readLinkArguments({ args: '!{"a"' })).toEqual({ args: '!{"a"' });
  });
});
