/*
 * Makes the geometry for each kind of decor out of a few simple solids, painted and mostly merged
 * into one shape. Parts in `WHITE` are there to take the tint of the single plant, while the
 * others keep their painted colour. The origin is where the plant meets the ground or the water.
 * Each call builds a new geometry, so the caller should hold on to it and free it.
 */
import {
  type BufferGeometry,
  CapsuleGeometry,
  ConeGeometry,
  CylinderGeometry,
  IcosahedronGeometry,
  SphereGeometry,
} from 'three'
import { ballCrown, facingUp } from '../../../stage/shapes/plants.ts'
import { facetedSolid, mergeShapes, paintGradient } from '../../../stage/shapes/shape-builder.ts'
import type { DecorKind } from '../../terrain/index.ts'
import { SNOW } from '../snow-cap.ts'

// What is white takes the tint of each plant.
const WHITE = '#ffffff'

/**
 * Three.js centres cylinders and cones on the origin; raised by half their height, they have their
 * foot at y = 0.
 */
const standing = (shape: BufferGeometry, height: number) => shape.translate(0, height / 2, 0)

const trunk = (top: number, foot: number, height: number, sides: number, color: string, dark = 0.3) =>
  paintGradient(
    standing(new CylinderGeometry(top, foot, height, sides, 1, true), height),
    color,
    dark,
    0,
    height,
  )

/** By radius, height and the height of the middle. */
const PINE_TIERS = [
  [1.5, 2, 1.8],
  [1.15, 1.8, 2.9],
  [0.8, 1.6, 3.9],
  [0.45, 1.2, 4.8],
]

function pine(isSnowy = false): BufferGeometry {
  const parts = [trunk(0.12, 0.2, 1.2, 6, '#5a3d24')]
  for (const [radius, height, middle] of PINE_TIERS) {
    const tier = new ConeGeometry(radius, height, 9).translate(0, middle, 0)
    // The shade runs from the foot of the lowest tier (1.8 - 2 / 2 = 0.8) to the tip of the
    // highest (4.8 + 1.2 / 2 = 5.4), so it spans the whole tree instead of starting anew at each
    // tier.
    parts.push(paintGradient(tier, WHITE, 0.3, 0.8, 5.4))
    if (!isSnowy) continue
    // It covers the upper part of the branches.
    const snow = new ConeGeometry(0.74 * radius, 0.7 * height, 9, 1, true)
    // On the lowest tier the snow is 1.4 high around 2.18, so it reaches from 1.48 to 2.88, just
    // past the tip at 2.8. At its lower edge its radius is 1.11 and that of the branches 0.99,
    // which keeps it outside them.
    parts.push(paintGradient(snow.translate(0, middle + 0.19 * height, 0), SNOW, 0.12))
  }
  return mergeShapes(parts)
}

function deadTree(): BufferGeometry {
  const branches = [
    [2.2, 0.9, 0, 1.3],
    [2.7, -0.8, 1.7, 1.1],
    [1.7, 1.1, 3.6, 0.9],
    [3, -1, 4.8, 0.8],
  ].map(([height, tilt, turn, length]) => {
    const branch = standing(new CylinderGeometry(0.03, 0.07, length, 5, 1, true), length)
    // Tilted while its foot is at the origin, then turned about the trunk, then lifted. Lifted
    // first, the foot would swing away from the trunk.
    return paintGradient(branch.rotateZ(tilt).rotateY(turn).translate(0, height, 0), WHITE, 0.1)
  })
  return mergeShapes([trunk(0.08, 0.22, 3.2, 6, WHITE, 0.25), ...branches])
}

const STRANDS = 16

function willow(): BufferGeometry {
  const crown = new IcosahedronGeometry(1.5, 1).scale(1.1, 0.6, 1.1).translate(0, 3, 0)
  const strands = Array.from({ length: STRANDS }, (_, k) => {
    // The lengths look random but are the same each time: 1.3, 2 and 1.7 for the first three, and
    // at most 2.2.
    const length = 1.3 + ((37 * k) % 10) / 10
    // Nudged by 0, 0.2 or 0.4 to make the ring uneven: `k` = 2 and 3 end up almost together, at
    // about 1.19 and 1.18.
    const angle = (2 * Math.PI * k) / STRANDS + 0.2 * (k % 3)
    // Turned point down. The broad end is at 2.95 whatever the length, so a strand of 2.2 ends at
    // 0.75.
    const strand = new ConeGeometry(0.16, length, 4, 1, true)
      .rotateX(Math.PI)
      .translate(Math.cos(angle) * 1.45, 2.95 - length / 2, Math.sin(angle) * 1.45)
    return paintGradient(strand, WHITE, 0.5, 1.2, 3)
  })
  return mergeShapes([
    trunk(0.2, 0.34, 2.2, 7, '#4a3a2a'),
    paintGradient(crown, WHITE, 0.25, 2.2, 3.8),
    ...strands,
  ])
}

/** By height and the tilts about x and z. */
type Blade = readonly [height: number, rx: number, rz: number]

const blades = (leaves: readonly Blade[], sides: number, color: string, ...shade: [number, number, number]) =>
  leaves.map(([height, rx, rz]) => {
    const leaf = standing(new ConeGeometry(0.035, height, sides, 1, true), height)
    return paintGradient(leaf.rotateX(rx).rotateZ(rz), color, ...shade)
  })

