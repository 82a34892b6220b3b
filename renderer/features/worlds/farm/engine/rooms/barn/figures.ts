import { SphereGeometry } from 'three'
import { ShapeBuilder } from '../../../../stage/shapes/shape-builder.ts'

export function beehive(): ShapeBuilder {
  const hive = new ShapeBuilder().box(0.9, 0.12, 0.9, 0, 0.3, 0, '#7a4f2c')
  for (const x of [-0.35, 0.35]) for (const z of [-0.35, 0.35]) hive.box(0.1, 0.3, 0.1, x, 0.15, z, '#5e3b20')
  return hive
    .box(0.72, 0.36, 0.72, 0, 0.56, 0, '#f4e7c4')
    .box(0.72, 0.36, 0.72, 0, 0.94, 0, '#f2d78a')
    .box(0.86, 0.1, 0.86, 0, 1.17, 0, '#b0562f')
    .box(0.3, 0.06, 0.02, 0, 0.45, 0.37, '#2b1a10')
}

const COATS = ['#f7f3ea', '#c9a27a', '#8a5a3c', '#3a3a3a']

/** Stands for an animal that couldn't be made. */
export function blockAnimal(seed: number): ShapeBuilder {
  const coat = COATS[seed % COATS.length]
  const body = new SphereGeometry(0.3, 10, 8).scale(1.3, 0.9, 0.9).translate(0, 0.42, 0)
  const animal = new ShapeBuilder().add(body, coat, 0.15).ball(0.17, 0.42, 0.62, 0, coat)
  for (const x of [-0.22, 0.22])
    for (const z of [-0.14, 0.14]) animal.cyl(0.05, 0.05, 0.3, x, 0.15, z, '#5a3a24', { seg: 5 })
  return animal
}
