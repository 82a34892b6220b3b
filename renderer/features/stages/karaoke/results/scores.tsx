import { useState } from 'react'
import { wallTime } from '#core/graphics/frames.ts'
import { useTimed } from '#core/ui/play/time.ts'
import { shareOf } from '#core/ui/play/style.ts'
import type { KaraokeResult } from '#shared/call-games/karaoke-view.ts'

/** From which score on. */
const SCORE_LABELS: [number, string][] = [
  [90, 'Lenda do karaokê'],
  [75, 'Mandou muito'],
  [55, 'Bonito demais'],
  [35, 'Esquentando a voz'],
  [15, 'Chuveiro aprovado'],
  [-Infinity, 'O importante é se divertir'],
]

const COUNT_MS = 1200
const COUNT_STEP_MS = 33

export const praiseOf = (score: number): string => SCORE_LABELS.find(([from]) => score >= from)![1]

export const lyricShare = ({ hit, words }: KaraokeResult): number => Math.round(shareOf(hit, words) * 100)

/** Counts up from 0, once: give its component the value as `key`. */
export function useCountUp(to: number): number {
  const [begun] = useState(() =>
    matchMedia('(prefers-reduced-motion: reduce)').matches ? -Infinity : wallTime(),
  )
  const valueAt = (now: number) => Math.round(to * (1 - (1 - shareOf(now - begun, COUNT_MS)) ** 3))
  return useTimed(valueAt, valueAt(wallTime()) === to ? null : COUNT_STEP_MS)
}

export function CountingNumber({ to }: { to: number }) {
  return useCountUp(to)
}
