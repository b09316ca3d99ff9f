import {
  EndsWith,
  Format,
  FromBase64,
  FromBase64AsBytes,
  FromUnicode,
  GetHash,
  IsNullOrWhiteSpace,
  Latinise,
  Replace,
  ToBase64,
  ToHex,
  ToUnicodeAt,
  ToUtf8,
} from '.';

it.each([
  ['Ærøskøbing', 'AEroskobing'],
  ['Straße', 'Straße'],
  ['ǅemal', 'Demal'],
  ['Łódź, ḉ ǿ ǽ ﬃ Ꜳ ſ ı', 'Lodz, c o ae ffi AA s i'],
  ['Ðð Þþ ŋ ʒ ǯ ə', 'Ðð Þþ ŋ ʒ ǯ ə'],
  ['ά й が', 'ά й が'],
])('Latinise %s', (text, plain) => expect(Latinise(text)).toBe(plain));

describe('Replace', () => {
  it.each([
    ['aabb', 'ab', '', ''],
    ['ababa', 'aba', '', 'ba'],
    ['a', 'a', 'aa', 'aa'],
    ['a.a', '.', '$&', 'a$&a'],
    ['abc', '', 'x', 'abc'],
  ])('in %s of %s by %s', (text, search, replacement, result) => {
    expect(Replace(text, search, replacement)).toBe(result);
  });

  it('ends where every replacement makes a new occurrence', () => {
    expect(Replace('abb', 'ab', 'bbaa')).toContain('bbaa');
  });
});

it.each([
  ['{0} and {0}', ['x'], 'x and x'],
  ['{0} {1}', [['a', 'b']], 'a b'],
  ['{0} {1}', [['a']], 'a {1}'],
  ['{0}{1}{2}{3}', ['a', null, 3, 'd'], 'a3d'],
  ['{0}', [null], '{0}'],
  ['{0}', [5], '5'],
])('Format %s with %o', (text, values, result) => expect(Format(text, ...values)).toBe(result));

it('tests ends and blanks', () => {
  expect([EndsWith('abcc', 'c'), EndsWith('a', 'abc'), EndsWith('a', ''), EndsWith(null, 'a')]).toEqual([
    true,
    false,
    false,
    false,
  ]);
  expect([IsNullOrWhiteSpace(null), IsNullOrWhiteSpace(' \n'), IsNullOrWhiteSpace('x')]).toEqual([true, true, false]);
});

it('reads and writes character codes', () => {
  expect(['U+00E9', '/u00e9', 'u00e9', 'x\\u00e9\\u00FC', 'U+zz'].map(FromUnicode)).toEqual([
    'é',
    'é',
    'é',
    'xéü',
    '\0',
  ]);
  expect([ToUnicodeAt('é'), ToUnicodeAt('a😀', 1), ToUnicodeAt('a', 5)]).toEqual(['e9', '1f600', null]);
});

describe('bytes', () => {
  it('writes Base64 and reads it back', () => {
    expect([ToBase64('abc'), ToBase64(''), ToBase64('a\r\nb')]).toEqual(['YWJj', '', 'YQpi']);
    expect([ToBase64(new Uint8Array()), ToBase64(new ArrayBuffer(0))]).toEqual([null, '']);
    expect(FromBase64('YW Jj')).toBe('abc');
    const text = 'Zürich – 東京 😀';
    expect(FromBase64(ToBase64(text))).toBe(text);
    expect([...FromBase64AsBytes('YQ==')]).toEqual([97]);
    expect([...FromBase64AsBytes('YQ')]).toEqual([97, 0, 0]);
    expect([...FromBase64AsBytes(ToBase64(Uint8Array.of(0, 255, 7))!)]).toEqual([0, 255, 7]);
  });

  it('writes hexadecimal digits and UTF-8', () => {
    expect(ToHex(Uint8Array.of(0, 171, 255))).toBe('00ABFF');
    expect(ToHex(ToUtf8('😀'))).toBe('F09F9880');
  });

  it('hashes, and fails where the platform cannot', async () => {
    const digest = 'ungWv48Bz+pBQUDeXa4iI7ADYaOWF3qctBD/YfIAFa0=';
    expect(await GetHash('abc')).toBe(digest);
    expect(await GetHash(ToUtf8('abc'))).toBe(digest);
    vi.stubGlobal('crypto', {});
    await expect(GetHash('abc')).rejects.toThrow('Cryptographic functions are not available.');
    vi.unstubAllGlobals();
  });
});
