import { parseArgs } from 'node:util';
import { createServer } from './server.ts';

const { values } = parseArgs({
  options: { port: { type: 'string', default: '4200' }, client: { type: 'string', default: 'dist/client' } },
});
const server = await createServer(values.client);
console.log(await server.listen({ port: Number(values.port), host: '127.0.0.1' }));
