export const canTakeScreenshot = (): boolean => !!navigator.mediaDevices?.getDisplayMedia;

/** One frame of what the tester chooses to share. */
export async function takeScreenshot(): Promise<ImageBitmap> {
  const stream = await navigator.mediaDevices.getDisplayMedia({ video: true });
  try {
    const video = Object.assign(document.createElement('video'), { srcObject: stream, muted: true });
    await video.play();
    return await createImageBitmap(video);
  } finally {
    for (const track of stream.getTracks()) track.stop();
  }
}
