/** Draws a picture smaller, or answers null: in the page's thread a photo of 50 megapixels would hold up the window. */
self.addEventListener('message', async ({ data }: MessageEvent<{ file: File; scale: number }>) => {
  try {
    const picture = await createImageBitmap(data.file)
    const canvas = new OffscreenCanvas(
      Math.max(1, Math.floor(picture.width * data.scale)),
      Math.max(1, Math.floor(picture.height * data.scale)),
    )
    const brush = canvas.getContext('2d')!
    brush.imageSmoothingQuality = 'high'
    brush.drawImage(picture, 0, 0, canvas.width, canvas.height)
    self.postMessage(await canvas.convertToBlob({ type: 'image/webp', quality: 0.92 }))
  } catch {
    self.postMessage(null)
  }
})
