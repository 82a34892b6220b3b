import { formatNumber } from '#core/text/amounts.ts'
import { displayName } from '#core/text/names.ts'
import { formatMinutes } from '#shared/durations.ts'
import type { Recap } from '#shared/protocol/answers.ts'
import { fishName } from '#shared/world/fish.ts'
import { countWords } from '../recap.ts'
import {
  canvasToPngFile,
  CARD_EDGE,
  CARD_WIDTH,
  drawCardFooter,
  makeCanvas,
  type Measure,
  pen,
  recapGradient,
  shortenName,
  TEXT_WIDTH,
  white,
  wrapCanvasText,
  write,
} from './canvas.ts'

const HEIGHT = 1350
const FACTS_MAX = 5
const TILE = { width: 440, height: 160, radius: 28, stepX: 480, stepY: 190, top: 360 }

/** The year on one picture. */
export async function drawRecapImage(recap: Recap, name: string): Promise<File> {
  const { canvas, ctx } = makeCanvas(CARD_WIDTH, HEIGHT)
  recapGradient(ctx, CARD_WIDTH, HEIGHT)

  pen(ctx, 800, 40)
  write(ctx, `RETROSPECTIVA ${recap.year}`, CARD_EDGE, 130)
  pen(ctx, 800, 78)
  nameLines(ctx, name, TEXT_WIDTH).forEach((line, at) => write(ctx, line, CARD_EDGE, 230 + 86 * at))
  tilesOf(recap).forEach(([value, label], at) => {
    const x = CARD_EDGE + TILE.stepX * (at % 2)
    const y = TILE.top + TILE.stepY * Math.floor(at / 2)
    ctx.fillStyle = white(0.12)
    ctx.beginPath()
    ctx.roundRect(x, y, TILE.width, TILE.height, TILE.radius)
    ctx.fill()
    pen(ctx, 800, 64)
    write(ctx, value, x + 32, y + 86)
    pen(ctx, 500, 30, 0.75)
    write(ctx, label, x + 32, y + 132)
  })
  pen(ctx, 600, 36)
  recapFacts(ctx, recap, TEXT_WIDTH).forEach((line, at) => write(ctx, line, CARD_EDGE, 990 + 54 * at))

  drawCardFooter(ctx, CARD_WIDTH, HEIGHT)
  return canvasToPngFile(canvas, `retrospectiva-${recap.year}.png`)
}

/** At most two; cut as a text, the second might be nothing but "…". */
export function nameLines(ctx: Measure, name: string, width: number): string[] {
  const whole = name.trim().replace(/\s+/g, ' ')
  const [first = ''] = wrapCanvasText(ctx, whole, width, Infinity)
  const rest = whole.slice(first.length).trim()
  return rest ? [first, shortenName(ctx, rest, width)] : [first]
}

function tilesOf(recap: Recap): [value: string, label: string][] {
  const { messages, calls, reactions, fun } = recap
  const words = countWords(recap)
  return [
    [formatNumber(messages.total), words.messages],
    [formatMinutes(calls.minutes), 'em call'],
    [formatNumber(reactions.received), words.received],
    [formatNumber(reactions.given), words.given],
    [formatNumber(messages.voiceNotes), words.voiceNotes],
    [formatNumber(fun.fish), words.fish],
  ]
}

/** One line each, and only for what there is to tell. */
export function recapFacts(ctx: Measure, recap: Recap, width: number): string[] {
  const { topChannel, dmBuddy } = recap.messages
  const [buddy] = recap.calls.buddies
  const emojis = recap.reactions.topEmojis.slice(0, 3).map(({ emoji }) => emoji)
  const { bestFish } = recap.fun
  const facts: [before: string, name: string | null | undefined, after?: string][] = [
    ['Canal favorito: #', topChannel?.name],
    ['Parceria de call: ', buddy && displayName(buddy.user), buddy && ` (${formatMinutes(buddy.minutes)})`],
    ['Mais papo no privado: ', dmBuddy && displayName(dmBuddy.user)],
    ['Emojis do ano: ', emojis.join(' ')],
    ['Melhor peixe: ', bestFish && fishName(bestFish.species)],
  ]
  return facts
    .flatMap(([before, name, after = '']) => {
      if (!name) return []
      const room = width - ctx.measureText(before + after).width
      return wrapCanvasText(ctx, `${before}${shortenName(ctx, name, room)}${after}`, width, 1)
    })
    .slice(0, FACTS_MAX)
}
