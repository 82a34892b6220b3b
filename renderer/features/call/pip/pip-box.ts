import { isRecord, readStored, writeStored } from '#core/state/stored.ts'
import { clamp } from '#shared/numbers.ts'

/** The floating window; its height follows from its width. */
export interface PipBox {
  x: number
  y: number
  w: number
}

const KEY = 'kiv.pip'
const MARGIN = 8
const [MIN_WIDTH, MAX_WIDTH] = [220, 760]

export const pipHeight = (width: number): number => (width * 9) / 16

export function clampPip({ x, y, w }: PipBox, { width, height }: { width: number; height: number }): PipBox {
  const size = clamp(w, MIN_WIDTH, MAX_WIDTH)
  return {
    w: size,
    x: clamp(x, MARGIN, width - size - MARGIN),
    y: clamp(y, MARGIN, height - pipHeight(size) - MARGIN),
  }
}

const isBox = (value: unknown): value is PipBox =>
  isRecord(value) && ['x', 'y', 'w'].every((key) => typeof value[key] === 'number')

/** Where the user left it; at first above the chat's composer, beside the members. */
export function startPip(): PipBox {
  const members = document.querySelector('.shell > .aside')?.clientWidth ?? 240
  return readStored(KEY, isBox) ?? { w: 360, x: innerWidth - 360 - 24 - members, y: innerHeight - 203 - 96 }
}

export const rememberPip = (box: PipBox): void => writeStored(KEY, box)
