/*
 * Draws the previews for throwing and placing, taking the target spots from `Aim` so that picture
 * and action can share one calculation. The arc's dots and landing ring are made once, join the
 * scene hidden, and are moved in place by `updateArc`. The ghost is rebuilt only when the kind of
 * held item changes; otherwise `updateGhost` just moves, turns and shows or hides it.
 */
import { DoubleSide, Group, InstancedMesh, Mesh, Object3D, RingGeometry, SphereGeometry, Sprite } from 'three'
import { TOWER_RULES, type TowerItemId } from '#shared/party/tower-rules.ts'
import { materialsOf } from '../../../core/dispose.ts'
import { buildBananaPeel } from '../models/banana.ts'
import { addUnshadowed, discard, flatMaterial, QUARTER } from '../../../core/models.ts'
import { trampolineModel } from '../models/trampoline.ts'
import type { Aim } from './aim.ts'
import { above, type Arena } from './arena.ts'
import { throwLift } from './marks.ts'

const { SMOKE_R } = TOWER_RULES
const TOWER_ARC_DOTS = 26
/**
 * Without the depth test the arc and ring show through walls, so a target behind an edge can still
 * be seen.
 */
const OVER_ALL = { transparent: true, depthTest: false, depthWrite: false, fog: false }
/**
 * An item missing here has no ghost: its lookup gives undefined, and `updateGhost` stops early.
 */
const GHOSTS: Partial<Record<TowerItemId, { build: () => Group; scale: number }>> = {
  banana: { build: buildBananaPeel, scale: 1.6 },
  trampolim: { build: trampolineModel, scale: 1 },
}

/** Turns a model into a green wire ghost of itself. */
export function towerWireMaterial(model: Group): Group {
  const material = flatMaterial(0x7dffb0, {
    wireframe: true,
    transparent: true,
    opacity: 0.8,
    depthWrite: false,
  })
  model.traverse((part) => {
    // A sprite is not a `Mesh` and would keep its own look, so it is hidden instead.
    if (part instanceof Sprite) part.visible = false
    if (!(part instanceof Mesh)) return
    // After the swap the part no longer refers to its old materials, so they have to be freed
    // here. The geometry stays in use.
    for (const old of materialsOf(part)) old.dispose()
    Object.assign(part, { material, castShadow: false, receiveShadow: false, renderOrder: 15 })
  })
  return model
}

/**
 * Scratch object for working out one instance matrix at a time; it is never added to the scene.
 */
const dot = new Object3D()

/** The dotted flight of a smoke bomb, and the ghost of what would be put on the ground. */
export class AimAids {
  readonly arc = new Group()
  private readonly arena: Arena
  private readonly aim: Aim
  private readonly dots = new InstancedMesh(
    new SphereGeometry(0.11, 10, 8),
    flatMaterial(0xf2fbff, { ...OVER_ALL, opacity: 0.95 }),
    TOWER_ARC_DOTS,
  )
  private readonly ring: Mesh
  private ghost: Group | undefined
  private ghostKind: TowerItemId | undefined

  constructor(arena: Arena, aim: Aim) {
    this.arena = arena
    this.aim = aim
    const outline = flatMaterial(0xd9e2ec, {
      ...OVER_ALL,
      opacity: 0.7,
      side: DoubleSide,
      forceSinglePass: true,
    })
    this.ring = addUnshadowed(
      this.arc,
      new RingGeometry(SMOKE_R - 0.18, SMOKE_R, 64),
      outline,
      0,
      0,
      0,
      -QUARTER,
    )
    // Three.js works out the bounds of an instanced mesh once and does not follow later matrix
    // changes, so culling by them could hide the arc while it is in view.
    this.dots.frustumCulled = false
    this.dots.renderOrder = this.ring.renderOrder = 14
    this.arc.visible = false
    arena.scene.add(this.arc.add(this.dots))
  }

  updateArc(isShown: boolean): void {
    this.arc.visible = isShown
    if (!isShown) return
    const { t, walker } = this.arena
    const [from, to] = [above(walker.feet, 1.2), this.aim.throwSpot()]
    for (let at = 0; at < TOWER_ARC_DOTS; at++) {
      // The moving fraction shifts each dot by up to one gap, and then it starts again where the
      // next dot began, so the row seems to flow to the target. With a fraction of 0.5, dot 13
      // sits at 13.5 / 26, about 0.52 of the way.
      const share = Math.min(1, (at + ((1.4 * t) % 1)) / TOWER_ARC_DOTS)
      // `lerpVectors` returns the position itself, so the lift is added on top of the straight
      // line.
      dot.position.lerpVectors(from, to, share).y += throwLift(share, from.distanceTo(to))
      // The first dots pass the eye, and at their full size would hide the target.
      const nearness = Math.min(1, dot.position.distanceTo(this.arena.camera.position) / 5)
      // A dot 2.5 from the camera is drawn at half size; from 5 onwards it is full size.
      dot.scale.setScalar(nearness * (at === TOWER_ARC_DOTS - 1 ? 1.5 : 1))
      dot.updateMatrix()
      this.dots.setMatrixAt(at, dot.matrix)
    }
    // The new matrices reach the GPU only when this flag is set.
    this.dots.instanceMatrix.needsUpdate = true
    this.ring.position.copy(to).y += 0.06
    this.ring.scale.setScalar(0.92 + 0.05 * Math.sin(6 * t))
  }

  updateGhost(): void {
    const { t, scene, walker, heldBy, isPlaying } = this.arena
    const kind = heldBy()?.k
    const look = kind && GHOSTS[kind]
    // Kinds are compared, not ghosts, because an item without a ghost would otherwise look like a
    // change on each call.
    if (kind !== this.ghostKind) {
      discard(this.ghost)
      this.ghostKind = kind
      this.ghost = look && towerWireMaterial(look.build())
      if (this.ghost) scene.add(this.ghost)
    }
    if (!this.ghost || !look) return
    // Outside play the ghost is only hidden, so it need not be rebuilt when play goes on.
    const spot = isPlaying() ? this.aim.placeSpot() : null
    this.ghost.visible = Boolean(spot?.ok)
    if (spot) this.ghost.position.copy(spot.p)
    this.ghost.rotation.y = walker.yaw
    this.ghost.scale.setScalar(look.scale * (1 + 0.04 * Math.sin(6 * t)))
  }
}
