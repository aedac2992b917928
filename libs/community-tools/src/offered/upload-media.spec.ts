import { firstValueFrom, lastValueFrom } from 'rxjs';
import { uploadMediaFactory } from './upload-media';

const PNG = 'data:image/png;base64,iVBORw0KGgo=';

function openPhone({ permission = 'granted', photos = [{ path: 'a.png', format: 'png' }], error = '' } = {}) {
  const camera = {
    checkPermissions: async () => ({ camera: permission, photos: permission }),
    requestPermissions: vi.fn(async () => ({ camera: permission, photos: permission })),
    getPhoto: vi.fn(async (_: object) => (error ? Promise.reject(new Error(error)) : { dataUrl: PNG })),
    pickImages: vi.fn(async (_: object) => ({ photos })),
  };
  const Filesystem = { readFile: async () => ({ data: 'iVBORw0KGgo=' }) };
  vi.stubGlobal('Capacitor', { getPlatform: () => 'ios', Plugins: { Camera: camera, Filesystem } });
  return { camera, media: uploadMediaFactory() };
}

afterEach(() => vi.unstubAllGlobals());

it.each([
  [9, { source: 'PHOTOS' }, undefined],
  [8, undefined, { limit: 2 }],
])('lets a phone with %i chosen pictures add what is missing to ten', async (chosen, single, several) => {
  const { camera, media } = openPhone();
  const pictures = await firstValueFrom(media.uploadGalleryPhoto(chosen));
  const asked = [camera.getPhoto, camera.pickImages].map(({ mock }) => mock.calls[0]?.[0]);
  expect(asked).toEqual([single, several].map((options) => options && expect.objectContaining(options)));
  expect(pictures).toEqual([{ file: expect.objectContaining({ type: 'image/png', size: 8 }), mediaSrc: expect.any(String) }]);
});

it('tells a refused gallery from one that was closed, and is silent about the camera', async () => {
  const refused = openPhone({ permission: 'denied' });
  const denied = { canceled: false, error: 'Permissions denied' };
  expect(await firstValueFrom(refused.media.uploadGalleryPhoto())).toEqual(denied);
  expect(await firstValueFrom(refused.media.uploadCameraPhoto())).toEqual({ ...denied, canceled: true });
  expect(refused.camera.requestPermissions).toHaveBeenCalledTimes(2);

  const closed = openPhone({ error: 'User cancelled' });
  const answer = await firstValueFrom(closed.media.uploadGalleryPhoto(0, true));
  expect(answer).toEqual({ canceled: true, error: 'User cancelled' });
  const none = openPhone({ photos: [] });
  expect(await lastValueFrom(none.media.uploadGalleryPhoto(), { defaultValue: 'nothing' })).toBe('nothing');
});

it('opens one chooser at a time in a browser, and leaves none behind', () => {
  const media = uploadMediaFactory();
  const answers: unknown[] = [];
  const chooser = () => document.querySelectorAll<HTMLInputElement>('#image-upload-input');
  const choose = (...files: File[]) => {
    Object.defineProperty(chooser()[0], 'files', { value: files });
    chooser()[0].dispatchEvent(new Event('change'));
  };
  const left = media.uploadGalleryPhoto().subscribe();
  media.uploadGalleryPhoto().subscribe((answer) => answers.push(answer));
  expect(chooser()).toHaveLength(1);
  choose(new File(['x'], 'Holiday.png', { type: 'image/png' }));
  media.uploadGalleryPhoto().subscribe((answer) => answers.push(answer));
  choose();
  left.unsubscribe();
  const file = expect.objectContaining({ name: 'profile-image', type: 'image/png' });
  expect(answers).toEqual([[{ file, mediaSrc: expect.any(String) }], { canceled: true, error: 'No files selected' }]);
  expect(chooser()).toHaveLength(0);
});
