import { MessageSeverity } from '@app/base/enums';
import { tableOf } from '@app/base/types';
import { createServerError, type ServerError } from '@app/server/web-api/server-exception';
import { ListItemType, type LookupListItem } from '@app/interaction/lookup-list/lookup-list-item';

type Failure = Parameters<typeof createServerError>[0];

interface MockException {
  title: string;
  error: Failure | null;
}

const { ERROR, WARNING } = MessageSeverity;
const invalidData = 'Missing or invalid data - please try again';

/** What the next server call can be made to fail with. */
const mockExceptions: Record<string, MockException> = tableOf({
  timeout: { title: 'Timeout', error: { Message: 'global.error.Timeout', IsTimeout: true } },
  'navigation-error': {
    title: 'Navigation error',
    error: { Message: 'global.error.NavigationError', StatusCode: 400 },
  },
  'bad-format': { title: 'Bad Format', error: { Message: 'global.error.GeneralError', IsBadFormat: true } },
  offline: { title: 'Offline', error: { Message: 'global.error.Offline' } },
  'ssl-handshake-failed': {
    title: 'SSL handshake fail (525)',
    error: { Message: 'global.error.InvalidCertificate', IsNetwork: true, StatusCode: 525 },
  },
  'invalid-ssl-certificate': {
    title: 'Invalid SSL certificate (526)',
    error: { Message: 'global.error.InvalidCertificate', IsNetwork: true, StatusCode: 526 },
  },
  'page-level-error': {
    title: 'Page level error',
    error: pageLevel([ERROR, 'Page level error message appears. Please follow the instructions.']),
  },
  'page-level-warning': {
    title: 'Page level warning',
    error: pageLevel([WARNING, 'Page level warning message appears. Please follow the instructions.']),
  },
  'page-level-long-error': {
    title: 'Page level long error',
    error: pageLevel([
      ERROR,
      'Executive Trading Plan Agreement between yourself and the plan provider will be applied to this trade, If you have any queries, please contact the Contact Center.',
    ]),
  },
  'page-level-multiple-errors': {
    title: 'Page level multiple errors',
    error: pageLevel(
      [ERROR, 'Page level error message 1. Please follow the instructions.'],
      [ERROR, 'Page level error message 2. Please follow the instructions.'],
    ),
  },
  'page-level-error-warning': {
    title: 'Page level error and warning',
    error: pageLevel(
      [ERROR, 'Page level error message. Please follow the instructions.'],
      [WARNING, 'Page level warning message. Please follow the instructions.'],
    ),
  },
  'clear-exception': { title: 'Clear exception', error: null },
});

export const mockExceptionList: LookupListItem[] = Object.entries(mockExceptions).map(([code, { title, error }]) => ({
  code,
  title,
  ...(error ? {} : { type: ListItemType.ACTION, iconName: 'close-outline' }),
}));

export function mockExceptionOf(code: string | undefined): ServerError | null {
  const error = mockExceptions[code ?? '']?.error;
  return error ? createServerError({ InnerException: null, ...error }) : null;
}

function pageLevel(...messages: [type: MessageSeverity, text: string][]): Failure {
  return {
    Message: invalidData,
    StatusCode: 503,
    InnerException: {
      identifier: 'sample-identifier',
      logContextId: 'sample-log-context',
      message: invalidData,
      errorCode: 'INVALID_REQUEST',
      httpStatus: 'SERVICE_UNAVAILABLE',
      messageType: 'ERROR',
      messages: messages.map(([type, text]) => ({ type, text, field: null, fieldPath: null })),
    },
  };
}
