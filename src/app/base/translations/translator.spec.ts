import { defaultGlobalizationInfo, Globalization } from '../formatting';
import { ServiceInvoker, Translator } from './translator';

const abort = 'global.error.Abort';
const scan = 'login.title.ScanCode';

describe('Translator', () => {
  const service = vi.fn<ServiceInvoker>((request, reply) =>
    reply({ entries: Object.fromEntries(request.keys.map((key) => [key, 'tlp.text of ' + key.split('.').pop()])) }),
  );

  beforeEach(() => {
    vi.useFakeTimers();
    service.mockClear();
    Translator.Clear();
    Translator.ServiceInvoker = service;
    Globalization.GlobalizationInfo = defaultGlobalizationInfo();
  });

  afterEach(() => {
    Translator.ServiceInvoker = null;
    vi.useRealTimers();
  });

  it('asks once for a key and then answers in the same turn', () => {
    const callback = vi.fn();
    Translator.Translate([abort], callback);
    Translator.Translate([abort], callback);
    expect(callback.mock.calls).toEqual([[{ [abort]: 'text of Abort' }], [{ [abort]: 'text of Abort' }]]);
    expect(service).toHaveBeenCalledOnce();
  });

  it('never asks for what is no key', () => {
    const callback = vi.fn();
    Translator.Translate(['two words', 'a.b'], callback);
    Translator.Translate(['two words', 'a.b'], callback);
    expect(callback.mock.calls).toEqual([[{}], [{ 'two words': '', 'a.b': '' }]]);
    expect(service).not.toHaveBeenCalled();
  });

  it('collects the calls of a batch', () => {
    const [first, second] = [vi.fn(), vi.fn()];
    Translator.Translate([abort], first, 100);
    vi.advanceTimersByTime(30);
    Translator.Translate([scan], second, 50);
    vi.advanceTimersByTime(69);
    expect(service).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(service.mock.calls.map(([request]) => request.keys)).toEqual([['tlp.' + abort, 'tlp.' + scan]]);
    expect(first).toHaveBeenCalledWith({ [abort]: 'text of Abort', [scan]: 'text of ScanCode' });
    expect(second.mock.calls).toEqual(first.mock.calls);
  });

  it('puts the prefix before the keys of the service areas only', () => {
    Translator.GetTranslation([abort, scan], ['global'], vi.fn());
    expect(service.mock.calls[0][0].keys).toEqual(['tlp.' + abort, scan]);
  });

  it('answers with the last word of each key when the service fails', () => {
    service.mockImplementationOnce((_, reply) => reply(null, new Error('down')));
    const callback = vi.fn();
    Translator.Translate([scan], callback);
    expect(callback).toHaveBeenCalledWith({ [scan]: 'ScanCode' });
  });

  it('takes over the locale settings of the answer, their pattern without quotes', () => {
    service.mockImplementationOnce((_, reply) =>
      reply({ entries: {}, globalizationInfo: { shortDatePattern: "dd'.'MM'.'yyyy", numberGroupSeparator: ' ' } }),
    );
    Translator.Translate([scan], vi.fn());
    expect(Globalization.GlobalizationInfo).toEqual({
      ...defaultGlobalizationInfo(),
      shortDatePattern: 'dd.MM.yyyy',
      numberGroupSeparator: ' ',
    });
  });

  it('refuses to translate without a service', () => {
    Translator.ServiceInvoker = null;
    expect(() => Translator.Translate([scan], vi.fn())).toThrow('ServiceInvoker function was not specified');
  });
});
