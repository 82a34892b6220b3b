import {
  BufferAttribute,
  BufferGeometry,
  ConeGeometry,
  CylinderGeometry,
  IcosahedronGeometry,
  OctahedronGeometry,
  Sphere,
  Vector3,
} from 'three'
import { mergeShapes, paintGradient, prepGeometry, ShapeBuilder } from './shape-builder.ts'

export const TREE_PALETTES = {
  redonda: ['#43b54a', '#36a346', '#5cc84e', '#2e9445', '#70cf52'],
  pinheiro: ['#2a8a55', '#23784b', '#33995e'],
  outono: ['#ff8a2a', '#f5b52e', '#ec5a2a', '#ffa83a'],
  cerejeira: ['#ff96c8', '#ffb4d8', '#f77ab6'],
} satisfies Record<string, readonly string[]>

export type TreeKind = keyof typeof TREE_PALETTES

export const FLOWER_COLORS = ['#ff4f8b', '#ffd23f', '#ffffff', '#b77bff', '#ff7a2f', '#4fc3ff', '#ff5a5a']
export const GRASS_COLORS = ['#5cc43e', '#7fd650', '#4bb33a', '#94dc5a']

/** The entry of a list for a variation from 0 to 1. */
export const variant = <T>(list: readonly T[], v: number): T =>
  list[Math.floor(v * list.length) % list.length]

export const treeTrunk = (): BufferGeometry =>
  paintGradient(new CylinderGeometry(0.17, 0.3, 2.6, 7, 1, true).translate(0, 1.3, 0), '#7a4f2c', 0.3)

/** By radius, height and the height of the middle. */
const PINE_TIERS = [
  [1.7, 2.2, 2],
  [1.3, 2, 3.2],
  [0.9, 1.8, 4.3],
  [0.5, 1.4, 5.3],
]

type Ball = readonly [x: number, y: number, z: number, radius: number]

const CROWN_BALLS: readonly Ball[] = [
  [0, 3.2, 0, 1.55],
  [0.95, 2.75, 0.35, 1.1],
  [-0.85, 2.85, -0.3, 1.15],
  [0.15, 3.95, -0.25, 1.05],
  [-0.3, 2.6, 0.9, 0.9],
]

/** Of a ball's radius: its facets lie deeper than its corners. */
const FACET_DEPTH = [0.79, 0.93]

/** A white crown without the facets that are inside another of its balls: two fifths of them. */
export function ballCrown(
  balls: readonly Ball[],
  detail: 0 | 1,
  ...shade: [dark: number, yMin: number, yMax: number]
): BufferGeometry {
  const corner = new Vector3()
  const parts = balls.map(([x, y, z, radius], own) => {
    const ball = prepGeometry(new IcosahedronGeometry(radius, detail).translate(x, y, z))
    const hiding = balls
      .filter((_, at) => at !== own)
      .map(([bx, by, bz, size]) => new Sphere(new Vector3(bx, by, bz), size * FACET_DEPTH[detail]))
    const { position, normal } = ball.attributes
    const seen = Array.from({ length: position.count / 3 }, (_, facet) => 3 * facet).filter(
      (at) =>
        !hiding.some((other) =>
          [0, 1, 2].every((of) => other.containsPoint(corner.fromBufferAttribute(position, at + of))),
        ),
    )
    const kept = (attribute: typeof position) =>
      new BufferAttribute(
        Float32Array.from(seen.flatMap((at) => [...attribute.array.slice(3 * at, 3 * at + 9)])),
        3,
      )
    const shown = new BufferGeometry()
      .setAttribute('position', kept(position))
      .setAttribute('normal', kept(normal))
    return paintGradient(shown, '#ffffff', ...shade)
  })
  return mergeShapes(parts)
}

/** White, for each tree has its own green. One for the distance has fewer facets. */
export function treeCrown(kind: TreeKind, distant = false): BufferGeometry {
  if (kind !== 'pinheiro') return ballCrown(CROWN_BALLS, distant ? 0 : 1, 0.38, 1.7, 5)
  const tiers = PINE_TIERS.map(([radius, height, middle]) =>
    paintGradient(new ConeGeometry(radius, height, 9).translate(0, middle, 0), '#ffffff', 0.32, 0.9, 6),
  )
  return mergeShapes(tiers)
}

/** Lit like the ground that it stands on: against the sun its blades would be black lines on a bright meadow. */
export function facingUp(tuft: BufferGeometry): BufferGeometry {
  const { normal } = tuft.attributes
  for (let at = 0; at < normal.count; at++) normal.setXYZ(at, 0, 1, 0)
  return tuft
}

/** By height and the tilts about x and z. */
const BLADES = [
  [0.55, 0.2, 0.1],
  [0.46, -0.25, 0.2],
  [0.5, 0.05, -0.3],
  [0.42, -0.1, -0.05],
  [0.38, 0.3, -0.15],
]

/** White, like the crowns. */
export function grassTuft(): BufferGeometry {
  const blades = BLADES.map(([height, rx, rz]) => {
    const blade = new ConeGeometry(0.04, height, 3, 1, true).translate(0, height / 2, 0)
    return paintGradient(blade.rotateX(rx).rotateZ(rz), '#ffffff', 0.5)
  })
  return facingUp(mergeShapes(blades))
}

/** By height and place. */
const STEMS = [
  [0.42, 0, 0],
  [0.34, 0.14, 0.08],
  [0.3, -0.1, 0.12],
]

/** White blossoms, on green stems that their colour hardly changes. */
export function flowerTuft(): BufferGeometry {
  const tuft = new ShapeBuilder()
  for (const [height, x, z] of STEMS) {
    const stem = new CylinderGeometry(0.012, 0.015, height, 3, 1, true).translate(x, height / 2, z)
    tuft
      .add(stem, '#9cc06a')
      .add(new OctahedronGeometry(0.075).scale(1, 0.6, 1).translate(x, height + 0.02, z), '#ffffff', 0)
      .add(new OctahedronGeometry(0.03).translate(x, height + 0.06, z), '#ffe27a', 0)
  }
  return facingUp(tuft.geometry())
}
