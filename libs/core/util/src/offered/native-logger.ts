import { getNativePlugin, getPlatform } from '../platform';

interface BreadcrumbsPlugin {
  setBreadcrumbsSize(options: { size: number }): Promise<void>;
}

/** What the phone remembers of the way to a crash. A browser remembers nothing. */
export const NativeLogger = {
  async setBreadcrumbsSize(size: number): Promise<void> {
    if (getPlatform() === 'android') throw new Error('It is not available on android platform');
    await getNativePlugin<BreadcrumbsPlugin>('NativeLogger')?.setBreadcrumbsSize({ size });
  },
};
