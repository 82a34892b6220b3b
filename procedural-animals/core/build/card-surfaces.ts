import type { ExtraSurfaces } from '../species.ts'
import { vCross, vDot, vSub, type Rgb, type Vec3 } from '../vec.ts'

/** A vertex of a card; it means the same as a coat's. */
export interface CardVertex {
  at: Vec3
  normal: Vec3
  /** Where hair and feathers point. */
  comb: Vec3
  rgb: Rgb
  material: number
  surf: readonly [number, number, number, number]
  pattern: number
  patternColour?: readonly [r: number, g: number, b: number, a: number]
  furLen?: number
}

type PaintVertex = (along: number, across: number, face: 1 | -1) => CardVertex

/** Thin sheets with two faces, each moved by a single bone. */
export interface CardSurfaces {
  /** A grid of `segments` from its root (0) to its tip (1), with a vertex at each place across it. */
  add: (bone: number, segments: number, across: readonly number[], vertex: PaintVertex) => void
  finish: () => ExtraSurfaces
}

export function cardSurfaces(): CardSurfaces {
  const vertices: CardVertex[] = []
  const bones: number[] = []
  const index: number[] = []

  /** Wound so that it faces the way its first vertex does. */
  const addTriangle = (a: number, b: number, c: number) => {
    const { at, normal } = vertices[a]
    const facing = vCross(vSub(vertices[b].at, at), vSub(vertices[c].at, at))
    if (vDot(facing, normal) < 0) index.push(a, c, b)
    else index.push(a, b, c)
  }

  return {
    add(bone, segments, places, vertex) {
      const width = places.length
      for (const face of [1, -1] as const) {
        const first = vertices.length
        for (let station = 0; station <= segments; station++) {
          // Closer together near root and tip.
          const along = 0.5 - 0.5 * Math.cos((Math.PI * station) / segments)
          for (const across of places) {
            vertices.push(vertex(along, across, face))
            bones.push(bone)
          }
        }
        for (let station = 0; station < segments; station++) {
          for (let strip = 0; strip < width - 1; strip++) {
            const at = first + width * station + strip
            addTriangle(at, at + width, at + 1)
            addTriangle(at + 1, at + width, at + width + 1)
          }
        }
      }
    },
    finish() {
      const nV = vertices.length
      const floats = (read: (vertex: CardVertex) => readonly number[]) =>
        Float32Array.from(vertices.flatMap(read))
      return {
        nV,
        pos: floats(({ at }) => at),
        nrm: floats(({ normal }) => normal),
        index: Uint32Array.from(index),
        skinIndex: Uint16Array.from(bones.flatMap((bone) => [bone, 0, 0, 0])),
        skinWeight: Float32Array.from(bones.flatMap(() => [1, 0, 0, 0])),
        comb: floats(({ comb }) => comb),
        tint: floats(({ rgb, material }) => [...rgb, material]),
        surf: floats(({ surf }) => surf),
        pattern: Float32Array.from(vertices, ({ pattern }) => pattern),
        mark: new Float32Array(nV).fill(1),
        furLen: Float32Array.from(vertices, ({ furLen = 0 }) => furLen),
        patternColor: floats(({ patternColour = NO_PATTERN }) => patternColour),
      }
    },
  }
}

const NO_PATTERN = [0, 0, 0, 0] as const
