import { PARTY_RULES } from '../rules.ts'

export interface PotView {
  phase: 'ready' | 'play' | 'boom'
  round: number
  /** Who is still in the round, with their spawn's number. */
  spawns: Record<string, number>
  /** Changes when a flight lands. */
  holder: string | null
  /** Who threw it to the holder; null for a new potato. */
  from: string | null
  /** When the holder got it. */
  since: number | null
  /** Milliseconds of the fuse that burnt before `since`. */
  held: number
  /** Between these burnt times the potato heats up. */
  bt?: [from: number, to: number]
  /** The fuse's length, for as long as it may be seen. */
  peek: number | null
  fly: { from: string; to: string; at: number; ms: number } | null
  /** Who burned last. */
  burned?: string
  burns: Record<string, number>
}

/** In whose hand the fuse burns now. */
export const burningOn = ({ phase, holder, fly }: PotView): string | null =>
  phase === 'play' && !fly ? holder : null

/** Since the holder got it. */
export const inHandMs = (pot: PotView, now: number): number =>
  burningOn(pot) && pot.since ? now - pot.since : 0

export const burntMs = (pot: PotView, now: number): number => pot.held + inHandMs(pot, now)

/** How long the potato must be held before it may go straight back to this player; 0 when that is no going back. */
export const backMs = ({ from, spawns }: PotView, id: string | null): number =>
  id && id === from && Object.keys(spawns).length >= 3 ? PARTY_RULES.POT_BACK_MS : 0

/** 0 to 1. */
export function potatoHeat(burnt: number, bt: PotView['bt']): number {
  if (!bt || burnt <= bt[0]) return 0
  return burnt >= bt[1] ? 1 : ((burnt - bt[0]) / Math.max(1, bt[1] - bt[0])) ** 1.4
}
