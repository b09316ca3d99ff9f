/*
 * Builds a Fastify app in which one catch-all route answers everything. Each request is first tied
 * to a visitor by cookie, then tried in a fixed order: a control call, a registered service, and
 * last a file or page of the built client. A path under the platform that no service claims never
 * falls through to the client; it is kept in the visitor's calls as a 404.
 */
import compress from '@fastify/compress';
import files from '@fastify/static';
import fastify, { type FastifyInstance, type FastifyReply, type FastifyRequest } from 'fastify';
import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { answerCall } from './answer-call.ts';
import { refusal } from './answers.ts';
import { answerControl } from './control.ts';
import { registerControllers } from './controllers.ts';
import { readPackedScript } from './packed-scripts.ts';
import { pageHeaders } from './page-headers.ts';
import { Services } from './services.ts';
import { findVisitor, type Visitor } from './visitors.ts';

const visitorCookie = 'stand-in-test';

/** The stand-in participant server: the built client and every service it calls, on one origin. */
export async function createServer(clientFolder: string): Promise<FastifyInstance> {
  const services = new Services();
  await registerControllers(services);

  const app = fastify({ bodyLimit: 20_000_000 });
  await app.register(compress, { encodings: ['gzip', 'identity'] });
  // With `serve: false` the plugin adds no route of its own, which would clash with the catch-all
  // below; it only lends replies `sendFile`.
  await app.register(files, { root: resolve(clientFolder), serve: false });
  // The built-in parsers would reject malformed JSON before the route runs. With them gone, "*"
  // takes each content type and the handler sees the raw text instead.
  app.removeAllContentTypeParsers();
  app.addContentTypeParser('*', { parseAs: 'string' }, (_request, text, done) => done(null, parse(String(text))));
  app.addHook('onRequest', async (_request, reply) => {
    reply.header('X-Content-Type-Options', 'nosniff');
  });
  app.setNotFoundHandler((request, reply) => answerUnknown(request, reply));

  app.all('/*', async (request, reply) => {
    const address = new URL(request.url, `http://${request.headers.host}`);
    const visitor = welcome(request, reply, address);
    if (address.pathname.startsWith('/control/')) {
      const answer = answerControl(visitor, request.method, address.pathname.slice('/control/'.length), request.body);
      return answer === null ? answerUnknown(request, reply) : reply.send(answer);
    }
    const { path, underPlatform, underSession } = readPath(address.pathname);
    const service = services.find(request.method, path, underSession, underPlatform);
    if (service) {
      return answerCall(service, visitor, request, reply, address);
    }
    // A GET outside the platform may be a page or file. Anything else that got this far was meant
    // for a service, so it is recorded and refused, not answered with HTML.
    if (underPlatform || !['GET', 'HEAD'].includes(request.method)) {
      visitor.calls.push({
        method: request.method,
        controller: path,
        action: '',
        query: address.search,
        body: request.body,
        status: 404,
        mistakes: [`No service answers ${request.method} ${path}.`],
      });
      return answerUnknown(request, reply);
    }
    return sendClient(request, reply, address.pathname, clientFolder);
  });
  return app;
}

/**
 * An empty body becomes undefined and text that is not JSON stays a string, so this never throws.
 */
function parse(text: string): unknown {
  try {
    return text === '' ? undefined : JSON.parse(text);
  } catch {
    return text;
  }
}

/** Knows a browser by its cookie and gives it one with its first page; a test may bring its own. */
function welcome(request: FastifyRequest, reply: FastifyReply, address: URL): Visitor {
  // The name must stand at the start or after "; ", so a cookie whose name merely ends the same
  // way does not match.
  const cookie = new RegExp(`(?:^|; )${visitorCookie}=([^;]+)`).exec(request.headers.cookie ?? '')?.[1];
  const visitor = findVisitor(cookie ?? address.searchParams.get(visitorCookie) ?? undefined);
  if (!cookie) {
    reply.header('Set-Cookie', `${visitorCookie}=${visitor.id}; Path=/; SameSite=Lax`);
  }
  return visitor;
}

/** The platform answers under its own path, after the login under "services"; a second data centre has a path too. */
function readPath(pathname: string): { path: string; underPlatform: boolean; underSession: boolean } {
  // "/TalvorPlusParticipant2/services/tasks/library/" gives the path "tasks/library" with both
  // flags true. Each part is optional, so "/" matches too, with an empty path.
  const [, platform, session, path] = /^\/((?:[a-z]+\.)?TalvorPlusParticipant2\/)?(services\/)?(.*?)\/?$/.exec(
    pathname,
  )!;
  return { path, underPlatform: platform !== undefined, underSession: session !== undefined };
}

async function sendClient(request: FastifyRequest, reply: FastifyReply, pathname: string, folder: string) {
  if (!existsSync(resolve(folder, 'index.html'))) {
    return reply.code(503).type('text/plain').send(`There is no built client in ${folder} yet.`);
  }
  const script =
    /\bgzip\b/.test(String(request.headers['accept-encoding'])) && (await readPackedScript(folder, pathname));
  if (script) {
    // A chunk is named after what it holds.
    const keeping = pathname.startsWith('/chunk-') ? 'max-age=31536000, immutable' : 'no-cache';
    return reply.type('text/javascript').headers({ 'Content-Encoding': 'gzip', 'Cache-Control': keeping }).send(script);
  }
  // "/accounts" is a page, "/main.css" a file. A script that fetches "/accounts" sends "empty" as
  // its destination and gets a file lookup, not the page.
  const isPage =
    pathname === '/index.html' || (!/\.[^/]*$/.test(pathname) && request.headers['sec-fetch-dest'] !== 'empty');
  return isPage ? reply.headers(pageHeaders).sendFile('index.html') : reply.sendFile(pathname);
}

function answerUnknown(request: FastifyRequest, reply: FastifyReply): FastifyReply {
  return reply.code(404).send(refusal(404, 'NOT_FOUND', `Nothing answers ${request.method} ${request.url}.`).body);
}
