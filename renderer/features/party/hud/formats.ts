import { partyNow } from '../client.ts'

/** "2,5". */
export const formatTenths = (value: number): string => value.toFixed(1).replace('.', ',')

/** "1:15". */
export function formatMinSec(ms: number): string {
  const seconds = Math.floor(Math.max(0, ms) / 1000)
  return `${Math.floor(seconds / 60)}:${String(seconds % 60).padStart(2, '0')}`
}

/** "1,25", "1,5", "2". */
export const formatBombSeconds = (ms: number): string =>
  String(Number((ms / 1000).toFixed(2))).replace('.', ',')

/** A player's time on the tower's top, with the stay that is still going on. */
export function towerHoldMs(tower: Record<'score' | 'on', Record<string, number>>, id: string): number {
  const since: number | undefined = tower.on[id]
  return (tower.score[id] ?? 0) + (since === undefined ? 0 : Math.max(0, partyNow() - since))
}

type Power = number | boolean | undefined
type BomberPowers = {
  [Field in 'b' | 'f' | 'sp' | 'kick' | 'glove' | 'remote' | 'heart' | 'bpass' | 'wpass']?: Power
} & {
  /** When walking through walls ends. */
  wu?: number | null
}

function wallPassSeconds({ wpass, wu }: BomberPowers): Power {
  const left = wpass && wu ? wu - partyNow() : 0
  return left > 0 && Math.ceil(left / 1000)
}

/** The powers that the bomber's HUD lists, each with what it shows of a player. */
export const BOMBER_POWER_ROWS = [
  ['bomb', ({ b }) => b],
  ['fire', ({ f }) => f],
  ['speed', ({ sp }) => sp],
  ['kick', ({ kick }) => kick],
  ['glove', ({ glove }) => glove],
  ['remote', ({ remote }) => remote],
  ['heart', ({ heart }) => heart],
  ['bpass', ({ bpass }) => bpass],
  ['wpass', wallPassSeconds],
] as const satisfies readonly (readonly [string, (player: BomberPowers) => Power])[]
