import type { Side } from '../core/rig/eye-frame.ts'
import type { Primitive, SdfModel } from '../core/rig/sdf.ts'
import { mirrorX, vCross, vNormalize, type Vec3 } from '../core/vec.ts'

interface Shape {
  /** Metres over which it melts into the shapes before it. */
  blend: number
  /** Cuts instead of adding. */
  carve?: boolean
  thin?: boolean
  bias?: number
}
interface Ellipsoid extends Shape {
  at: Vec3
  /** Along the side, up and the axis. */
  radii: Vec3
  /** Forward when absent. */
  axis?: Vec3
  /** Upward when absent. */
  up?: Vec3
}
interface OrientedEllipsoid extends Shape {
  at: Vec3
  /** Across, along and in the remaining direction. */
  radii: Vec3
  along: Vec3
  /** To the animal's outer side when absent. */
  across?: Vec3
}
interface Sphere extends Shape {
  at: Vec3
  radius: number
}
interface Cone extends Shape {
  from: Vec3
  to: Vec3
  radii: readonly [from: number, to: number]
}
interface Lens extends Shape {
  at: Vec3
  frame: { x: Vec3; y: Vec3; z: Vec3 }
  /** Of its two discs, which lie `apart` above and below its middle. */
  radius: number
  apart: number
  reach: readonly [from: number, to: number]
}

/** A flat piece. */
interface Fin extends Shape {
  at: Vec3
  /** The directions in which its outline is told. */
  plane: readonly [u: Vec3, v: Vec3]
  outline: readonly (readonly [u: number, v: number])[]
  thickness: number
  /** Radius of its edges. */
  round: number
}

type Add<S> = (tag: string, bone: string, shape: S) => Primitive

/** Where points and directions are told from, such as a head that hangs forward. */
export interface Frame {
  point: (x: number, y: number, z: number) => Vec3
  direction: (x: number, y: number, z: number) => Vec3
}

/** The body that the shapes belong to: which bones they compete with, and which mesh shows them. */
interface Place {
  group?: string
  part?: string
  /** The body's own when absent. Eyes have their frame in the body's. */
  frame?: Frame
}

const BODY: Frame = { point: (...point) => point, direction: (...direction) => direction }

/** Adds shapes to a body. On the right side it mirrors what is written for the left. */
export interface Sculptor {
  side: Side
  ell: Add<Ellipsoid>
  orientedEll: Add<OrientedEllipsoid>
  sphere: Add<Sphere>
  cone: Add<Cone>
  lens: Add<Lens>
  fin: Add<Fin>
  /** The same tools for shapes of another group or part. */
  within: (place: Place) => Sculptor
  onSide: (side: Side) => Sculptor
}

export function sculptor(model: SdfModel, side: Side = 1, place: Place = {}): Sculptor {
  const { frame = BODY } = place
  const sided = side === 1 ? (point: Vec3) => point : mirrorX
  const here = (point: Vec3) => sided(frame.point(...point))
  const toward = (direction: Vec3) => sided(frame.direction(...direction))
  const named = (name: string) => (side === 1 ? name : name.replace(/L$/, 'R'))
  const common = (tag: string, bone: string, { blend, carve, thin, bias }: Shape) => ({
    tag,
    bone: named(bone),
    group: place.group && named(place.group),
    part: place.part && named(place.part),
    k: blend,
    carve,
    thin,
    bias,
  })
  return {
    side,
    ell: (tag, bone, shape) =>
      model.ell({
        ...common(tag, bone, shape),
        c: here(shape.at),
        axis: toward(shape.axis ?? [0, 0, 1]),
        up: toward(shape.up ?? [0, 1, 0]),
        r: shape.radii,
      }),
    orientedEll(tag, bone, shape) {
      const up = vNormalize(shape.along)
      const axis = vNormalize(vCross(shape.across ?? [1, 0, 0], up))
      return model.ell({
        ...common(tag, bone, shape),
        c: here(shape.at),
        axis: toward(axis),
        up: toward(up),
        r: shape.radii,
      })
    },
    sphere: (tag, bone, shape) =>
      model.sphere({ ...common(tag, bone, shape), c: here(shape.at), rad: shape.radius }),
    cone(tag, bone, shape) {
      const [ra, rb] = shape.radii
      return model.cone({ ...common(tag, bone, shape), a: here(shape.from), b: here(shape.to), ra, rb })
    },
    lens(tag, bone, shape) {
      const { x, y, z } = shape.frame
      const [zMin, zMax] = shape.reach
      const disc = { R: shape.radius, d: shape.apart, zMin, zMax }
      const frame = { c: here(shape.at), x: toward(x), y: toward(y), z: toward(z) }
      return model.lens({ ...common(tag, bone, shape), ...frame, ...disc })
    },
    fin(tag, bone, shape) {
      const [u, v] = shape.plane
      return model.fin({
        ...common(tag, bone, shape),
        o: here(shape.at),
        u: toward(u),
        v: toward(v),
        t: shape.thickness,
        round: shape.round,
        poly: shape.outline,
      })
    },
    within: (other) => sculptor(model, side, { ...place, ...other }),
    onSide: (other) => sculptor(model, other, place),
  }
}

/** Sculpts what is written for the left side, then its mirror image. Names ending in `L` become the right's. */
export function bothSides(tools: Sculptor, sculpt: (tools: Sculptor) => void): void {
  sculpt(tools.onSide(1))
  sculpt(tools.onSide(-1))
}
