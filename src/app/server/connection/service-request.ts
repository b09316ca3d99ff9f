/** One call as the connection plugin takes it; a call with data is a POST. */
export class ServiceRequest {
  readonly url: string;
  /**
   * Undefined means no body; `BrowserConnection` still sends an empty string as a POST.
   */
  readonly data?: string;
  readonly headers?: Record<string, string>;
  readonly cache: boolean;
  /**
   * In milliseconds.
   */
  readonly timeout: number;
  readonly cookies?: Record<string, string>;

  constructor(
    url: string,
    data: string | undefined,
    headers: Record<string, string> | undefined,
    cache: boolean,
    timeout: number,
  ) {
    if (!url?.trim()) {
      throw new Error('Service url can not be null or empty.');
    }
    // Tested on the untrimmed text, so a leading blank is refused as well.
    if (!url.startsWith('http')) {
      throw new Error('Service url needs to be absolute.');
    }
    this.url = url;
    this.data = data;
    this.headers = headers;
    this.cache = cache;
    this.timeout = timeout;
    // Undefined without headers, but an empty record when the headers hold no cookie.
    this.cookies = headers && cookiesOf(headers);
  }
}

function cookiesOf(headers: Record<string, string>): Record<string, string> {
  const cookies = Object.entries(headers)
    .filter(([name]) => name.toUpperCase() === 'COOKIE')
    .map(([, value]) => {
      // Only the first `=` separates name and value: 'a=b=c' gives the name 'a' and the value
      // 'b=c'.
      const [name, ...rest] = value.split('=');
      return [name.trim(), rest.join('=').trim()];
    });
  return Object.fromEntries(cookies);
}
