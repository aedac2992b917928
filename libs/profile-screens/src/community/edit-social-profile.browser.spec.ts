import { HttpTestingController, type TestRequest } from '@angular/common/http/testing';
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { CommunityDataUpdatesService, type ProfileUpdate } from '@wv/community-tools';
import { API } from '@wv/core/config';
import { NotificationController } from '@wv/domains/shared/ui-features/notification';
import { UserStore } from '@wv/domains/shared/user';
import { provideTestGateway, showPanelPage } from '@wv/testing';
import { provideAuthServiceMock } from '@wv/tokens/auth';
import { page, userEvent } from 'vitest/browser';
import en from '../../i18n/en.json';
import { EditSocialProfilePage } from './edit-social-profile.page';

const { socialProfile, updateProfile, uploadMedia, usernameCheck } = API.community;
const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
const pixel = Uint8Array.from(atob(PIXEL), (sign) => sign.charCodeAt(0));
const elena = { id: '7', username: 'elena_trades', bio: 'Gold.', avatar: '' };

/** Hands pictures back as they are. */
class Unchanged {
  onmessage?: (answer: { data: unknown }) => void;
  postMessage(data: unknown) {
    queueMicrotask(() => this.onmessage?.({ data }));
  }
  terminate() {}
}

async function setUp(profile: object = elena) {
  vi.stubGlobal('Worker', Unchanged);
  vi.spyOn(HTMLInputElement.prototype, 'click').mockReturnValue(); // else the browser's own chooser opens, and is closed at once
  const received = { success: vi.fn(), error: vi.fn(), genericError: vi.fn() };
  const fixture = await showPanelPage(EditSocialProfilePage, en, [
    provideTestGateway(),
    provideAuthServiceMock({ clientId: signal('elena') }),
    { provide: NotificationController, useValue: received },
    { provide: UserStore, useValue: { profileId: () => 7, waitForLoad: async () => undefined } },
  ]);
  const http = TestBed.inject(HttpTestingController);
  const next = (url: string): Promise<TestRequest> => vi.waitFor(() => http.expectOne(url), 2000);
  const load = async (answer: object) => (await next(socialProfile.replace(':id', '7'))).flush(answer);
  await load(profile);
  const choose = async (name: string) => {
    await page.getByRole('button', { name: 'Edit profile picture' }).click();
    const chooser = document.querySelector<HTMLInputElement>('#image-upload-input');
    const files = new DataTransfer();
    files.items.add(new File([pixel], name, { type: name.endsWith('webp') ? 'image/webp' : 'image/png' }));
    if (chooser) chooser.files = files.files;
    chooser?.dispatchEvent(new Event('change'));
  };
  return {
    close: () => fixture.destroy(),
    received,
    http,
    next,
    load,
    choose,
    name: page.getByLabelText('Display name'),
    about: page.getByLabelText('About you'),
    save: page.getByRole('button', { name: 'Save' }),
  };
}

afterEach(() => vi.unstubAllGlobals());

it('tells clients who are not verified yet that they can become members', async () => {
  const user = { profileId: () => 7, waitForLoad: async () => undefined, validationState: () => ({ status: 'NotStarted' }) };
  await showPanelPage(EditSocialProfilePage, en, [provideTestGateway(), { provide: UserStore, useValue: user }]);
  const request = await vi.waitFor(() => TestBed.inject(HttpTestingController).expectOne(socialProfile.replace(':id', '7')));
  request.flush(null, { status: 404, statusText: 'Not Found' });
  await expect.element(page.getByText('The community is open to verified clients.')).toBeVisible();
});

const refused = { status: 500, statusText: 'No' };
const taken = { status: 409, statusText: 'Conflict' };

it('asks once whether a valid name is free, and says if another member has it', async () => {
  const { http, name, next, save } = await setUp();
  for (const [text, error] of [
    ['four', 'At least 5 characters'],
    ['abc-def', 'Only the letters a to z, digits and _'],
    ['a'.repeat(21), 'At most 20 characters'],
    ['', 'common_fieldRequired'],
  ]) {
    await userEvent.fill(name, text);
    await expect.element(page.getByText(error)).toBeVisible();
  }
  await userEvent.fill(name, 'gold_trade');
  await userEvent.type(name, 'r');
  await expect.element(save).toBeDisabled();
  const check = await next(usernameCheck);
  expect(check.request.body).toEqual({ username: 'gold_trader' });
  check.flush({}, taken);
  await expect.element(page.getByText('This name is taken.')).toBeVisible();
  await expect.element(save).toBeDisabled();

  await userEvent.fill(name, elena.username);
  await expect.element(page.getByText('This name is taken.')).not.toBeInTheDocument();
  await expect.element(save).toBeDisabled();
  http.verify();
});

