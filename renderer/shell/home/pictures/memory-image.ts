import { displayName } from '#core/text/names.ts'
import type { Message } from '#shared/protocol/records.ts'
import {
  canvasToPngFile,
  CARD_EDGE,
  CARD_WIDTH,
  drawCardFooter,
  makeCanvas,
  pen,
  recapGradient,
  shortenName,
  TEXT_WIDTH,
  wrapCanvasText,
  write,
} from './canvas.ts'

const SIDE = CARD_WIDTH
/** No text below. */
const TEXT_END = 930

interface MemoryPicture {
  /** Such as "Há 1 ano". */
  label: string
  date: string
  message: Pick<Message, 'author'>
  /** Without markup; may be empty. */
  text: string
  imageUrl?: string
}

/** A message of the past on a square picture. */
export async function drawMemoryImage({
  label,
  date,
  message,
  text,
  imageUrl,
}: MemoryPicture): Promise<File> {
  const { canvas, ctx } = makeCanvas(SIDE, SIDE)
  recapGradient(ctx, SIDE, SIDE, '#d6577a', '#1d1030')

  pen(ctx, 700, 34, 0.85)
  write(ctx, `NESSE DIA · ${label.toUpperCase()}`, CARD_EDGE, 120)
  pen(ctx, 500, 30, 0.85)
  write(ctx, date, CARD_EDGE, 170)

  let y = 240
  const image = imageUrl ? await loadImage(imageUrl) : null
  if (image) y += drawPicture(ctx, image, y, text ? 480 : 640) + 50

  pen(ctx, 800, 40)
  write(ctx, shortenName(ctx, displayName(message.author), TEXT_WIDTH), CARD_EDGE, y + 20)
  if (text) {
    const [size, step] = image ? [38, 50] : [50, 66]
    pen(ctx, 500, size)
    const room = Math.max(1, Math.floor((TEXT_END - (y + 70)) / step))
    wrapCanvasText(ctx, text, TEXT_WIDTH, room).forEach((line, at) =>
      write(ctx, line, CARD_EDGE, y + 90 + step * at),
    )
  }
  drawCardFooter(ctx, SIDE, SIDE)
  return canvasToPngFile(canvas, 'lembranca.png')
}

/** Small pictures are enlarged, too. Gives the height. */
function drawPicture(
  ctx: CanvasRenderingContext2D,
  image: HTMLImageElement,
  y: number,
  limit: number,
): number {
  const scale = Math.min(TEXT_WIDTH / image.naturalWidth, limit / image.naturalHeight)
  const [width, height] = [image.naturalWidth * scale, image.naturalHeight * scale]
  ctx.save()
  ctx.beginPath()
  ctx.roundRect(CARD_EDGE, y, width, height, 24)
  ctx.clip()
  ctx.imageSmoothingQuality = 'high'
  ctx.drawImage(image, CARD_EDGE, y, width, height)
  ctx.restore()
  return height
}

async function loadImage(url: string): Promise<HTMLImageElement | null> {
  const image = new Image()
  // Without it a picture from elsewhere would lock the canvas.
  image.crossOrigin = 'anonymous'
  image.src = url
  try {
    await image.decode()
    return image.naturalWidth && image.naturalHeight ? image : null
  } catch {
    return null
  }
}
