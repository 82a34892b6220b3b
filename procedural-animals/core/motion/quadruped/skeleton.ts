import { Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { AttachmentPoint } from '../engine.ts'
import { attachmentPoint } from '../surroundings.ts'
import type { QuadConfig } from './config.ts'
import type { QuadrupedEngine } from './state.ts'
import type { AttachmentRow } from './table.ts'

/** The bones that the engine places itself. */
const DRIVEN =
  /^(pelvis|spine[123]|chest|neck[12]|head|jaw|ear[LR]|tail\d+|(scapula|humerus|radius|metacarpus|fpaw|fhoof|femur|tibia|metatarsus|hpaw|hhoof)[LR])$/

/** The others, with their place on the bones that carry them. */
export function carriedBones({ defs, byName, index, bind, inverses }: AnimalSkeleton) {
  return defs
    .filter(({ name, parent }) => !DRIVEN.test(name) && parent && byName[parent])
    .map(({ name, parent }) => ({
      bone: byName[name],
      parent: byName[parent!],
      rel: new Matrix4().multiplyMatrices(inverses[index[parent!]], bind[index[name]]),
    }))
}

export const restRotations = ({ defs, bind }: AnimalSkeleton): QuadrupedEngine['bindQ'] =>
  Object.fromEntries(defs.map(({ name }, at) => [name, new Quaternion().setFromRotationMatrix(bind[at])]))

export function attachmentPoints(
  skeleton: AnimalSkeleton,
  cfg: QuadConfig,
  eyes: readonly { c: readonly [number, number, number] }[],
  rows: Readonly<Record<string, AttachmentRow>> = {},
): Record<string, AttachmentPoint> {
  const { J } = cfg
  const head = new Vector3()
  for (const { c } of eyes) head.add(new Vector3(...c).divideScalar(eyes.length))
  if (!eyes.length) head.copy(J.occiput).lerp(J.nose, 0.3)
  const back = J.thoraxRear.clone().lerp(J.chestMid, 0.35)
  back.y += cfg.back
  const points: Record<string, AttachmentPoint> = {}
  const add = (name: string, bone: string, place: Vector3) => {
    const point = attachmentPoint(skeleton, bone, place)
    if (point) points[name] = point
  }
  add('mouth', 'head', J.occiput.clone().add(cfg.mouthLocal))
  add('head', 'head', head)
  add('back', 'spine3', back)
  for (const [name, { bone, from, to, t = 0.5, offset = [0, 0, 0] }] of Object.entries(rows)) {
    if (!J[from]) continue
    const place = J[from].clone()
    if (to && J[to]) place.lerp(J[to], t)
    add(name, bone, place.addScaledVector(new Vector3(...offset), cfg.s))
  }
  return points
}
