import { clamp } from '#shared/numbers.ts'

const PHOTO = { width: 1200, captionBand: 84, captionBaseline: 54, captionWidth: 1160, corner: 18 }
const FONT = 'system-ui, sans-serif'
const NOT_IN_PHOTO = '.pet-bubble, .pet-build-chip, .energy-drink, .icon'
/** Ears, hats and a fallen microphone reach out of their boxes: by at most this share, on each side. */
const OVERHANG = 0.7
const LEAST_PX = 2

interface Box {
  x: number
  y: number
  w: number
  h: number
}

export const photoFileName = (caption: string): string =>
  `${caption.replace(/[^\p{L}\p{N}]+/gu, '-').replace(/^-|-$/g, '') || 'comodo'}.png`

/** One drawing as a picture, with `overhang` of its size more on each side. It knows none of the page's styles. */
async function cloneSceneForPhoto(svg: SVGSVGElement, { w, h }: Box, overhang: number) {
  const copy = svg.cloneNode(true) as SVGSVGElement
  const grown = 1 + 2 * overhang
  const { x, y, width, height } = svg.viewBox.baseVal
  copy.removeAttribute('class')
  const byDay = svg.querySelectorAll('.wld-day')
  for (const [at, part] of copy.querySelectorAll('.wld-day').entries())
    part.setAttribute('opacity', getComputedStyle(byDay[at]).opacity)
  copy.setAttribute('width', String(Math.round(w * grown)))
  copy.setAttribute('height', String(Math.round(h * grown)))
  copy.setAttribute(
    'viewBox',
    [x - width * overhang, y - height * overhang, width * grown, height * grown].join(' '),
  )
  // The layers of a landscape share the paints of their first one.
  for (const [, id] of copy.innerHTML.matchAll(/url\(#([^)]+)\)/g)) {
    const paint = copy.querySelector(`#${CSS.escape(id)}`) ? null : document.getElementById(id)
    if (paint) copy.append(paint.cloneNode(true))
  }
  const image = new Image()
  image.src = `data:image/svg+xml;charset=utf-8,${encodeURIComponent(new XMLSerializer().serializeToString(copy))}`
  await image.decode()
  return image
}

function opacityIn(scene: Element, element: Element): number {
  let opacity = 1
  for (let at: Element | null = element; at && at !== scene; at = at.parentElement)
    opacity *= Number(getComputedStyle(at).opacity)
  return opacity
}

type Context = CanvasRenderingContext2D

function drawVeil(context: Context, color: string): void {
  context.fillStyle = color
  context.fillRect(0, 0, context.canvas.width, context.canvas.height)
}

interface NameTag {
  name: string
  box: Box
  mine: boolean
  /** On screen the name is too long for it. */
  isCut: boolean
}

function drawNameTag(context: Context, { name, box: { x, y, w, h }, mine, isCut }: NameTag) {
  const [middleX, middleY] = [x + w / 2, y + h / 2]
  context.font = `bold 22px ${FONT}`
  // Whole, but no wider than on screen: it would lie over the next pet's.
  const shrink = isCut ? clamp((w - 24) / context.measureText(name).width, 0.5, 1) : 1
  context.font = `bold ${22 * shrink}px ${FONT}`
  const width = context.measureText(name).width + 24
  context.fillStyle = mine ? 'rgba(45, 212, 191, 0.92)' : 'rgba(15, 23, 42, 0.78)'
  context.beginPath()
  context.roundRect(middleX - width / 2, middleY - 16, width, 32, 16)
  context.fill()
  context.fillStyle = mine ? '#062018' : '#fff'
  context.fillText(name, middleX, middleY + 7 * shrink)
}

function drawAwayText(context: Context, [heading, time]: string[], { x, y, w, h }: Box) {
  context.fillStyle = '#78350f'
  context.font = `800 ${0.32 * h}px ${FONT}`
  context.fillText(heading, x + w / 2, y + 0.45 * h, w * 0.78)
  context.font = `bold ${0.24 * h}px ${FONT}`
  context.fillText(time, x + w / 2, y + 0.82 * h, w * 0.9)
}

/** The room's frame as it shows, with everybody in it, over a caption. */
export async function captureRoomPhoto(scene: Element, caption: string): Promise<File> {
  const frame = scene.getBoundingClientRect()
  if (!frame.width) throw new Error('A cena ainda não apareceu')
  const scale = PHOTO.width / frame.width
  const height = Math.round(frame.height * scale)
  const boxOf = (element: Element): Box => {
    const { left, top, width, height } = element.getBoundingClientRect()
    return {
      x: (left - frame.left) * scale,
      y: (top - frame.top) * scale,
      w: width * scale,
      h: height * scale,
    }
  }

  // All is measured before the first wait: pets walk on, and the panel may close.
  const tags = [...scene.querySelectorAll<HTMLElement>('.pet-actor-tag, .wld-tag')].map((tag) => ({
    name: tag.dataset.name ?? tag.textContent,
    box: boxOf(tag),
    mine: tag.classList.contains('mine'),
    isCut: tag.scrollWidth > tag.clientWidth,
  }))
  const sign = scene.querySelector('.pet-away-text')
  const away = sign && ([[...sign.children].map((line) => line.textContent), boxOf(sign)] as const)
  // The night lies over a room, but under a landscape's lamps.
  const { backgroundColor: night, opacity: darkness } = getComputedStyle(scene, '::after')
  const drawings = await Promise.all(
    [...scene.querySelectorAll<HTMLElement | SVGSVGElement>('svg, .wld-night')]
      .filter((part) => !part.parentElement?.closest('svg') && !part.closest(NOT_IN_PHOTO))
      .map((part) => ({ part, box: boxOf(part), opacity: opacityIn(scene, part) }))
      .filter(({ box }) => Math.min(box.w, box.h) >= LEAST_PX * scale)
      .map(async ({ part, box, opacity }) => {
        if (!(part instanceof SVGSVGElement)) {
          const { backgroundColor } = getComputedStyle(part)
          return { opacity, draw: (context: Context) => drawVeil(context, backgroundColor) }
        }
        const overhang = part.getAttribute('overflow') === 'visible' ? OVERHANG : 0
        const isMirrored = part.classList.contains('flip')
        const image = await cloneSceneForPhoto(part, box, overhang)
        return {
          opacity,
          draw(context: Context) {
            const [w, h] = [box.w, box.h].map((side) => side * (1 + 2 * overhang))
            context.setTransform(isMirrored ? -1 : 1, 0, 0, 1, box.x + box.w / 2, box.y + box.h / 2)
            context.drawImage(image, -w / 2, -h / 2, w, h)
            context.resetTransform()
          },
        }
      }),
  )

  const canvas = document.createElement('canvas')
  canvas.width = PHOTO.width
  canvas.height = height + PHOTO.captionBand
  const context = canvas.getContext('2d')!
  const ground = context.createLinearGradient(0, 0, canvas.width, canvas.height)
  ground.addColorStop(0, '#1e1b4b')
  ground.addColorStop(1, '#0f766e')
  context.fillStyle = ground
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.textAlign = 'center'

  context.save()
  context.roundRect(0, 0, PHOTO.width, height, PHOTO.corner)
  context.clip()
  for (const { opacity, draw } of drawings) {
    context.globalAlpha = opacity
    draw(context)
  }
  context.globalAlpha = Number(darkness)
  drawVeil(context, night)
  context.globalAlpha = 1
  for (const tag of tags) drawNameTag(context, tag)
  if (away) drawAwayText(context, ...away)
  context.restore()

  context.fillStyle = '#fff'
  context.font = `800 34px ${FONT}`
  context.fillText(caption, PHOTO.width / 2, height + PHOTO.captionBaseline, PHOTO.captionWidth)

  const png = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'))
  if (!png) throw new Error('Não deu para gerar a foto')
  return new File([png], photoFileName(caption), { type: 'image/png' })
}
