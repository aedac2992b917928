/**
 * Draws a picture again, small enough to send. What the camera wrote into the file, such as the place where it was taken,
 * stays behind.
 */
export async function makeSmaller({ picture, longestSide }: { picture: Blob; longestSide: number }): Promise<Blob> {
  const bitmap = await createImageBitmap(picture);
  const scale = Math.min(1, longestSide / Math.max(bitmap.width, bitmap.height));
  const [width, height] = [bitmap.width, bitmap.height].map((side) => Math.max(1, Math.round(side * scale)));
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('No room to draw the picture');
  context.imageSmoothingQuality = 'high';
  context.drawImage(bitmap, 0, 0, width, height);
  bitmap.close();
  return canvas.convertToBlob({ type: picture.type === 'image/png' ? picture.type : 'image/jpeg', quality: 0.85 });
}
