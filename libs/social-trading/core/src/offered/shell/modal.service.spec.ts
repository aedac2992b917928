import { Component } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { DialogService } from '@wv/design-system/dialog';
import { UserStore } from '@wv/domains/shared/user';
import { SidebarService } from '@wv/domains/shared/ui-features/sidebar';
import { StModalService } from './modal.service';

@Component({ template: '' })
class OthersPage {}

it('closes what others have opened by its id, and nothing else', async () => {
  const dialogs = { openDialog: vi.fn(async () => ({ data: 5 })), close: vi.fn() };
  let shown: unknown;
  const panel = {
    open: vi.fn(async (page: unknown) => (shown = page)),
    close: vi.fn(),
    isOpenWith: (page: unknown) => page === shown,
  };
  TestBed.configureTestingModule({
    providers: [
      { provide: DialogService, useValue: dialogs },
      { provide: SidebarService, useValue: panel },
      { provide: UserStore, useValue: { validationState: () => undefined } },
    ],
  });
  const modals = TestBed.inject(StModalService);
  expect(await modals.openDialog(OthersPage, { strategy: 7 }, { id: 'theirs' })).toEqual({ data: 5 });
  await modals.close(5, 'theirs');
  expect(dialogs.close).toHaveBeenCalledExactlyOnceWith(5, undefined, 'theirs');
  expect(panel.close).not.toHaveBeenCalled();

  await modals.open('validate-user-dialog');
  expect(dialogs.openDialog).toHaveBeenLastCalledWith(
    expect.anything(),
    expect.objectContaining({ title: 'access_validate_title' }),
    expect.anything(),
  );

  await modals.openSidebar(OthersPage, { strategy: 7 }, { id: 'edit-strategy-sidebar' });
  expect(panel.open).toHaveBeenCalledExactlyOnceWith(OthersPage, { componentInputs: { strategy: 7 } });
  await modals.close(null, 'edit-strategy-sidebar');
  await modals.close(null, 'edit-strategy-sidebar');
  expect(panel.close).toHaveBeenCalledOnce();

  await modals.openSidebar(OthersPage, {}, { id: 'edit-strategy-sidebar' });
  shown = 'a page that the client has opened since';
  await modals.close(null, 'edit-strategy-sidebar');
  expect(panel.close).toHaveBeenCalledOnce();
});
