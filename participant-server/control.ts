import { serverTexts } from './globalization/texts.ts';
import { forgetVisitor, type Order, type Visitor } from './visitors.ts';

/** What tests ask of the server: trouble for coming calls, the calls it received, changed data, a fresh start. */
export function answerControl(visitor: Visitor, method: string, path: string, body: unknown): unknown {
  switch (`${method} ${path}`) {
    case 'POST next':
      visitor.orders.push({ times: 1, ...(body as Omit<Order, 'times'>) });
      return visitor.orders;
    case 'POST open':
      visitor.gate((body as { gate: string }).gate).open();
      return {};
    case 'GET calls':
      return visitor.calls;
    case 'POST login-messages':
      visitor.loginMessages = body;
      return body;
    case 'POST participant': {
      const { userId, ...changes } = body as { userId: string };
      const participant = visitor.participant(userId);
      return participant && Object.assign(participant, changes);
    }
    // The simulated authenticator app of a development build speaks here, its real protocol being unknown.
    case 'POST authenticator':
      visitor.authenticatorAnswer = (body as { isApproved: boolean }).isApproved ? 'approved' : 'refused';
      return {};
    // The gallery has no login, with which these texts and a session come.
    case 'GET texts/en':
    case 'GET texts/de': {
      const languageCode = path.slice('texts/'.length);
      return { languageCode, entries: serverTexts(languageCode) };
    }
    case 'POST session': {
      const participant = visitor.participant('10000001');
      if (participant) {
        visitor.signIn(participant);
      }
      return {};
    }
    case 'POST reset':
      forgetVisitor(visitor.id);
      return {};
    default:
      return null;
  }
}
