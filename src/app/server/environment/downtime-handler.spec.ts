/*
 * Checks how `DowntimeHandler` reads environment and data centre from an address, when it turns to
 * the server, and which downtime messages it shows. No request leaves the test: `ProbedClient`
 * records each probe and answers with a chosen header, and the message test replaces `Get` on a
 * real client.
 */
import { WebApiClient, type ClientCallback } from '../web-api/web-api-client';
import type { ServerError } from '../web-api/server-exception';
import { DowntimeHandler } from '.';

/** Answers every call with a page that is no data, and with the given headers. */
class ProbedClient extends WebApiClient {
  readonly addresses: string[] = [];
  constructor(private readonly dataCenter?: string) {
    super();
  }
  /**
   * Always reports a 415, yet offers the header, so a test shows that the header alone decides.
   * The callback runs in a later turn, after the caller has received the call object.
   */
  override Get(address: string, callback?: ClientCallback) {
    this.addresses.push(address);
    const failure = { StatusCode: 415 } as ServerError;
    setTimeout(() => callback?.(undefined, failure, (name) => (name === 'Tlp_datacenter' ? this.dataCenter : null)));
    return { Cancel: () => undefined, OnComplete: () => undefined };
  }
}

/**
 * Success and failure both resolve, so a test can compare the error like a value.
 */
const find = (address: string, client: WebApiClient) =>
  new Promise<unknown>((resolve) => DowntimeHandler.GetDataCenterFromUrl(address, client).catch(resolve).then(resolve));

describe('DowntimeHandler', () => {
  // Case doesn't matter, and an address without a known marker, even a blank one, counts as PROD.
  it.each([
    ['https://app.UAT.na.host/x/', 'UAT'],
    ['https://app.tst1.na.host/x/', 'BT1'],
    ['https://app.tst2.host/x/', 'BT2'],
    ['https://app.demo.host/x/', 'Demo'],
    ['https://app.host/x/', 'PROD'],
    [' ', 'PROD'],
  ])('finds the environment of %s', (address, environment) => {
    expect(DowntimeHandler.GetEnvironmentFromUrl(address)).toBe(environment);
  });

  // The last column is the number of probes. The server says 'emea', so NA can only come from the
  // address; 'NorthAmerica' is no code and therefore costs a probe.
  it.each([
    ['https://app.tst1.na.host/x/', 'NA', 0],
    ['https://app.host/x/?a=1&dc=Na', 'NA', 0],
    ['https://app.host/x/?dc=NorthAmerica', 'EMEA', 1],
    ['https://app.host/x/', 'EMEA', 1],
  ])('finds the data centre of %s', async (address, dataCenter, probes) => {
    const client = new ProbedClient('emea');
    expect(await find(address, client)).toBe(dataCenter);
    expect(client.addresses).toEqual(Array(probes).fill('https://app.host/upcheck.html'));
  });

  // Without the header the outcome fails, and the 415 of the probe is kept as the inner error.
  it('fails in the background when the server does not tell', async () => {
    expect(await find('https://app.host/x/', new ProbedClient())).toMatchObject({
      StatusCode: 200,
      IsBackground: true,
      InnerException: { StatusCode: 415 },
      Message: "Could not read HTTP header 'Tlp_datacenter' from 'https://app.host/upcheck.html'.",
    });
  });

  it('shows a critical message alone, in the language of the page', async () => {
    // One minute ahead serves both ways: as an end it is not yet reached, as a start it has not
    // yet come.
    const soon = new Date(Date.now() + 60_000);
    // Only 'b' survives: 'later' has not begun, 'elsewhere' belongs to NA, and the warning gives
    // way to the critical message.
    const entries = [
      { severity: 'WARNING', title: 'a' },
      { severity: 'SEVERE', title: 'b', parameters: ['9 pm'], validTo: soon, dc: 'emea' },
      { severity: 'CRITICAL', title: 'later', validFrom: soon },
      { severity: 'CRITICAL', title: 'elsewhere', dc: 'NA' },
    ];
    const client = new WebApiClient();
    vi.spyOn(client, 'Get').mockImplementation((_address, callback) => {
      // The title serves as the key of the translation, and the entry's first parameter replaces
      // {0}.
      setTimeout(() => callback?.({ entries, translations: { b: { 'en-GB': 'Closed until {0}' } } }));
      return { Cancel: () => undefined, OnComplete: () => undefined };
    });
    const { TalvorPlusDataCenter, TalvorPlusEnvironment, GetMessages } = DowntimeHandler;
    const messages = await new Promise((resolve) =>
      GetMessages(TalvorPlusEnvironment.Production, TalvorPlusDataCenter.EMEA, client).then(resolve),
    );
    // SEVERE comes out as CRITICAL, and the missing text and header as empty strings.
    expect(messages).toEqual([{ title: 'Closed until 9 pm', text: '', header: '', severity: 'CRITICAL' }]);
  });
});
