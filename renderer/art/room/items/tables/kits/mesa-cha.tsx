/*
 * Draws a low tea table set with a teapot, two steaming cups and a vase of blossom. The table is
 * built first, then the mat, then the things standing on it, as later shapes cover earlier ones.
 * Its three palette colours are listed in `Lighting` because each is also used with `lit` under
 * the same `uid`.
 */
import {
  At,
  BothSides,
  Dot,
  each,
  GroundShadow,
  Line,
  Oval,
  path,
  seriesPath,
  Shape,
} from '../../../../kit/index.ts'
import { darker, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { SteamWisp } from '../../../blocks/fire.tsx'
import { Flower } from '../../../blocks/garden.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Positions are relative to the table slot's anchor, so the whole set moves with it.
 */
export function MesaChaArt({ c: [wood, glaze, china], uid }: RoomArtProps) {
  // The mat's 13 lines are 2.5 apart at the back and 2.95 in front, so they fan out with its
  // slanted sides: the first runs from -13 to -15.6, the last from 17 to 19.8. Spout and handle
  // precede the pot, and the twig precedes the vase, so that their joins are hidden. A cup's y is
  // its base, because its outline ends at 0.
  return (
    <At {...SLOT_ANCHOR.mesa}>
      <Lighting uid={uid} colors={[wood, glaze, china]} />
      <GroundShadow cx={0} cy={0.6} rx={32} />
      <BothSides>
        <Shape d="M16-9h3.4v7H16Z" fill={darker(wood, 0.3)} />
        <Shape d="M0-9H28Q31-3 27 1.4H21Q25-2 22-5Q17-4 15-6.4H0Z" {...lit(uid, wood)} />
      </BothSides>
      <Shape d="M-27-17H27L33-11H-33Z" {...inked(lighter(wood, 0.2))} />
      <Shape
        d="M-35-12.4Q-33-11-30-11H30Q33-11 35-12.4Q35-8.2 31-8.2H-31Q-35-8.2-35-12.4Z"
        {...lit(uid, wood)}
      />
      <Shape d="M-15-16.4H19L22-11.8H-18Z" {...inked('#d6bf85', 0.3)} />
      <Shape
        d={seriesPath(13, (slat) => path`M${-13 + 2.5 * slat} -16.2L${-15.6 + 2.95 * slat} -12`)}
        stroke="#a38a4e"
        sw={0.3}
      />
      {/* The teapot, and a cup for each of two */}
      <Rod d="M-9.6-25C-12-38 4-38 1.6-25" color="#c9a36b" sw={0.9} />
      <Shape d="M3-21Q6-21 7-25.6L10-26Q8.6-17 3-16.4Z" {...lit(uid, glaze)} />
      <Shape d="M-8-26C-16-23-13-14-8-14H0C5-14 8-23 0-26Z" {...lit(uid, glaze)} />
      <Shape d="M-8.6-25.8Q-4-29.6.6-25.8Z" {...lit(uid, glaze)} />
      <Dot x={-4} y={-28.4} r={1.1} {...inked(china, 0.3)} />
      <Line d="M-10-17q5 0 10-5" stroke={darker(glaze, 0.5)} sw={0.45} />
      <Flower x={-5.6} y={-19.6} r={2.3} color={china} heart="#f472b6" />
      <Flower x={-1} y={-21.6} r={1.5} color={china} heart="#f472b6" />
      {each(
        [
          [13, -13],
          [23, -13.4],
        ],
        ([x, y], cup) => (
          <At x={x} y={y}>
            <Shape d="M-3.6-5Q-3.6-.6-1.6 0H1.6Q3.6-.6 3.6-5Z" {...lit(uid, china)} />
            <Oval y={-5} rx={3.6} ry={1} fill="#a3c45a" stroke={china} sw={0.5} />
            <Line d="M-2.8-2.2H2.8" stroke={glaze} sw={0.6} />
            <SteamWisp x={0} y={-7} begin={-0.6 * cup} />
          </At>
        ),
      )}
      <Line d="M-23-21Q-23-28-29-33M-24-26l3.4-5" stroke="#5c4033" sw={0.7} />
      {each(
        [
          [-28.6, -32.6],
          [-20.6, -31],
          [-26, -28],
        ],
        ([x, y]) => (
          <Flower x={x} y={y} r={2} color="#f9a8d4" heart="#fff" />
        ),
      )}
      <Shape d="M-24-22h2v2.4C-18-17-20-13-21.6-13h-2.8C-26-13-28-17-24-19.6Z" {...lit(uid, china)} />
    </At>
  )
}
