import { TestBed } from '@angular/core/testing';
import { provideStore, Store } from '@ngxs/store';
import { AuthDoLogout } from '@app/server/actions/auth.actions';
import { FileSystemService } from '@app/device/file-system/file-system.service';
import { DocumentViewerState } from './document-viewer.state';
import { DocumentService } from './document.service';

it('removes opened documents at the start, as a session may have ended without a logout, and at the logout', () => {
  const removeOpenedFiles = vi.fn(async () => undefined);
  TestBed.configureTestingModule({
    providers: [
      provideStore([DocumentViewerState]),
      { provide: FileSystemService, useValue: { removeOpenedFiles } },
      { provide: DocumentService, useValue: {} },
    ],
  });
  const store = TestBed.inject(Store);
  expect(removeOpenedFiles).toHaveBeenCalledTimes(1);
  store.dispatch(new AuthDoLogout());
  expect(removeOpenedFiles).toHaveBeenCalledTimes(2);
});