function grass(): BufferGeometry {
  const leaves: Blade[] = [
    [0.5, 0.2, 0.1],
    [0.42, -0.25, 0.2],
    [0.46, 0.05, -0.3],
    [0.38, -0.1, -0.05],
  ]
  return facingUp(mergeShapes(blades(leaves, 3, WHITE, 0.5, 0, 0.5)))
}

function flower(): BufferGeometry {
  const stem = new CylinderGeometry(0.012, 0.015, 0.35, 3, 1, true).translate(0, 0.17, 0)
  const head = facetedSolid(0.075).translate(0, 0.37, 0)
  return facingUp(mergeShapes([paintGradient(stem, '#3f7a2a', 0), paintGradient(head, WHITE, 0)]))
}

function reed(): BufferGeometry {
  const leaves: Blade[] = [
    [1.5, 0.08, 0.05],
    [1.2, -0.12, 0.1],
    [1.35, 0.05, -0.14],
  ]
  const head = new CapsuleGeometry(0.05, 0.2, 2, 6).translate(-0.06, 1.2, 0.02)
  // Reeds are set at the water level, so their leaves begin 0.2 below it. They are lowered after
  // painting, as the shade is measured from 0 to 1.5.
  const lowered = blades(leaves, 4, '#6b8f3a', 0.4, 0, 1.5).map((leaf) => leaf.translate(0, -0.2, 0))
  return facingUp(mergeShapes([...lowered, paintGradient(head, '#6d4524', 0)]))
}

function waterLily(): BufferGeometry {
  // `heightOf` puts its middle 0.02 above the water; with half its thickness being 0.015, the
  // underside clears the surface by 0.005 at scale 1.
  const pad = new CylinderGeometry(0.45, 0.45, 0.03, 10)
  const blossom = facetedSolid(0.09).translate(0.12, 0.06, 0.05)
  return mergeShapes([paintGradient(pad, '#3f8a3a', 0), paintGradient(blossom, '#f9a8d4', 0)])
}

function mushroom(): BufferGeometry {
  const stem = new CylinderGeometry(0.05, 0.07, 0.3, 6, 1, true).translate(0, 0.15, 0)
  const cap = new SphereGeometry(0.17, 10, 5, 0, 2 * Math.PI, 0, Math.PI / 2).translate(0, 0.28, 0)
  return mergeShapes([paintGradient(stem, '#ede4d0', 0.2), paintGradient(cap, WHITE, 0)])
}

function crystals(): BufferGeometry {
  const spikes = [
    [0, 0, 1.4, 0],
    [0.25, 0.1, 0.9, 0.35],
    [-0.2, -0.15, 0.8, -0.4],
  ].map(([x, z, height, tilt]) => {
    const spike = facetedSolid(0.22).scale(1, 2.2 * height, 1)
    return paintGradient(
      spike
        .rotateX(0.4 * tilt)
        .rotateZ(tilt)
        .translate(x, 0.45 * height, z),
      '#bfe6ff',
      0.15,
    )
  })
  return mergeShapes(spikes)
}

function obsidian(): BufferGeometry {
  const spikes = [
    [0, 0, 1.3, 0.1],
    [0.3, 0.15, 0.8, 0.4],
    [-0.25, -0.1, 0.7, -0.5],
  ].map(([x, z, height, tilt]) => {
    const spike = new ConeGeometry(0.22, height, 5).rotateZ(tilt).translate(x, height / 2 - 0.05, z)
    return paintGradient(spike, '#2a2236', 0.2)
  })
  return mergeShapes(spikes)
}

/** Each stands at the origin, in units of its own scale. */
export const PLANT_SHAPES: Record<DecorKind, () => BufferGeometry> = {
  arvore: () =>
    mergeShapes([
      trunk(0.16, 0.28, 2.4, 7, '#6b4a2e'),
      ballCrown(
        [
          [0, 2.9, 0, 1.25],
          [0.7, 2.5, 0.3, 0.9],
          [-0.6, 2.6, -0.3, 0.95],
          [0.1, 3.5, -0.2, 0.85],
        ],
        1,
        0.35,
        1.8,
        4.2,
      ),
    ]),
  pinheiro: () => pine(),
  pinheiroNeve: () => pine(true),
  seca: deadTree,
  salgueiro: willow,
  arbusto: () =>
    ballCrown(
      [
        [0, 0.4, 0, 0.62],
        [0.45, 0.3, 0.2, 0.45],
      ],
      1,
      0.35,
      -0.2,
      1,
    ),
  // The middle is just 0.12 up, so the stone sits partly in the ground.
  pedra: () =>
    paintGradient(facetedSolid(0.45).scale(1.3, 0.7, 1).translate(0, 0.12, 0), WHITE, 0.3, -0.2, 0.45),
  cristal: crystals,
  obsidiana: obsidian,
  // Turned to lie along x. Its axis is at 0.2 while its radii are 0.22 and 0.26, so it is bedded
  // 0.02 to 0.06 deep.
  tronco: () =>
    paintGradient(
      new CylinderGeometry(0.22, 0.26, 2.4, 8).rotateZ(Math.PI / 2).translate(0, 0.2, 0),
      '#6b4a2e',
      0.2,
      0,
      0.45,
    ),
  capim: grass,
  flor: flower,
  junco: reed,
  vitoria: waterLily,
  cogumelo: mushroom,
}
