const services = 'services';

/** The address of a signed-in session: the last segment alone tells, as a host may hold the same word. */
export function withServices(baseUrl: string): string {
  return isSessionAddress(baseUrl) ? baseUrl : baseUrl + services;
}

export function withoutServices(baseUrl: string): string {
  return isSessionAddress(baseUrl) ? baseUrl.slice(0, baseUrl.lastIndexOf(services)) : baseUrl;
}

function isSessionAddress(baseUrl: string): boolean {
  return /\/services\/?$/.test(baseUrl);
}
