import { file } from '../answers.ts';
import type { Services } from '../services.ts';

const mimeType = 'text/plain';

/** Every document is asked for twice: for its name and kind, and then for the file itself. */
export function register(services: Services): void {
  services.get('documents', 'get', ({ query }) => {
    const documentName = `Document ${query.get('id')}.txt`;
    return query.get('downloadType') === 'attachment'
      ? file(documentName, mimeType, 'The rules of the plan.\n')
      : { documentName, mimeType };
  });
}
