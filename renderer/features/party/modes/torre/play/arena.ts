/*
 * Creates the one object that the parts of the game share, holding the scene, camera, level,
 * walker and effects. The course and level are built once, from the view present at creation,
 * while the small queries read the view anew on each call and so follow its changes. Order matters
 * here: the walker needs the solids of the finished level and the rings of the effects. Queries
 * about a player mean the user when no id is given.
 */
import { PerspectiveCamera, Scene, Vector3, type Vector3Like } from 'three'
import { round2 } from '#shared/numbers.ts'
import { TOWER_ISLAND, TOWER_PHYSICS } from '#shared/party/levels/tower-island.ts'
import { towerCourse } from '#shared/party/levels/tower.ts'
import type { TowerView } from '#shared/party/views/tower.ts'
import { createEffects } from '../../../core/blocks/effects.ts'
import { Solids } from '../../../core/blocks/solids.ts'
import { isFirstPerson, Walker } from '../../../core/blocks/walker.ts'
import type { ModeContext } from '../../../core/mode.ts'
import { buildTowerLevel } from '../level/level.ts'

const { GRAV, JUMP, WALK, RUN } = TOWER_PHYSICS
const TOWER_PAD_LAUNCH = 17
const TOWER_COYOTE_S = 0.12

/**
 * Shared by all users of this module, so it must not be changed in place.
 */
export const DOWN = new Vector3(0, -1, 0)

/**
 * Returns a new vector, so callers can go on to change it without moving the point they passed.
 */
export const above = ({ x, y, z }: Vector3Like, height: number) => new Vector3(x, y + height, z)
export const flatDistance = (a: { x: number; z: number }, b: { x: number; z: number }): number =>
  Math.hypot(a.x - b.x, a.z - b.z)
/**
 * Yaw 0 faces along +z, and a quarter turn faces along +x.
 */
export const facing = (yaw: number) => new Vector3(Math.sin(yaw), 0, Math.cos(yaw))

/** What all parts of the game share: the level, the user's body in it, and what the view says of a player. */
export function createArena(ctx: ModeContext) {
  const tower = (): TowerView | undefined => ctx.view()?.tower
  // The seed is read only here; a later view with another seed does not rebuild the course.
  const course = towerCourse(tower()?.seed)
  const level = buildTowerLevel(course, ctx.core.hi)
  const solids = new Solids(level.solid)
  const camera = new PerspectiveCamera(72, 1, 0.05, 400)
  camera.position.set(0, TOWER_ISLAND.TOP_Y + 6, 34)
  camera.lookAt(0, TOWER_ISLAND.TUNNEL_Y - 1, 0)
  // The camera carries what the hand holds.
  const scene = new Scene().add(level.solid, level.decor, camera)
  const fx = createEffects(ctx, scene, { sparks: [600, 0.15], dust: [900, 0.45] })
  const walker = new Walker(ctx.core.input, {
    solids,
    speeds: { walk: WALK, run: RUN, jump: JUMP },
    gravity: GRAV,
    pads: { spots: level.pads, launch: TOWER_PAD_LAUNCH, rings: fx.rings },
    cameraDistance: 3.6,
    lateJump: TOWER_COYOTE_S,
  })
  // Compared with undefined because a spawn index of 0 is a valid one.
  const isPlayer = (id = ctx.me) => tower()?.spawns[id] !== undefined

  return {
    ctx,
    scene,
    camera,
    course,
    level,
    solids,
    fx,
    walker,
    /** The game's seconds: the sum of its frames. */
    t: 0,
    tower,
    isPlayer,
    isPlaying: () => tower()?.phase === 'play',
    /** The user looks out of their robot's eyes. */
    isInside: () => isPlayer() && isFirstPerson(),
    heldBy: (id = ctx.me) => tower()?.held[id],
    // A missing entry counts as 0, long past. The end time is checked against the server's clock,
    // so a shield runs out without a new view.
    isShielded: (id = ctx.me) => (tower()?.shield[id] ?? 0) > ctx.serverNow(),
    isConfused: (id = ctx.me) => (tower()?.conf[id] ?? 0) > ctx.serverNow(),
    // An unknown player gets the first spawn, and larger indexes wrap round: with 8 points, index
    // 9 gives point 1.
    spawnPoint: (id: string) => course.spawns[(tower()?.spawns[id] ?? 0) % course.spawns.length],
  }
}

export type Arena = ReturnType<typeof createArena>

/** A point as requests carry it. */
export const rounded = ({ x, y, z }: Vector3Like) => ({ x: round2(x), y: round2(y), z: round2(z) })