it('sends what has changed, and tells the community of it', async () => {
  const { about, received, next, save } = await setUp({ ...elena, username: 'old name' });
  const updates: ProfileUpdate[] = [];
  TestBed.inject(CommunityDataUpdatesService).profileUpdated.subscribe((update) => updates.push(update));
  await userEvent.fill(about, 'Reach me @ home');
  await userEvent.click(save);
  expect(received.error).toHaveBeenCalledWith({ text: 'community_noPersonal' });

  await userEvent.fill(about, '1\n2\n3\n4\n5\n6');
  await expect.element(page.getByText('At most 5 lines')).toBeVisible();
  await expect.element(save).toBeDisabled();
  await userEvent.fill(about, '');
  await userEvent.click(save);
  const failing = await next(updateProfile);
  expect([failing.request.body, failing.request.headers.get('vz-profile-id')]).toEqual([{ id: '7', bio: '' }, '7']);
  failing.flush(null, refused);
  await vi.waitFor(() => expect(received.genericError).toHaveBeenCalledOnce());

  await userEvent.click(save);
  (await next(updateProfile)).flush({});
  await expect.element(save).toBeDisabled();
  expect(received.success).toHaveBeenCalledOnce();
  expect(updates).toEqual([{ userId: '7', displayName: 'old name', description: '', avatarFileUrl: '' }]);
});

it('learns while saving that another member was faster', async () => {
  const { name, next, save } = await setUp();
  await userEvent.fill(name, 'gold_trader');
  (await next(usernameCheck)).flush({});
  await userEvent.click(save);
  (await next(updateProfile)).flush({}, taken);
  await expect.element(page.getByText('This name is taken.')).toBeVisible();
  await expect.element(save).toBeDisabled();
});

it('keeps the picture that was chosen last, also while another is being uploaded or saved', async () => {
  const { choose, received, next, save } = await setUp();
  const shown = () => page.getByAltText('Edit profile picture').element().getAttribute('src');
  await choose('first.png');
  const first = await next(uploadMedia);
  await expect.element(save).toBeDisabled();
  await choose('second.png');
  const second = await next(uploadMedia);
  expect(first.cancelled).toBe(true);
  second.flush({ fileId: 'second' });
  await userEvent.click(save);
  const picture = shown();
  const saving = await next(updateProfile);
  expect(saving.request.body).toEqual({ id: '7', avatarFileId: 'second' });
  await choose('third.png');
  (await next(uploadMedia)).flush({ fileId: 'third' });
  saving.flush({});
  await vi.waitFor(() => expect(received.success).toHaveBeenCalledOnce());
  await expect.poll(shown).not.toBe(picture);
  const third = shown();

  await choose('fourth.png');
  (await next(uploadMedia)).flush(null, refused);
  await vi.waitFor(() => expect(received.error).toHaveBeenCalledWith({ text: 'community_picture_failed' }));
  await expect.poll(shown).toBe(third);
  await choose('fifth.webp');
  expect(received.error).toHaveBeenLastCalledWith({ content: 'Invalid image type uploaded, please use png, jpg, jpeg.' });

  await userEvent.click(save);
  expect((await next(updateProfile)).request.body).toEqual({ id: '7', avatarFileId: 'third' });
});

it('gives back words and picture to clients who left while they were being saved, if that was refused', async () => {
  const { about, choose, close, load, next, received, save } = await setUp();
  await userEvent.fill(about, 'Silver.');
  await choose('first.png');
  (await next(uploadMedia)).flush({ fileId: 'first' });
  await userEvent.click(save);
  const saving = await next(updateProfile);
  close();
  saving.flush(null, refused);
  await vi.waitFor(() => expect(received.genericError).toHaveBeenCalledOnce());

  TestBed.createComponent(EditSocialProfilePage).nativeElement.classList.add('ion-page');
  await load(elena);
  (await next(uploadMedia)).flush({ fileId: 'again' });
  await userEvent.click(save);
  expect((await next(updateProfile)).request.body).toEqual({ id: '7', bio: 'Silver.', avatarFileId: 'again' });
});

it('offers another try when the profile does not load', async () => {
  const { load, name } = await setUp({ id: '7' });
  await page
    .getByRole('button', { name: 'Refresh' })
    .or(page.getByRole('button', { name: 'watchlists_Refresh' }))
    .click();
  await load(elena);
  await expect.element(name).toHaveValue('elena_trades');
});
