/*
 * Builds the shape of each kind of debris from simple solids. The table at the end maps a kind to
 * a function, so a shape is made only when it is asked for. An instance's tint multiplies the
 * painted colours, which is why most tinted parts are white, and why a fixed colour on a tinted
 * kind shifts unless it is corrected beforehand, as with the berries.
 */
import { Color, ConeGeometry, CylinderGeometry } from 'three'
import type { DebrisKind } from '#shared/world/farm/land/debris.ts'
import {
  facetedSolid,
  paintGradient,
  ShapeBuilder,
  tintTopFaces,
} from '../../../stage/shapes/shape-builder.ts'

// What is white takes the colour of its instance.
const WHITE = '#ffffff'
const BARK = '#6a4426'

export const BUSH_GREENS = ['#2f9a45', '#3fae4a', '#4cbb52']

/** By height, the tilts about x and z, and the place of the foot. */
const BLADES = [
  [0.9, 0.1, 0.05, 0, 0],
  [0.7, 0.2, -0.3, 0.22, 0.1],
  [0.75, -0.25, 0.2, -0.2, 0.12],
  [0.8, 0.3, 0.1, 0.05, -0.22],
  [0.6, -0.1, -0.35, -0.12, -0.15],
  [0.55, 0.35, -0.15, 0.25, -0.2],
]

function weeds(): ShapeBuilder {
  const tuft = new ShapeBuilder()
  for (const [height, rx, rz, x, z] of BLADES) {
    // A cone is centred on its middle. Lifting it by half its height puts the foot at the origin,
    // so that the tilts turn it about the foot; the move to its place must come last.
    const blade = new ConeGeometry(0.08, height, 4).translate(0, height / 2, 0)
    tuft.add(blade.rotateX(rx).rotateZ(rz).translate(x, 0, z), WHITE, 0.55)
  }
  return tuft
}

/**
 * A cylinder stands along y; the quarter turn lays it along x, with the thin end towards negative
 * x.
 */
const stick = (thin: number, thick: number, length: number, sides: number) =>
  new CylinderGeometry(thin, thick, length, sides).rotateZ(Math.PI / 2)

/** By radius and place. */
const DRY_LEAVES = [
  [0.12, -0.45, 0.08],
  [0.096, 0.5, -0.05],
  [0.084, 0.1, 0.22],
]

function branch(): ShapeBuilder {
  const wood = new ShapeBuilder()
    .add(stick(0.045, 0.06, 1.3, 5).translate(0, 0.06, 0), WHITE)
    .add(stick(0.035, 0.045, 0.9, 5).rotateY(0.15).translate(0.05, 0.1, 0.12), WHITE)
    .cyl(0.025, 0.03, 0.45, 0.35, 0.09, -0.14, WHITE, { seg: 4, rx: Math.PI / 2 - 0.5 })
  for (const [radius, x, z] of DRY_LEAVES)
    wood.add(facetedSolid(radius).scale(1.4, 0.35, 1).translate(x, 0.08, z), '#d9a441')
  return wood
}

const BERRIES = [
  [0.3, 0.95, 0.45],
  [-0.4, 0.8, 0.4],
  [0.6, 0.6, -0.35],
  [-0.1, 1.15, -0.2],
]

function bush(): ShapeBuilder {
  const leaves = new ShapeBuilder()
    .ball(0.75, 0, 0.55, 0, WHITE)
    .ball(0.55, 0.55, 0.42, 0.2, WHITE)
    .ball(0.5, -0.5, 0.4, -0.15, WHITE)
  // Red also once the bush has its green, which leaves little of any red.
  const red = new Color('#ff3b5c')
  // The tint multiplies what is stored, so red divided by green comes out as red again. This is
  // exact for the middle green and only near for the other two.
  const green = new Color(BUSH_GREENS[1])
  for (const [x, y, z] of BERRIES) {
    // Each berry has a builder of its own, so that its colours can be overwritten without touching
    // the leaves.
    const [berry] = new ShapeBuilder().ball(0.08, x, y, z, WHITE, 0).parts
    const { color } = berry.attributes
    for (let at = 0; at < color.count; at++)
      color.setXYZ(at, red.r / green.r, red.g / green.g, red.b / green.b)
    leaves.parts.push(berry)
  }
  return leaves
}

function stone(moss: number, detail = 0, second = false): ShapeBuilder {
  const rock = new ShapeBuilder()
  const lump = (radius: number, x: number, y: number, z: number) => {
    // Flattened before it is moved, since scaling afterwards would shift its centre too.
    const solid = facetedSolid(radius, detail).scale(1.25, 0.72, 1).translate(x, y, z)
    rock.parts.push(tintTopFaces(paintGradient(solid, WHITE, 0.35), '#7dbb4a', 0.62, moss))
  }
  lump(0.5, 0, 0.16, 0)
  if (second) lump(0.3, 0.48, 0.1, 0.28)
  return rock
}

/**
 * The top faces lie at 0.62, 0.645 and 0.655, so no two share a plane and flicker.
 */
function stump(): ShapeBuilder {
  const trunk = new ShapeBuilder()
    .cyl(0.42, 0.55, 0.62, 0, 0.31, 0, '#7a4f2c', { seg: 9 })
    .cyl(0.43, 0.43, 0.03, 0, 0.63, 0, '#e7bf84', { seg: 9, dark: 0 })
    .cyl(0.22, 0.22, 0.03, 0, 0.64, 0, '#c99a5c', { seg: 9, dark: 0 })
  for (const angle of [0.4, 2.3, 4.2])
    trunk.box(0.18, 0.16, 0.5, 0.55 * Math.cos(angle), 0.06, 0.55 * Math.sin(angle), BARK, { ry: -angle })
  return trunk
}

function log(): ShapeBuilder {
  const trunk = new ShapeBuilder().add(stick(0.36, 0.38, 3.2, 9).translate(0, 0.36, 0), '#7a4f2c')
  // The trunk ends at 1.6 and these discs reach 1.625, so the pale cut covers the bark at both
  // ends.
  for (const x of [-1.61, 1.61]) trunk.add(stick(0.33, 0.33, 0.03, 9).translate(x, 0.36, 0), '#e7bf84')
  return trunk
    .cyl(0.08, 0.1, 0.9, 0.5, 0.75, 0.15, BARK, { rz: -0.6 })
    .ball(0.22, 0.85, 1.05, 0.15, '#58b23a')
}

export const DEBRIS_MODELS: Record<DebrisKind, () => ShapeBuilder> = {
  mato: weeds,
  galho: branch,
  arbusto: bush,
  pedraP: () => stone(0.25),
  pedraM: () => stone(0.6),
  // Drawn at 2.7 times its size, this one gets a finer solid and a second lump.
  pedraG: () => stone(0.6, 1, true),
  toco: stump,
  tronco: log,
}
