/*
 * Builds the lower jaw with its lip and teeth, apart from the head but in the head's own numbers.
 * All of it goes through `lower`, whose part `jaw` is the one that the jaw's mesh region in
 * `regions.ts` names, so that the jaw gets a mesh of its own and can move against the head.
 */
import { bothSides, type Sculptor } from '../../kit/sculptor.ts'
import { headOf } from './head.ts'
import type { WolfParams } from './variation.ts'

export function jaw(tools: Sculptor, params: WolfParams): void {
  const { point, radii } = headOf(params)
  const lower = tools.within({ group: 'jaw', part: 'jaw' })
  const { cone, ell } = lower
  cone('mandible', 'jaw', {
    from: point(0, -0.05, -0.015),
    to: point(0, -0.049, 0.095),
    radii: [0.016, 0.0105],
    blend: 0,
  })
  // Goes on from the first cone's end with the same radius, 0.0105, and rises toward the chin.
  cone('mandible', 'jaw', {
    from: point(0, -0.049, 0.095),
    to: point(0, -0.0328, 0.1142),
    radii: [0.0105, 0.0062],
    blend: 0.006,
  })
  // Takes `lower`, not `tools`: halves made with `tools` would land outside the jaw's group and
  // part.
  bothSides(lower, (left) =>
    left.cone('mandible', 'jaw', {
      from: point(0.036, -0.044, -0.03),
      to: point(0.0105, -0.0315, 0.1135),
      radii: [0.013, 0.007],
      blend: 0.02,
    }),
  )
  ell('chin', 'jaw', { at: point(0, -0.038, 0.1005), radii: radii(0.0105, 0.006, 0.008), blend: 0.01 })
  ell('lowerlip', 'jaw', { at: point(0, -0.0262, 0.118), radii: radii(0.0125, 0.004, 0.0075), blend: 0.01 })
  bothSides(lower, (left) => lowerTeeth(left, params))
}

const INCISORS = [
  { x: 0.0026, z: 0.1197 },
  { x: 0.0062, z: 0.1182 },
  { x: 0.0094, z: 0.1158 },
]
const MOLARS = [
  { x: 0.0128, z: 0.086, y: -0.041, height: 0.0045, radius: 0.0028 },
  { x: 0.0137, z: 0.073, y: -0.041, height: 0.0055, radius: 0.0032 },
  { x: 0.0146, z: 0.059, y: -0.0405, height: 0.006, radius: 0.0036 },
  { x: 0.0149, z: 0.043, y: -0.0395, height: 0.0065, radius: 0.0044 },
]

function lowerTeeth({ cone }: Sculptor, params: WolfParams): void {
  const { point } = headOf(params)
  // Stands ahead of the upper canine and nearer the middle, so that the two pass each other when
  // the mouth is shut.
  cone('canine', 'jaw', {
    from: point(0.0085, -0.0355, 0.1112),
    to: point(0.0096, -0.0212, 0.1142),
    radii: [0.0036, 0.0012],
    blend: 0.002,
  })
  for (const { x, z } of INCISORS) {
    cone('tooth', 'jaw', {
      from: point(x, -0.0295, z),
      to: point(1.05 * x, -0.0225, z + 0.0012),
      radii: [0.0017, 0.0009],
      blend: 0.001,
    })
  }
  for (const { x, z, y, height, radius } of MOLARS) {
    // The root starts 0.002 below `y`, sunk into the jaw; the last molar's tip comes to −0.0395 +
    // 0.0065 = −0.033.
    cone('tooth', 'jaw', {
      from: point(x, y - 0.002, z),
      to: point(x - 0.0006, y + height, z - 0.001),
      radii: [radius, 0.0009],
      blend: 0.0015,
    })
  }
}
