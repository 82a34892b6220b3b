/*
 * Words and sounds for what happens in a round. `announceGains` compares two states of one player
 * and shows a single banner: a new curse comes before a lost heart, and that before anything
 * gained.
 */
import { BOMBER_CURSES, BOMBER_POWERUPS } from '#shared/party/bomber-rules.ts'
import type { BomberPlayer } from '#shared/party/views/bomber.ts'
import { displayNameOf } from '../../hud/players.ts'
import { showBanner } from '../../hud/store.ts'
import { partySynth } from '../../sound/synth.ts'

export const CLOSING_TEXT = 'A arena está fechando!'

export const winnerText = (winner: string | null): string =>
  winner ? `${displayNameOf(winner)} ganhou a rodada!` : 'Ninguém sobrou!'

const POWER_FIELDS = [
  ['bomb', 'b'],
  ['fire', 'f'],
  ['speed', 'sp'],
  ['kick', 'kick'],
  ['glove', 'glove'],
  ['remote', 'remote'],
  ['heart', 'heart'],
  ['bpass', 'bpass'],
  ['wpass', 'wpass'],
] as const

/** Tells the user the one thing that matters most of what has changed for them. */
export function announceGains(before: BomberPlayer, after: BomberPlayer): void {
  // `Number` lets flags and counts be compared alike: kick going from false to true is a rise from
  // 0 to 1. A missing field counts as 0, and losses are left out.
  const gains = POWER_FIELDS.filter(([, field]) => Number(after[field] ?? 0) > Number(before[field] ?? 0))
  // The same curse caught again is no news, so the later cases get their turn.
  if (after.curse && after.curse !== before.curse) {
    partySynth.fxs.curse()
    showBanner('Caveira!', 'bad', 1800, BOMBER_CURSES[after.curse])
  } else if (after.heart < before.heart) {
    partySynth.fxs.shield()
    showBanner('O coração segurou!', 'good', 1400)
  } else if (gains.length) {
    partySynth.fxs.power()
    showBanner(gains.map(([key]) => BOMBER_POWERUPS[key].name).join(' + '), 'good', 1200)
  }
}
