import { mkdirSync, writeFileSync } from 'node:fs';
import { median, openMembersArea, readTasks, signIn } from './measure.ts';

const ROUNDS = 5;

/** A photo of 12 megapixels, as phones take them. */
const takePhoto = async () => {
  const canvas = new OffscreenCanvas(4000, 3000);
  const context = canvas.getContext('2d') as OffscreenCanvasRenderingContext2D;
  for (let at = 0; at < 20_000; at++) {
    context.fillStyle = `hsl(${at % 360} 60% ${30 + (at % 50)}%)`;
    context.fillRect((at * 7919) % 4000, (at * 104_729) % 3000, 90, 60);
  }
  const blob = await canvas.convertToBlob({ type: 'image/jpeg', quality: 0.95 });
  return new Promise<string>((resolve) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).split(',')[1]);
    reader.readAsDataURL(blob);
  });
};

/** A client goes on typing while their new picture is made smaller and sent. */
export default async function profilePicture() {
  const area = await openMembersArea();
  const page = await signIn(area, 'elena.marin');
  const file = 'dist/bench/photo.jpg'; // the browser reads it by itself, as it does for a client
  mkdirSync('dist/bench', { recursive: true });
  writeFileSync(file, await page.evaluate(takePhoto), 'base64');
  await page.goto('/member/community-profile');
  const picture = page.getByRole('button', { name: 'Edit profile picture' });
  await picture.waitFor();

  const longest: number[] = [];
  for (let round = 0; round < ROUNDS; round++) {
    const chooser = page.waitForEvent('filechooser');
    await picture.click();
    await area.browser.startTracing(page, { categories: ['toplevel'] });
    const upload = page.waitForResponse(/media\/uploads/);
    await (await chooser).setFiles(file);
    await upload;
    await page.locator('app-change-social-profile-avatar [aria-busy]').waitFor({ state: 'detached' });
    longest.push(Math.max(...readTasks(await area.browser.stopTracing())));
  }
  await area.close();
  return [
    { name: 'ms at most that the page stands still while a 12-megapixel picture is sent', value: median(longest), limit: 50 },
  ];
}
