import {
  MeshPhysicalMaterial,
  type MeshPhysicalMaterialParameters,
  MeshStandardMaterial,
  type MeshStandardMaterialParameters,
} from 'three'
import { markKept } from '../core/dispose.ts'

const coated = (values: MeshPhysicalMaterialParameters) => markKept(new MeshPhysicalMaterial(values))
const plain = (values: MeshStandardMaterialParameters) => markKept(new MeshStandardMaterial(values))

export const GLASS = coated({
  color: 0x151823,
  roughness: 0.18,
  metalness: 0.2,
  clearcoat: 1,
  clearcoatRoughness: 0.08,
})
export const JOINT = coated({ color: 0xf2f4f8, roughness: 0.35, clearcoat: 0.5 })
export const GOLD = coated({
  color: 0xffc83a,
  metalness: 0.85,
  roughness: 0.25,
  clearcoat: 0.6,
  emissive: 0x3a2400,
  emissiveIntensity: 0.4,
})
export const LEATHER = plain({ color: 0x8a5a3c, roughness: 0.75 })
export const WHITE = plain({ color: 0xffffff, roughness: 0.6 })
export const STEEL = plain({ color: 0xaab3c2, metalness: 0.85, roughness: 0.3 })
export const BONE = plain({ color: 0xf3e7c9, roughness: 0.5 })
export const RUBBER = plain({ color: 0x22252e, roughness: 0.9 })
export const PETALS = [0xff5d8f, 0xffe066, 0xffffff, 0xb78bff, 0x6effc8].map((color) =>
  plain({ color, roughness: 0.5 }),
)

/** What the finish with this index makes of a body in this colour. */
export function bodyFinish(fin: number, color: number) {
  const finishes: MeshPhysicalMaterialParameters[] = [
    {},
    { roughness: 0.82, clearcoat: 0, sheen: 0.6, sheenRoughness: 0.9 },
    { metalness: 0.9, roughness: 0.24, clearcoat: 0.6, sheen: 0 },
    { roughness: 0.22, clearcoat: 1, iridescence: 1, iridescenceIOR: 1.35, sheen: 0.8 },
    { emissive: color, emissiveIntensity: 0.55 },
  ]
  return {
    color,
    roughness: 0.3,
    metalness: 0.05,
    clearcoat: 0.9,
    clearcoatRoughness: 0.15,
    sheen: 0.3,
    sheenColor: 0xffffff,
    emissiveIntensity: 1,
    ...finishes[fin],
  }
}
