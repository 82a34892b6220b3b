import { halfCylinder, ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'

/** The chest by the house, and those that one builds, which are larger. */
export function chestModel(scale: number): ShapeBuilder {
  const gold = '#f2c14e'
  const chest = new ShapeBuilder()
    .box(1.15, 0.62, 0.74, 0, 0.31, 0, '#9a5a2e')
    .add(halfCylinder(0.37, 1.15).translate(0, 0.62, 0), '#b06a33', 0.05)
    .box(0.22, 0.26, 0.06, 0, 0.56, 0.39, gold)
  for (const x of [-0.36, 0.36])
    chest.box(0.12, 0.64, 0.78, x, 0.31, 0, gold).add(halfCylinder(0.39, 0.12).translate(x, 0.62, 0), gold)
  for (const part of chest.parts) part.scale(scale, scale, scale)
  return chest
}
