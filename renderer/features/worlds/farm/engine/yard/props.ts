import { ConeGeometry, CylinderGeometry } from 'three'
import { FARM_CHEST, FARM_MAILBOX, FARM_SCARECROW } from '#shared/world/farm/land/map.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { chestModel } from '../models/chest.ts'

const SHIRT = '#e3473a'
const STRAW_HAT = '#d6a84a'

function scarecrowModel(): ShapeBuilder {
  const scarecrow = new ShapeBuilder()
    .cyl(0.07, 0.09, 2.3, 0, 1.15, 0, '#8a5634')
    .box(1.9, 0.1, 0.1, 0, 1.75, 0, '#8a5634')
    .box(0.85, 0.8, 0.38, 0, 1.55, 0, SHIRT)
    .box(0.86, 0.08, 0.39, 0, 1.45, 0, '#a5281f')
    .box(0.2, 0.2, 0.05, 0.2, 1.6, 0.2, '#3b82f6')
    .ball(0.33, 0, 2.28, 0, '#ecc98a')
    .cyl(0.65, 0.65, 0.05, 0, 2.5, 0, STRAW_HAT, { seg: 14 })
    .add(new ConeGeometry(0.4, 0.5, 12).translate(0, 2.75, 0), STRAW_HAT)
    .cyl(0.41, 0.41, 0.08, 0, 2.58, 0, '#c0392b', { seg: 12 })
  for (const side of [-1, 1]) {
    const straw = new ConeGeometry(0.12, 0.3, 5).rotateZ((side * Math.PI) / 2)
    scarecrow
      .box(0.5, 0.18, 0.3, 0.62 * side, 1.75, 0, SHIRT)
      .add(straw.translate(0.98 * side, 1.75, 0), '#f2d04e')
  }
  return scarecrow
}

/** A flat box under a rounded lid, which lies along z. */
function mailboxModel(): ShapeBuilder {
  const lid = new CylinderGeometry(0.23, 0.23, 0.72, 14, 1, false, 0, Math.PI)
  return new ShapeBuilder()
    .box(0.13, 1.1, 0.13, 0, 0.55, 0, '#8a5634')
    .box(0.46, 0.34, 0.72, 0, 1.25, 0, '#3a7bd5')
    .add(
      lid
        .rotateZ(Math.PI / 2)
        .rotateY(Math.PI / 2)
        .translate(0, 1.42, 0),
      '#3a7bd5',
    )
    .box(0.04, 0.34, 0.14, 0.26, 1.5, 0.15, '#e53935')
}

export function addYardProps({ place, propMat }: StageKit): void {
  place(scarecrowModel(), FARM_SCARECROW.x, FARM_SCARECROW.y, 0.4, propMat)
  place(chestModel(1), FARM_CHEST.x, FARM_CHEST.y, -0.25, propMat)
  place(mailboxModel(), FARM_MAILBOX.x, FARM_MAILBOX.y, 0.3, propMat)
}
