/*
 * Runs NativeFileSystemService against fake Filesystem and FileOpener plugins. One test follows
 * the token and the file path through a successful opening; the other lets either plugin call fail
 * and expects the failure to reach both the log and the caller.
 */
import { TestBed } from '@angular/core/testing';
import { BackendExceptionLogService } from '@app/server/logging/backend-exception-log.service';
import { csrfTokenName, storeCsrfToken } from '@app/server/web-api/csrf-token';
import { phonePlugins, reject } from '../../../testing/phone-plugins';
import { NativeFileSystemService } from './native-file-system.service';

describe('a document of the server on a phone', () => {
  const address = 'https://host/documents/get?id=7&downloadType=attachment';
  const log = { logNativeExceptionEntry: vi.fn() };
  const downloadFile = vi.fn();
  const open = vi.fn();

  beforeEach(() => {
    // This also drops mock implementations, so a rejection set by one table row cannot reach the
    // next test.
    vi.resetAllMocks();
    phonePlugins['Filesystem'] = {
      downloadFile,
      // The path is echoed in the address, which lets the first test recognise the file name in
      // what the opener receives.
      getUri: ({ path }: { path: string }) => ({ uri: `file:///data/files/${path}` }),
    };
    phonePlugins['FileOpener'] = { open };
  });

  const openFile = () => {
    TestBed.configureTestingModule({
      providers: [NativeFileSystemService, { provide: BackendExceptionLogService, useValue: log }],
    });
    return TestBed.inject(NativeFileSystemService).openFile(address, 'Rules.pdf', 'application/pdf');
  };

  it('is fetched with the token of the session and opened', async () => {
    storeCsrfToken('abc');
    expect(await openFile()).toBe(true);
    expect(downloadFile.mock.calls[0][0]).toMatchObject({ url: address, headers: { [csrfTokenName]: 'abc' } });
    expect(open.mock.calls[0][0].filePath).toMatch(/^file:.*Rules\.pdf$/);
  });

  // The last column counts calls of the opener: 0 when the download fails, since the service stops
  // there, and 1 when the opener itself fails.
  it.each([
    [downloadFile, `Error downloading file: ${address}`, undefined, 0],
    [open, 'Activity not found: No Activity found to handle Intent', '8', 1],
  ])('tells its reader that it could not be opened', async (method, message, code, opened) => {
    method.mockImplementation(() => reject(message, code));
    await expect(openFile()).rejects.toThrow(message);
    expect(open).toHaveBeenCalledTimes(opened);
    expect(log.logNativeExceptionEntry).toHaveBeenCalledOnce();
  });
});
