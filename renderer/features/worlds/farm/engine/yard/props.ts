import { ConeGeometry, CylinderGeometry } from 'three'
import { FARM_CHEST, FARM_MAILBOX, FARM_SCARECROW } from '#shared/world/farm/land/map.ts'
import { ShapeBuilder } from '../../../stage/shapes/shape-builder.ts'
import type { StageKit } from '../../../stage/stage-kit.ts'
import { chestModel } from '../models/chest.ts'
import { scarecrow } from '../models/scarecrow.ts'

/** With a patched shirt and hands of straw. */
function yardScarecrow(): ShapeBuilder {
  const figure = scarecrow({ wood: '#8a5634', shirt: '#e3473a', head: '#ecc98a', hat: '#d6a84a' })
    .box(0.86, 0.08, 0.39, 0, 1.45, 0, '#a5281f')
    .box(0.2, 0.2, 0.05, 0.2, 1.6, 0.2, '#3b82f6')
  for (const side of [-1, 1]) {
    const straw = new ConeGeometry(0.12, 0.3, 5).rotateZ((side * Math.PI) / 2)
    figure.add(straw.translate(0.98 * side, 1.75, 0), '#f2d04e')
  }
  return figure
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
  place(yardScarecrow(), FARM_SCARECROW.x, FARM_SCARECROW.y, 0.4, propMat)
  place(chestModel(1), FARM_CHEST.x, FARM_CHEST.y, -0.25, propMat)
  place(mailboxModel(), FARM_MAILBOX.x, FARM_MAILBOX.y, 0.3, propMat)
}
