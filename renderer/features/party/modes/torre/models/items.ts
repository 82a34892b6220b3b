import { Group } from 'three'
import type { TowerItemId } from '#shared/party/tower-rules.ts'
import { buildAnvilRain } from './anvil.ts'
import { buildBananas } from './banana.ts'
import { buildLollipop } from './confusion.ts'
import { buildSpringGlove } from './glove.ts'
import { buildPistol } from './pistol.ts'
import { buildPortalWand } from './portal.ts'
import { buildShield } from './shield.ts'
import { buildSmokeBomb } from './smoke-bomb.ts'
import { buildTrampoline } from './trampoline.ts'

const HAND_MODELS: Record<TowerItemId, () => Group> = {
  luva: buildSpringGlove,
  banana: buildBananas,
  fumaca: buildSmokeBomb,
  pistola: buildPistol,
  bigorna: buildAnvilRain,
  confuso: buildLollipop,
  trampolim: () => buildTrampoline(0.16),
  portal: buildPortalWand,
  escudo: buildShield,
}

/** About 0.3 long, in a group that is the caller's to place. An item that this version doesn't know shows nothing. */
export function buildTowerItem(id: TowerItemId): Group {
  return Object.hasOwn(HAND_MODELS, id) ? new Group().add(HAND_MODELS[id]()) : new Group()
}

type Triple = [x: number, y: number, z: number]

/** In front of the first-person camera: position, rotation and scale. */
export const HELD_ITEM_POSES: Record<TowerItemId, { p: Triple; r: Triple; s: number }> = {
  luva: { p: [0.27, -0.25, -0.72], r: [0.05, Math.PI + 0.25, 0], s: 0.6 },
  banana: { p: [0.3, -0.24, -0.7], r: [0.35, 0.5, 0.15], s: 0.62 },
  fumaca: { p: [0.3, -0.24, -0.7], r: [0.15, 0.4, -0.15], s: 0.75 },
  pistola: { p: [0.25, -0.22, -0.66], r: [0.03, Math.PI + 0.1, 0], s: 0.8 },
  bigorna: { p: [0.3, -0.2, -0.72], r: [0.15, -0.3, 0], s: 0.75 },
  confuso: { p: [0.28, -0.2, -0.68], r: [0.1, -0.4, 0.15], s: 0.75 },
  trampolim: { p: [0.3, -0.26, -0.7], r: [0.6, 0.2, 0], s: 0.7 },
  portal: { p: [0.28, -0.2, -0.68], r: [0.1, 0.3, 0], s: 0.8 },
  escudo: { p: [-0.28, -0.22, -0.68], r: [0.05, 0.35, 0], s: 0.75 },
}
