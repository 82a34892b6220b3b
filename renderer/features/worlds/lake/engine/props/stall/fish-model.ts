/*
 * Adds a fish to a builder, made of a few solids in two colours and an eye. The parts are modelled
 * around the fish's middle at size 1, then scaled, tilted, turned and moved together; another
 * order would tilt it about the wrong axis or swing it away from its place.
 */
import { ConeGeometry, SphereGeometry } from 'three'
import type { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'

/** A fish for sale. */
export interface StallFish {
  size: number
  color: string
  belly: string
  at: readonly [x: number, y: number, z: number]
  /** About the vertical. */
  ry?: number
  /** Before that: head up above 0. */
  rz?: number
}

/** Its head looks along x. */
export function addFish(stall: ShapeBuilder, { size, color, belly, at, ry = 0, rz = 0 }: StallFish): void {
  // The cone's tip points forward into the body, and its wide end makes the fin.
  const tail = new ConeGeometry(0.13, 0.26, 4).rotateZ(-Math.PI / 2).scale(1, 1, 0.45)
  const parts = [
    [new SphereGeometry(1, 10, 7).scale(0.5, 0.17, 0.12), color],
    [tail.translate(-0.56, 0, 0), color],
    [new ConeGeometry(0.07, 0.16, 3).translate(0.02, 0.2, 0), color],
    [new SphereGeometry(0.035, 6, 4).translate(0.32, 0.05, 0.09), '#111111'],
    [new SphereGeometry(1, 10, 7).scale(0.47, 0.125, 0.122).translate(0, -0.06, 0), belly],
  ] as const
  for (const [part, paint] of parts)
    stall.add(
      part
        .scale(size, size, size)
        .rotateZ(rz)
        .rotateY(ry)
        .translate(...at),
      paint,
      0,
    )
}
