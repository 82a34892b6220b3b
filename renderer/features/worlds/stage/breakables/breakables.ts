import { type BufferGeometry, type InstancedMesh, type Material, Matrix4, type Object3D } from 'three'
import { frameTime } from '#core/graphics/frames.ts'
import { idsOf } from '#shared/tables.ts'
import type { DebrisPiece } from '#shared/world/farm/land/debris.ts'
import { STAGE_SCALE } from '../space.ts'
import type { Instance, StageKit } from '../stage-kit.ts'
import { createAimRing } from './aim-ring.ts'
import { type Burst, createChips } from './chips.ts'

/** How the pieces of one kind are drawn. */
export interface BreakableLook<Piece> {
  /** Its shape, standing on the ground. */
  geometry: BufferGeometry
  material: Material
  shadow?: boolean
  chips: readonly string[]
  instance: (piece: Piece) => Pick<Instance, 's' | 'lift' | 'tint'>
}

interface Standing<Piece> {
  piece: Piece
  mesh: InstancedMesh
  slot: number
  /** As it stands there untouched. */
  base: Matrix4
}

const POP_MS = 300
const SHAKE_MS = 220

/** It swells a little, then shrinks to nothing. */
const popSize = (done: number): number =>
  done < 0.35 ? 1 + 0.5 * done : Math.max(0, 1.17 * (1 - (done - 0.35) / 0.65))

const shakeAngle = (done: number): number => 0.12 * Math.sin(5 * Math.PI * done) * (1 - done)

export interface Breakables<Piece> {
  /** Puts these pieces there in place of the ones before, all of them whole. */
  lay: (pieces: readonly Piece[]) => void
  /** Hides exactly these from the next frame on; one that is just breaking does so to its end. */
  setGone: (ids: ReadonlySet<number>) => void
  /** Rings a piece, in green when the tool in the hand can work on it. */
  focus: (id: number | null, ok: boolean) => void
  /** A blow: the piece shakes, or breaks when `done`. */
  strike: (id: number, done: boolean) => void
  burst: Burst
}

/** What stands around to be broken up: a farm's debris, a cave's rocks. */
export function createBreakables<Kind extends string, Piece extends DebrisPiece<Kind>>(
  kit: StageKit,
  looks: Readonly<Record<Kind, BreakableLook<Piece>>>,
  { place = kit.scene as Object3D, chips = 90 } = {},
): Breakables<Piece> {
  const standing = new Map<number, Standing<Piece>>()
  const meshes: InstancedMesh[] = []
  const hidden = new Set<number>()
  const struck = new Map<number, { at: number; done: boolean }>()
  let gone: ReadonlySet<number> = new Set()
  let isGoneNew = false
  let focused = -1
  const ring = createAimRing(kit, place)
  const burst = createChips(kit, place, chips)
  const moved = new Matrix4()

  const find = (id: number | null) => (id === null || hidden.has(id) ? undefined : standing.get(id))

  function put({ mesh, slot, base }: Standing<Piece>, change?: Matrix4): void {
    mesh.setMatrixAt(slot, change ? moved.multiplyMatrices(base, change) : base)
    mesh.instanceMatrix.addUpdateRange(slot * 16, 16)
    mesh.instanceMatrix.needsUpdate = true
  }
  const change = new Matrix4()
  const sized = (size: number) => change.makeScale(size, size, size)

  function show(id: number, isShown: boolean): void {
    if (isShown) hidden.delete(id)
    else hidden.add(id)
    put(standing.get(id)!, isShown ? undefined : sized(0))
  }
  function animate(nowMs: number): void {
    for (const [id, { at, done }] of struck) {
      const passed = (nowMs - at) / (done ? POP_MS : SHAKE_MS)
      if (passed < 1) {
        put(standing.get(id)!, done ? sized(popSize(passed)) : change.makeRotationZ(shakeAngle(passed)))
        continue
      }
      struck.delete(id)
      show(id, !done && !gone.has(id))
    }
  }
  function hideGone(): void {
    isGoneNew = false
    for (const id of standing.keys())
      if (!struck.has(id) && hidden.has(id) !== gone.has(id)) show(id, !gone.has(id))
    if (gone.has(focused)) ring.hide()
  }
  kit.onFrame(({ nowMs }) => {
    animate(nowMs)
    if (isGoneNew) hideGone()
  })

  return {
    lay(pieces) {
      for (const mesh of meshes.splice(0)) mesh.removeFromParent().dispose()
      for (const held of [standing, hidden, struck]) held.clear()
      gone = new Set()
      ring.hide()
      focused = -1
      for (const kind of idsOf(looks)) {
        const { geometry, material, shadow = false, instance } = looks[kind]
        const ofKind = pieces.filter((piece) => piece.kind === kind)
        const items = ofKind.map((piece) => ({ x: piece.x, y: piece.y, rot: piece.rot, ...instance(piece) }))
        const mesh = kit.instanced(geometry, material, items, shadow)
        if (!mesh) continue
        meshes.push(mesh)
        place.add(mesh)
        ofKind.forEach((piece, slot) => {
          const base = new Matrix4()
          mesh.getMatrixAt(slot, base)
          standing.set(piece.id, { piece, mesh, slot, base })
        })
      }
    },
    setGone(ids) {
      gone = ids
      // The blow that clears a piece is told after the news that it is gone, and it shall still be seen to break.
      isGoneNew = true
    },
    focus(id, ok) {
      const aimed = find(id)
      if (!aimed) {
        ring.hide()
        focused = -1
        return
      }
      ring.show(ok)
      if (aimed.piece.id === focused) return
      focused = aimed.piece.id
      ring.layAround(aimed.piece)
    },
    strike(id, done) {
      const hit = find(id)
      if (!hit) return
      // Once it breaks, nothing holds it together again.
      const breaks = done || (struck.get(id)?.done ?? false)
      struck.set(id, { at: frameTime(), done: breaks })
      const { kind, x, y, r } = hit.piece
      burst(kit.at3(x, y, 0.25 + 0.4 * r * STAGE_SCALE), looks[kind].chips, done ? 16 : 6)
      if (!done || id !== focused) return
      ring.hide()
      focused = -1
    },
    burst,
  }
}
