import {
  BoxGeometry,
  BufferAttribute,
  type BufferGeometry,
  Color,
  CylinderGeometry,
  ExtrudeGeometry,
  IcosahedronGeometry,
  Shape,
} from 'three'
import { mergeGeometries } from 'three/addons/utils/BufferGeometryUtils.js'
import { clamp } from '#shared/numbers.ts'

/** What is merged must have the same attributes: position, normal and, once painted, colour. */
export function prepGeometry(geometry: BufferGeometry): BufferGeometry {
  const plain = geometry.index ? geometry.toNonIndexed() : geometry
  plain.deleteAttribute('uv')
  if (!plain.attributes.normal) plain.computeVertexNormals()
  return plain
}

/** Colours the vertices, darker toward the foot: `dark` is how much of the colour is missing at `yMin`. */
export function paintGradient(
  geometry: BufferGeometry,
  color: string,
  dark = 0.2,
  yMin?: number,
  yMax?: number,
): BufferGeometry {
  const painted = prepGeometry(geometry)
  painted.computeBoundingBox()
  const { min, max } = painted.boundingBox!
  const foot = yMin ?? min.y
  const height = Math.max(0.001, (yMax ?? max.y) - foot)
  const { position } = painted.attributes
  const { r, g, b } = new Color(color)
  const colors = new Float32Array(position.count * 3)
  for (let at = 0; at < position.count; at++) {
    const light = 1 - dark * (1 - clamp((position.getY(at) - foot) / height, 0, 1))
    colors.set([r * light, g * light, b * light], at * 3)
  }
  return painted.setAttribute('color', new BufferAttribute(colors, 3))
}

export function mergeShapes(shapes: BufferGeometry[]): BufferGeometry {
  const merged = mergeGeometries(shapes)
  merged.computeBoundingSphere()
  return merged
}

/** Lays snow, moss or sand on what looks up. */
export function tintTopFaces(
  geometry: BufferGeometry,
  color: string,
  minNormalY = 0.45,
  amount = 0.75,
): BufferGeometry {
  const { normal, color: colors } = geometry.attributes
  const tint = new Color(color)
  const own = new Color()
  for (let at = 0; at < normal.count; at++) {
    if (normal.getY(at) <= minNormalY) continue
    own.fromBufferAttribute(colors, at).lerp(tint, amount)
    colors.setXYZ(at, own.r, own.g, own.b)
  }
  return geometry
}

type Corner = readonly [x: number, y: number]

/** An outline as a slab, with its middle at z 0. */
export function extrudePrism(outline: readonly Corner[], depth: number): BufferGeometry {
  const shape = new Shape()
  outline.forEach(([x, y], at) => (at ? shape.lineTo(x, y) : shape.moveTo(x, y)))
  return new ExtrudeGeometry(shape, { depth, bevelEnabled: false }).translate(0, 0, -depth / 2)
}

/** A solid whose faces can be told apart: stones, blossoms, dry leaves. */
export function facetedSolid(radius: number, detail = 0): BufferGeometry {
  const solid = new IcosahedronGeometry(radius, detail)
  solid.computeVertexNormals()
  return solid
}

/** Lies along x, with its round side up. */
export const halfCylinder = (radius: number, length: number, sides = 14): BufferGeometry =>
  new CylinderGeometry(radius, radius, length, sides, 1, false, 0, Math.PI).rotateZ(Math.PI / 2)

interface Turns {
  /** Turned about x, then z, then y. */
  rx?: number
  rz?: number
  ry?: number
  dark?: number
}

/** A model of painted solids, which becomes one geometry and so one draw call. */
export class ShapeBuilder {
  /** All of them painted; more can be pushed. */
  parts: BufferGeometry[] = []

  add(geometry: BufferGeometry, color: string, dark = 0.18): this {
    this.parts.push(paintGradient(geometry, color, dark))
    return this
  }

  box(
    width: number,
    height: number,
    depth: number,
    x: number,
    y: number,
    z: number,
    color: string,
    { rx = 0, ry = 0, rz = 0, dark = 0.15 }: Turns = {},
  ): this {
    const box = new BoxGeometry(width, height, depth).rotateX(rx).rotateZ(rz).rotateY(ry)
    return this.add(box.translate(x, y, z), color, dark)
  }

  cyl(
    top: number,
    bottom: number,
    height: number,
    x: number,
    y: number,
    z: number,
    color: string,
    { seg = 10, rx = 0, rz = 0, dark = 0.2 }: Omit<Turns, 'ry'> & { seg?: number } = {},
  ): this {
    const cylinder = new CylinderGeometry(top, bottom, height, seg).rotateX(rx).rotateZ(rz)
    return this.add(cylinder.translate(x, y, z), color, dark)
  }

  ball(radius: number, x: number, y: number, z: number, color: string, detail = 1): this {
    return this.add(new IcosahedronGeometry(radius, detail).translate(x, y, z), color, 0.1)
  }

  geometry(): BufferGeometry {
    return mergeShapes(this.parts)
  }
}

/** A rafter, brace or rail between two points of the builder's x-y plane. */
export function plankBetween(
  builder: ShapeBuilder,
  from: Corner,
  to: Corner,
  depth: number,
  height: number,
  z: number,
  color: string,
): ShapeBuilder {
  const [dx, dy] = [to[0] - from[0], to[1] - from[1]]
  const [x, y] = [(from[0] + to[0]) / 2, (from[1] + to[1]) / 2]
  const turned = { rz: Math.atan2(dy, dx), dark: 0.08 }
  return builder.box(Math.hypot(dx, dy) + 0.3, height, depth, x, y, z, color, turned)
}
