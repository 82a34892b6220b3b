import { dist, type SdfModel } from '../core/rig/sdf.ts'
import { vAdd, vNormalize, vScale, vSub, type Vec3 } from '../core/vec.ts'
import type { Sculptor } from './sculptor.ts'

/** A paw of four toes, as all cats have it. Metres. */
interface CatPaw {
  /** The joints at its root and at its tip. */
  knuckle: Vec3
  toe: Vec3
  /** Its body, ahead of the knuckle and below it. */
  ball: { ahead: number; below: number; radii: Vec3; blend: number }
  pad: { below: number; ahead: number; radius: number; blend: number }
  toes: {
    height: number
    behind: number
    radius: number
    blend: number
    /** From the inner toe to the outer: to the side, and forward. */
    places: readonly (readonly [across: number, forward: number])[]
  }
}

export function catPaw(
  { orientedEll, sphere }: Sculptor,
  bone: string,
  { knuckle, toe, ball, pad, toes }: CatPaw,
): void {
  const along = vNormalize(vSub(toe, knuckle))
  orientedEll('paw', bone, {
    at: vAdd(vAdd(knuckle, vScale(along, ball.ahead)), [0, -ball.below, 0]),
    along,
    radii: ball.radii,
    blend: ball.blend,
  })
  sphere('pad', bone, {
    at: vAdd(knuckle, [0, -pad.below, pad.ahead]),
    radius: pad.radius,
    blend: pad.blend,
  })
  for (const [across, forward] of toes.places) {
    const at: Vec3 = [toe[0] + across, toes.height, toe[2] - toes.behind + forward]
    sphere('toe', bone, { at, radius: toes.radius, blend: toes.blend })
  }
}

/** Where a paw's skin is bare: right below its pad and its toes, which lie too deep in its flesh to show. */
export function soleFinder({ prims }: SdfModel): (point: Vec3, normal: Vec3) => boolean {
  const pads = prims.filter(({ tag }) => tag === 'pad' || tag === 'toe')
  return ([x, , z], [, up]) => up < -0.3 && pads.some((pad) => dist(pad, x, pad.P[1], z) < 0)
}
