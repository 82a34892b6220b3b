import { type Material, Vector3 } from 'three'
import type { LakeKit } from '../lake-kit.ts'

/** Lectern, signposts, torches, the stall and the gate, and the lights that go from lamp to lamp. */
export function addFurnishings(_kit: LakeKit, _rock: Material): { farmer: Vector3 } {
  return { farmer: new Vector3() }
}
