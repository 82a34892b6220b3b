import { clamp } from '#shared/numbers.ts'
import { PARTY_RULES } from './rules.ts'

// The trick floor: a square of tiles around the origin, numbered row by row.

const { PISO_N, PISO_TILE, PISO_WIND_RAMP_MS, PISO_PICK_MS, PISO_SEQ_MIN, PISO_SEQ_EXTRA_MS } = PARTY_RULES

/** Half the floor's side. Written as 6.6 it would put the floor's centre on another tile. */
export const FLOOR_HALF = (PISO_N * PISO_TILE) / 2

/** The server's view names a word and the colour it is painted in by these indices. */
export const FLOOR_COLORS = [
  { name: 'VERMELHO', css: '#ff0000' },
  { name: 'AZUL', css: '#0040ff' },
  { name: 'VERDE', css: '#00e000' },
  { name: 'AMARELO', css: '#ffee00' },
  { name: 'ROXO', css: '#9900ff' },
  { name: 'BRANCO', css: '#ffffff' },
] as const

export const FLOOR_EVENTS = {
  vento: { name: 'Ventania', how: 'O vento empurra! Segure a direção contrária.' },
  seq: { name: 'Sequência', how: 'Pise nas cores na ordem, só pelos apagados. Errou a cor, recomeça!' },
  corte: { name: 'Exclusão', how: 'Depois de travar, escolha um quadrado para derrubar.' },
  briga: { name: 'Porradaria', how: 'Ninguém congela: soco empurra (clique ou F)!' },
} as const
export type FloorEvent = keyof typeof FLOOR_EVENTS

export interface FloorWind {
  /** Direction as an angle in the floor's plane. */
  a: number
  /** Strength. */
  s: number
  /** Start, in server time. */
  at: number
}

/** The tile under a point, or null beside the floor. */
export function floorTileAt(x: number, z: number): number | null {
  const column = Math.floor((x + FLOOR_HALF) / PISO_TILE)
  const row = Math.floor((z + FLOOR_HALF) / PISO_TILE)
  if (column < 0 || row < 0 || column >= PISO_N || row >= PISO_N) return null
  return row * PISO_N + column
}

export function floorTileCenter(tile: number): { x: number; z: number } {
  return {
    x: -FLOOR_HALF + ((tile % PISO_N) + 0.5) * PISO_TILE,
    z: -FLOOR_HALF + (Math.floor(tile / PISO_N) + 0.5) * PISO_TILE,
  }
}

/** The tile itself unless it is taken, else the nearest free one; equally near ones go to the lower number. */
export function nearestFreeTile(tile: number, taken: readonly number[]): number {
  if (!taken.includes(tile)) return tile
  let nearest = tile
  let least = Infinity
  for (let i = 0; i < PISO_N * PISO_N; i++) {
    if (taken.includes(i)) continue
    const columns = (i % PISO_N) - (tile % PISO_N)
    const rows = Math.floor(i / PISO_N) - Math.floor(tile / PISO_N)
    const distance = Math.hypot(columns, rows) + i * 0.000001
    if (distance < least) {
      least = distance
      nearest = i
    }
  }
  return nearest
}

/** The wind's push at a server time, in metres per second. */
export function floorWindForce(wind: FloorWind, now: number): { x: number; z: number } {
  const t = now / 1000
  const ramp = clamp((now - wind.at) / PISO_WIND_RAMP_MS, 0.15, 1)
  const gust = 0.82 + 0.28 * Math.sin(1.9 * t) + 0.1 * Math.sin(4.3 * t + 1.2)
  const push = wind.s * gust * ramp
  return { x: Math.cos(wind.a) * push, z: Math.sin(wind.a) * push }
}

/** Time to reach the colour; `length` is that of a colour sequence. */
export function floorPickMs(round: number, event: FloorEvent | null, length: number = PISO_SEQ_MIN): number {
  const base = PISO_PICK_MS[clamp(round, 1, 3) - 1]!
  return event === 'seq' ? base + PISO_SEQ_EXTRA_MS[clamp(length - PISO_SEQ_MIN, 0, 2)]! : base
}

/**
 * How many of the sequence's colours are done after stepping on one, `done` of them before.
 * A step below 0 is a dark tile.
 */
export function advanceSequence(sequence: readonly number[], done: number, step: number): number {
  if (done >= sequence.length || step < 0) return done
  if (step === sequence[done]) return done + 1
  if (done > 0 && step === sequence[done - 1]) return done
  return step === sequence[0] ? 1 : 0
}
