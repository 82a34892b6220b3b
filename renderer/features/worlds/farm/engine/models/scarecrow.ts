import { ConeGeometry } from 'three'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

export interface ScarecrowColors {
  wood: string
  shirt: string
  head: string
  hat: string
}

/** With its arms out and a wide hat; both the yard's and the golden one. */
export const scarecrow = ({ wood, shirt, head, hat }: ScarecrowColors): ShapeBuilder =>
  new ShapeBuilder()
    .cyl(0.07, 0.09, 2.3, 0, 1.15, 0, wood)
    .box(1.9, 0.1, 0.1, 0, 1.75, 0, wood)
    .box(0.85, 0.8, 0.38, 0, 1.55, 0, shirt)
    .box(0.5, 0.18, 0.3, -0.62, 1.75, 0, shirt)
    .box(0.5, 0.18, 0.3, 0.62, 1.75, 0, shirt)
    .ball(0.33, 0, 2.28, 0, head)
    .cyl(0.65, 0.65, 0.05, 0, 2.5, 0, hat, { seg: 14 })
    .add(new ConeGeometry(0.4, 0.5, 12).translate(0, 2.75, 0), hat)
    .cyl(0.41, 0.41, 0.08, 0, 2.58, 0, '#c0392b', { seg: 12 })
