// What the pictures have in common that people share in their conversations. They are mostly seen on a phone, at a third
// of their size.

export const CARD_FONT = "'Segoe UI', Inter, system-ui, sans-serif"

/** The distance of everything from the left and right edge. */
export const CARD_EDGE = 80
export const CARD_WIDTH = 1080
export const TEXT_WIDTH = CARD_WIDTH - 2 * CARD_EDGE

export type Measure = Pick<CanvasRenderingContext2D, 'measureText'>

export function makeCanvas(width: number, height: number) {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  return { canvas, ctx: canvas.getContext('2d')! }
}

export function recapGradient(
  ctx: CanvasRenderingContext2D,
  width: number,
  height: number,
  from = '#5b3fd6',
  to = '#140f2b',
): void {
  const gradient = ctx.createLinearGradient(0, 0, width, height)
  gradient.addColorStop(0, from)
  gradient.addColorStop(1, to)
  ctx.fillStyle = gradient
  ctx.fillRect(0, 0, width, height)
  for (const [x, y, radius, opacity] of [
    [0.88, 0.1, 0.32, 0.12],
    [0.05, 0.92, 0.4, 0.1],
    [0.6, 0.55, 0.18, 0.06],
  ] as const) {
    ctx.fillStyle = white(opacity)
    ctx.beginPath()
    ctx.arc(x * width, y * height, radius * width, 0, 2 * Math.PI)
    ctx.fill()
  }
}

export const white = (opacity = 1): string => `rgb(255 255 255 / ${opacity})`

/** Sets how the next texts are written. */
export function pen(ctx: CanvasRenderingContext2D, weight: number, size: number, opacity = 1): void {
  ctx.font = `${weight} ${size}px ${CARD_FONT}`
  ctx.fillStyle = white(opacity)
}

const segmenter = new Intl.Segmenter('pt-BR')
/** As a reader counts them: half an emoji is none. */
const characters = (text: string): string[] => Array.from(segmenter.segment(text), ({ segment }) => segment)

/** The longest beginning that fits, at least one character and never the whole. Halving: "kkkk…" can be long. */
function fittingPart(ctx: Measure, text: string, width: number): string {
  const all = characters(text)
  const part = (length: number) => all.slice(0, length).join('')
  let [fits, tooLong] = [1, all.length]
  while (tooLong - fits > 1) {
    const middle = (fits + tooLong) >> 1
    if (ctx.measureText(part(middle)).width <= width) fits = middle
    else tooLong = middle
  }
  return part(fits)
}

/** The lines of a text; what doesn't fit in them is cut with "…". */
export function wrapCanvasText(ctx: Measure, text: string, width: number, maxLines: number): string[] {
  const fits = (line: string) => ctx.measureText(line).width <= width
  const lines: string[] = []
  for (const paragraph of text.split(/\r?\n/)) {
    let line = ''
    for (const word of paragraph.split(/\s+/).filter(Boolean)) {
      if (line && fits(`${line} ${word}`)) {
        line += ` ${word}`
        continue
      }
      if (line) lines.push(line)
      line = word
      while (!fits(line) && characters(line).length > 1) {
        const part = fittingPart(ctx, line, width)
        lines.push(part)
        line = line.slice(part.length)
      }
      // A novel needn't be measured to its end.
      if (lines.length > maxLines) break
    }
    lines.push(line)
    if (lines.length > maxLines) break
  }
  if (lines.length <= maxLines) return lines
  const kept = lines.slice(0, maxLines)
  kept[maxLines - 1] = kept[maxLines - 1]!.replace(/\s*\S+$/, '…')
  return kept
}

/** A name cut in the middle of a word still says whose it is. */
export function shortenName(ctx: Measure, name: string, width: number): string {
  if (ctx.measureText(name).width <= width) return name
  return `${fittingPart(ctx, name, width - ctx.measureText('…').width).trimEnd()}…`
}

// Some text fonts have grey emojis of their own; the sign after it asks for the coloured one.
const BARE_EMOJI = /(?<!\u200D)(?!\p{RI}|\p{EMod})\p{EPres}(?!\uFE0F|\u200D|\p{EMod})/gu

/** Writes a line; `y` is where its letters stand. */
export function write(ctx: CanvasRenderingContext2D, text: string, x: number, y: number): void {
  ctx.fillText(text.replace(BARE_EMOJI, '$&\uFE0F'), x, y)
}

export function drawCardFooter(ctx: CanvasRenderingContext2D, width: number, height: number): void {
  pen(ctx, 600, 30, 0.7)
  ctx.textAlign = 'center'
  write(ctx, 'Bramblo', width / 2, height - 56)
  ctx.textAlign = 'left'
}

export async function canvasToPngFile(canvas: HTMLCanvasElement, name: string): Promise<File> {
  const blob = await new Promise<Blob | null>((done) => canvas.toBlob(done, 'image/png'))
  if (!blob) throw new Error('Não deu para gerar a imagem')
  return new File([blob], name, { type: 'image/png' })
}
