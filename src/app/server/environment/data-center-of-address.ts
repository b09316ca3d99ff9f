/*
 * Finds the data centre in up to three places: a global of the page, the address, and finally a
 * response header of the host. The first two need no request. Either way the caller gets an
 * `Outcome` at once and the answer later, through `succeed` or `fail`.
 */
import { createServerError, type ServerError } from '../web-api/server-exception';
import { WebApiClient } from '../web-api/web-api-client';
import { addressOrPage, findDataCenter, TalvorPlusDataCenter } from './environment-of-address';
import { Outcome } from './outcome';

const dataCenterHeader = 'Tlp_datacenter';

/** Tells which data centre serves an address; the server is asked when the address itself does not tell. */
export function GetDataCenterFromUrl(
  address?: string | null,
  client?: WebApiClient,
): Outcome<TalvorPlusDataCenter, ServerError> {
  const outcome = new Outcome<TalvorPlusDataCenter, ServerError>();
  const searched = addressOrPage(address);
  const known = dataCenterOfPage() ?? dataCenterInAddress(searched);
  if (known) {
    // Deferred so that the outcome is returned before it settles, as it is when the server is
    // asked.
    setTimeout(() => outcome.succeed(known));
  } else {
    askServer(searched, client ?? new WebApiClient(), outcome);
  }
  return outcome;
}

export function dataCenterOfPage(): TalvorPlusDataCenter | undefined {
  return dataCenterNamed((globalThis as { Tlp_datacenter?: string }).Tlp_datacenter);
}

/**
 * Missing text matches no name and gives undefined.
 */
function dataCenterNamed(text?: string | null): TalvorPlusDataCenter | undefined {
  return findDataCenter((name) => name === text?.toLowerCase());
}

/**
 * An empty address and localhost count as EMEA, so no request is made for them.
 */
function dataCenterInAddress(address: string): TalvorPlusDataCenter | undefined {
  if (!address || address.includes('/localhost/')) {
    return TalvorPlusDataCenter.EMEA;
  }
  // A `dc` parameter decides alone: with an unknown code the host name is not tried and the server
  // is asked. The value is compared as it stands with lower-cased codes. Without `dc`, a name must
  // fill a whole label of the host, as in '.na.' or '/na.'.
  const asked = /[?&]dc=([^&]*)/.exec(address);
  return asked
    ? Object.values(TalvorPlusDataCenter).find((code) => code.toLowerCase() === asked[1].trim())
    : findDataCenter((name) => address.includes(`.${name}.`) || address.includes(`/${name}.`));
}

function askServer(address: string, client: WebApiClient, outcome: Outcome<TalvorPlusDataCenter, ServerError>): void {
  const probe = `${address.slice(0, 9)}${address.slice(9).split('/')[0]}/upcheck.html`;
  const call = client.Get(probe, (_page, error, readHeader) => {
    // Only the header counts; a probe that ended in an error still succeeds if it carries a known
    // name.
    const dataCenter = dataCenterNamed(readHeader?.(dataCenterHeader));
    if (dataCenter) {
      return outcome.succeed(dataCenter);
    }
    const message = `Could not read HTTP header '${dataCenterHeader}' from '${probe}'`;
    // The status is fixed at 200; what really went wrong with the probe is in `InnerException`.
    const failure = createServerError({
      Message: `${message}.`,
      StatusCode: 200,
      InnerException: error,
      IsBackground: true,
    });
    outcome.fail(failure, new Error(`${message} while executing DowntimeHandler.GetDataCenterFromUrl().`));
  });
  outcome.cancel = () => call.Cancel();
}
