import type { Material } from 'three'
import type { LakeKit } from '../lake-kit.ts'

/** Piers, rocks, cliff, volcano, cabin, tower, drowned columns and boat. The only props that take seeded draws. */
export function addLandmarks(_kit: LakeKit, _rock: Material): void {}
