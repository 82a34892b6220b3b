import { Matrix4, Quaternion, Vector3 } from 'three'
import type { AnimalData } from '../../animal-data.ts'
import type { AnimalSkeleton } from '../../render/skeleton.ts'
import type { AttachmentPoint } from '../engine.ts'
import { attachmentPoints, betweenEyes } from '../surroundings.ts'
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

export function quadrupedAttachments(
  skeleton: AnimalSkeleton,
  { J, s, back: height, mouthLocal }: QuadConfig,
  eyes: AnimalData['eyes'],
  rows: Readonly<Record<string, AttachmentRow>> = {},
): Record<string, AttachmentPoint> {
  const back = J.thoraxRear.clone().lerp(J.chestMid, 0.35)
  back.y += height
  const own = Object.entries(rows).filter(([, { from }]) => J[from])
  return attachmentPoints(skeleton, [
    ['mouth', 'head', J.occiput.clone().add(mouthLocal)],
    ['head', 'head', betweenEyes(eyes, J.occiput.clone().lerp(J.nose, 0.3))],
    ['back', 'spine3', back],
    ...own.map(([name, { bone, from, to, t = 0.5, offset = [0, 0, 0] }]) => {
      const place = J[from].clone()
      if (to && J[to]) place.lerp(J[to], t)
      return [name, bone, place.addScaledVector(new Vector3(...offset), s)] as const
    }),
  ])
}
