import { TOWER_ISLAND } from './levels/tower-island.ts'

/** Times in milliseconds, lengths in metres. */
export const TOWER_RULES = {
  READY_MS: 4_000,
  ROUND_MS: 55_000,
  /** A smaller lead than this at the end means overtime. */
  OT_LEAD_MS: 100,
  /** Item boxes appear this long after a round has started. */
  ITEM_DELAY_MS: 5_000,
  ITEM_RESPAWN_MS: 10_000,
  PICK_R: 2.8,
  DROP_REPICK_MS: 900,
  MAX_SPEED: 22,
  GLOVE_RANGE: 8,
  PUNCH_RANGE: 2.4,
  PUNCH_COOLDOWN_MS: 550,
  PUNCH_PUSH: 0.3,
  PISTOL_RANGE: 30,
  PISTOL_COOLDOWN_MS: 450,
  SMOKE_MS: 6_000,
  SMOKE_R: 4.5,
  SMOKE_THROW: 16,
  SMOKE_MIN: 2.2,
  /** Share of their own smoke that the thrower sees. */
  SMOKE_OWN: 0.1,
  ANVILS: 10,
  ANVIL_MS: 7_000,
  /** The shadow shows this long before an anvil lands. */
  ANVIL_WARN_MS: 1_000,
  ANVIL_R: 1.8,
  CONFUSE_MS: 6_000,
  /** Time to place a portal's exit after its entry. */
  PORTAL_WAIT_MS: 10_000,
  PORTAL_MS: 15_000,
  SHIELD_MS: 3_000,
  TRAMP_USES: 2,
  REPORT_TTL_MS: 1_200,
} as const

export const TOWER_ITEM_IDS = [
  'luva',
  'banana',
  'fumaca',
  'pistola',
  'bigorna',
  'confuso',
  'trampolim',
  'portal',
  'escudo',
] as const
export type TowerItemId = (typeof TOWER_ITEM_IDS)[number]

export interface TowerItem {
  name: string
  rare: boolean
  uses: number
  /** It helps its holder rather than attacking others. */
  help: boolean
  push?: number
  desc: string
}

export const TOWER_ITEMS: Readonly<Record<TowerItemId, TowerItem>> = {
  luva: {
    name: 'Luva de mola',
    rare: true,
    uses: 1,
    help: false,
    push: 0.9,
    desc: 'Soco de longe que arremessa para trás.',
  },
  banana: {
    name: 'Bananas',
    rare: false,
    uses: 3,
    help: false,
    desc: 'Três cascas. Mire no chão e clique: quem pisar escorrega.',
  },
  fumaca: {
    name: 'Bomba de fumaça',
    rare: false,
    uses: 1,
    help: false,
    desc: 'Clique arremessa; segure para ver a trajetória. Ninguém enxerga ali dentro por 6 s (você vê quase tudo).',
  },
  pistola: {
    name: 'Pistola de mola',
    rare: false,
    uses: 3,
    help: false,
    push: 0.55,
    desc: 'Três tiros. Cada um dá um empurrão.',
  },
  bigorna: {
    name: 'Chuva de bigorna',
    rare: true,
    uses: 1,
    help: false,
    push: 1.1,
    desc: 'Cai bigorna do céu por 7 s. Até em você!',
  },
  confuso: {
    name: 'Confusão',
    rare: true,
    uses: 1,
    help: false,
    desc: 'Inverte mouse e teclado de todo mundo por 6 s.',
  },
  trampolim: {
    name: 'Trampolim',
    rare: false,
    uses: 1,
    help: true,
    desc: 'Mire no chão e clique: lança alto. Aguenta dois pulos.',
  },
  portal: {
    name: 'Portal',
    rare: true,
    uses: 2,
    help: true,
    desc: 'Põe a entrada e depois a saída (10 s). Dura 15 s.',
  },
  escudo: {
    name: 'Escudo',
    rare: false,
    uses: 1,
    help: true,
    desc: '3 s sem empurrão, banana ou tiro.',
  },
}

/** Whether someone here counts as standing on the pillar; a short jump does not end their time. */
export function onTowerTop(x: number, y: number, z: number): boolean {
  const { TOP_Y, PILLAR_R } = TOWER_ISLAND
  return y >= TOP_Y - 0.25 && y <= TOP_Y + 3 && Math.hypot(x, z) <= PILLAR_R + 0.25
}

export function smokeFlightMs(distance: number): number {
  return Math.round(Math.min(900, 260 + 40 * distance))
}

/** How hard each kind of blow throws back whom it hits. */
export const TOWER_BLOW_PUSH = {
  soco: TOWER_RULES.PUNCH_PUSH,
  luva: TOWER_ITEMS.luva.push!,
  tiro: TOWER_ITEMS.pistola.push!,
}
