import { TestBed } from '@angular/core/testing';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { lastValueFrom } from 'rxjs';
import { HttpApiService } from './http-api.service';
import type { ServerError } from './server-exception';
import { WebApiClient } from './web-api-client';

describe('HttpApiService', () => {
  let server: Server;
  let host: string;
  let received = '';

  beforeAll(async () => {
    server = createServer((request, response) => {
      const headers = { 'Access-Control-Allow-Origin': '*', 'Access-Control-Allow-Headers': '*, ' + allowed(request) };
      const path = request.url?.split('?')[0];
      if (request.method === 'OPTIONS') {
        response.writeHead(204, headers).end();
      } else if (path !== '/silent') {
        request.on('data', (part) => (received += part));
        request.on('end', () => response.writeHead(Number(path?.slice(1)), headers).end('{"message":"Said"}'));
      }
    });
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
    host = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  });
  afterAll(() => {
    server.closeAllConnections();
    server.close();
  });

  const allowed = (request: { headers: Record<string, unknown> }) =>
    String(request.headers['access-control-request-headers'] ?? '');

  it('sends a text as JSON text and takes only status 200 for a success', async () => {
    const service = TestBed.inject(HttpApiService);
    expect(await lastValueFrom(service.post(`${host}/200`, '{"a":1}'))).toEqual({ message: 'Said' });
    expect(received).toBe('"{\\"a\\":1}"');
    await expect(lastValueFrom(service.get(`${host}/201`))).rejects.toMatchObject({ StatusCode: 201, Message: 'Said' });
  });

  it.each<[string, number, boolean, string]>([
    ['cancelled', 5000, true, 'global.error.Abort'],
    ['too slow', 20, false, 'global.error.Timeout'],
  ])('ends a call that is %s', async (_case, timeout, cancel, message) => {
    const error = await new Promise<ServerError | undefined>((resolve) => {
      const call = new WebApiClient(timeout).Get(`${host}/silent`, (_answer, failure) => resolve(failure));
      if (cancel) {
        call.Cancel();
      }
    });
    expect(error).toMatchObject({ StatusCode: 0, Message: message });
  });
});
