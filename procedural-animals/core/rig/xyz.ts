/** A point or direction that is rewritten on every frame. Three's vectors are such records too, and may be read. */
export interface Xyz {
  x: number
  y: number
  z: number
}
export type ReadXyz = Readonly<Xyz>

export const xyz = (x = 0, y = 0, z = 0): Xyz => ({ x, y, z })

export function put(out: Xyz, x: number, y: number, z: number): Xyz {
  out.x = x
  out.y = y
  out.z = z
  return out
}

export const copyXyz = (out: Xyz, from: ReadXyz): Xyz => put(out, from.x, from.y, from.z)

export const dotXyz = (a: ReadXyz, b: ReadXyz): number => a.x * b.x + a.y * b.y + a.z * b.z

/** `out` may be either of them. */
export const crossXyz = (out: Xyz, a: ReadXyz, b: ReadXyz): Xyz =>
  put(out, a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x)

/** `a` × `p` + `b` × `q`. `out` may be either of them. */
export const mixXyz = (out: Xyz, a: ReadXyz, p: number, b: ReadXyz, q: number): Xyz =>
  put(out, a.x * p + b.x * q, a.y * p + b.y * q, a.z * p + b.z * q)

/** A zero vector stays zero. */
export function normalizeXyz(out: Xyz): Xyz {
  const length = Math.sqrt(dotXyz(out, out)) || 1
  return put(out, out.x / length, out.y / length, out.z / length)
}

/** Turns `v` about `axis`, which has length 1, by the right-hand rule. `out` may be `v`. */
export function turnXyz(out: Xyz, v: ReadXyz, axis: ReadXyz, angle: number): Xyz {
  const cos = Math.cos(angle)
  const sin = Math.sin(angle)
  const along = dotXyz(axis, v) * (1 - cos)
  return put(
    out,
    v.x * cos + (axis.y * v.z - axis.z * v.y) * sin + axis.x * along,
    v.y * cos + (axis.z * v.x - axis.x * v.z) * sin + axis.y * along,
    v.z * cos + (axis.x * v.y - axis.y * v.x) * sin + axis.z * along,
  )
}
