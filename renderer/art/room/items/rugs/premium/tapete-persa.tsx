/*
 * Draws a still, patterned rug by stacking ever smaller copies of the shared rug outline, then a
 * centre medallion and side ornaments. Shadow and fringe go down first, so the cloth covers their
 * inner parts.
 */
import { BothSides, Dot, each, Oval, seriesPath, Shape } from '../../../../kit/index.ts'
import { Fringe } from '../../../blocks/fringe.tsx'
import { diamondPath } from '../../../blocks/outlines.ts'
import type { RoomArtProps } from '../../../drawer.ts'
import { RUG_OUTLINE, RugField, RugShadow } from './field.tsx'

/**
 * Ten diamonds a row, joined in one path: the far row steps by 7.6 from 88 to 156.4, the wider
 * near row by 10.2 from 74 to 165.8.
 */
const DIAMOND_ROWS = seriesPath(
  10,
  (at) => diamondPath(88 + 7.6 * at, 127.5, 1.6, 1.1) + diamondPath(74 + 10.2 * at, 144.7, 1.8, 1.1),
)

export function TapetePersaArt({ c: [wool, gold, dark] }: RoomArtProps) {
  // The wool field's outline is stroked after the diamonds, so the gold line runs across the far
  // row. BothSides mirrors about x 120, which puts the ornament at 148 at 92 as well.
  return (
    <g>
      <RugShadow o={0.15} />
      <Fringe stroke={gold} sw={0.9} />
      <Shape d={RUG_OUTLINE} fill={gold} />
      <RugField across={0.95} down={0.88} fill={dark} />
      <RugField across={0.87} down={0.72} fill={wool} />
      <Shape d={DIAMOND_ROWS} fill={gold} />
      <RugField across={0.87} down={0.72} stroke={gold} sw={0.7} o={0.9} />
      <Oval x={120} y={135} rx={26} ry={5.6} fill={dark} stroke={gold} sw={1} />
      <Shape d={diamondPath(120, 135, 21, 4.8)} fill={gold} />
      <Shape d={diamondPath(120, 135, 10, 2.8)} fill={wool} stroke={dark} sw={0.7} />
      <Dot x={120} y={135} r={1.2} fill={gold} />
      <BothSides x={120}>
        {each(
          [
            [148, 132],
            [154, 139],
          ],
          ([x, y]) => (
            <>
              <Shape d={diamondPath(x, y, 3, 2.2)} fill={gold} />
              <Dot x={x} y={y} r={0.9} fill={dark} />
            </>
          ),
        )}
        <Shape d="M156 130.5Q144 128 132 131M156 139.5Q144 142 132 139" stroke={gold} sw={0.7} o={0.75} />
      </BothSides>
    </g>
  )
}
