import { clamp } from '#shared/numbers.ts'

/** Bits per second. */
export const VOICE_BITRATE = 32_000
export const VOICE_MAX_MS = 3_600_000

const BARS = 48
const LOWEST = 0.06

/** Levels from 0 to 1 as a text that travels with the recording, one byte each. */
export function encodeWaveform(levels: readonly number[]): string {
  const bytes = levels.map((level) => Math.round(clamp(level, 0, 1) * 255))
  return btoa(String.fromCharCode(...bytes))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replace(/=+$/, '')
}

/** No levels for a text that holds none. */
export function decodeWaveform(text: string): number[] {
  try {
    const bytes = atob(text.replaceAll('-', '+').replaceAll('_', '/'))
    return Array.from(bytes, (byte) => byte.charCodeAt(0) / 255)
  } catch {
    return []
  }
}

/** The loudest moments of a recording, stretched so that a quiet one can be seen, too. */
export function resampleWaveform(levels: readonly number[], bars = BARS): number[] {
  if (!levels.length) return Array<number>(bars).fill(0)
  const peaks = Array.from({ length: bars }, (_, bar) => {
    const from = Math.floor((bar * levels.length) / bars)
    const to = Math.max(from + 1, Math.floor(((bar + 1) * levels.length) / bars))
    return levels.slice(from, to).reduce((peak, level) => Math.max(peak, level), 0)
  })
  const loudest = Math.max(0.05, ...peaks)
  return peaks.map((peak) => Math.min(1, LOWEST + (peak / loudest) * (1 - LOWEST)))
}
