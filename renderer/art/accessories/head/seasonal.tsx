/*
 * Draws eight festive head pieces, from a party crown to antlers. They share one pattern: fixed
 * coordinates inside HeadScale, flat colours with no gradients or ids, and details painted over
 * the larger shapes. Tilted hats sit in one turned group, so their parts lean together, and paired
 * pieces are drawn once on the right and doubled by BothSides.
 */
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  Line,
  Oval,
  Shape,
  Turning,
} from '../../kit/index.ts'
import type { AccessoryGeometry } from '../geometry.ts'
import { Blossom, HeadScale } from '../kit/head.tsx'

/**
 * The four pale balls repeat the coordinates of the zigzag's tips, such as -5, -39. Moving a point
 * of the crown means moving its ball as well.
 */
export function BirthdayCrown(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <At turn={[-8, 0, -26]}>
        <Shape
          d="M-14 -24V-35L-9.5 -30L-5 -39L0 -31L5 -39L9.5 -30L14 -35V-24Z"
          fill="#facc15"
          stroke="#ca8a04"
          sw={0.9}
        />
        <Shape d="M-14 -27.4H14" stroke="#ca8a04" sw={0.7} />
        <Line d="M-7.4 -31l2.2 -4.4" stroke="#fff" sw={0.9} o={0.6} />
        {each(
          [
            [-9, '#f472b6'],
            [0, '#38bdf8'],
            [9, '#a3e635'],
          ],
          ([x, fill]) => (
            <Dot x={x} y={-26} r={1.8} fill={fill} stroke="#fff" sw={0.4} />
          ),
        )}
        {each(
          [
            [-14, -35],
            [-5, -39],
            [5, -39],
            [14, -35],
          ],
          ([x, y]) => (
            <Dot x={x} y={y} r={1.2} fill="#fde68a" />
          ),
        )}
      </At>
    </HeadScale>
  )
}

/**
 * The red ribbon's lower edge repeats the curve that closes the crown, so the two end flush where
 * they meet the brim. Change both paths together.
 */
export function StrawHat(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <At turn={[-6, 0, -24]}>
        <Oval y={-23} rx={31} ry={7.6} fill="#e9c46a" stroke="#b8893b" sw={0.8} />
        <Oval y={-23} rx={25} ry={5} stroke="#d4a24c" sw={0.6} strokeDasharray="1.6 1.4" />
        <Shape
          d="M-15 -24C-15 -34 -9 -39 0 -39S15 -34 15 -24Q0 -20 -15 -24Z"
          fill="#e9c46a"
          stroke="#b8893b"
          sw={0.8}
        />
        <Shape d="M-14.8 -27.4Q0 -23.4 14.8 -27.4L15 -24Q0 -20 -15 -24Z" fill="#dc2626" />
        <Line
          d="M-12.6 -30.6Q0 -28 12.6 -30.6M-10 -34Q0 -32 10 -34M-6 -37Q0 -35.8 6 -37"
          stroke="#b8893b"
          sw={0.45}
          o={0.5}
        />
        <Line d="M-11 -31Q-9.6 -35.6 -4.6 -36.8" stroke="#fff" sw={1.3} o={0.4} />
        <Blossom x={12} y={-28} r={3.6} fill="#fde68a" center="#f97316" />
      </At>
    </HeadScale>
  )
}

/**
 * Sits on one side without a mirror. The pendant swings 6 degrees each way about 24, -16, the top
 * of its longer strand. The beads are in the same turning group and so stay on the strand ends.
 */
export function Kanzashi(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <Line d="M10 -14L26 -32" stroke="#7c2d12" sw={1.6} />
      <Blossom x={19} y={-24} r={5.6} fill="#f472b6" center="#fde68a" />
      <Blossom x={26} y={-19} r={4} fill="#fda4af" center="#fde68a" />
      <Blossom x={13} y={-29} r={3.6} fill="#fbcfe8" center="#f59e0b" />
      <Turning v={[-6, 6, -6]} d={2.6} about={[24, -16]}>
        <Line d="M24 -16V-6M26.2 -15V-7.4" stroke="#facc15" sw={0.5} />
        <Dot x={24} y={-6} r={1.4} fill="#dc2626" />
        <Dot x={26.2} y={-7.4} r={1.1} fill="#facc15" />
      </Turning>
    </HeadScale>
  )
}

/**
 * The stalks pivot at 10, -26, which lies on the headband's arc, so the foot stays put while the
 * ball sways. Sway times of 1.6 and 2 keep the pair out of step. The highlight uses side to undo
 * the mirroring: x is 11.7 on the right and 14.3 on the left, which flips to -14.3, so it falls on
 * the left of both balls.
 */
export function AlienAntennae(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <Line d="M-26 -8A27 27 0 0 1 26 -8" stroke="#16a34a" sw={3} />
      <BothSides>
        {(side) => (
          <Turning v={[-8, 8, -8]} d={side < 0 ? 1.6 : 2} about={[10, -26]}>
            <Line d="M10 -26q4.5 -4.5 1.5 -9t1.5 -9" stroke="#16a34a" sw={1.4} />
            <Dot x={13} y={-45} r={4} fill="#a3e635" stroke="#16a34a" sw={0.7} />
            <Dot x={13 - 1.3 * side} y={-46.3} r={1.1} fill="#fff" o={0.85} />
            <Dot x={13} y={-45} r={6} fill="#a3e635" o={0.1}>
              <Fade v={[0.1, 0.4, 0.1]} d={1.8} />
            </Dot>
          </Turning>
        )}
      </BothSides>
    </HeadScale>
  )
}

/**
 * The lighter line retraces the cone's left edge up to the bent tip, using the same curve numbers
 * from -2, -46 onwards. Reshaping the cone without it would leave the line floating.
 */
export function WitchHat(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <At turn={[-6, 0, -24]}>
        <Oval y={-22} rx={27} ry={6.6} fill="#3b0764" />
        <Shape
          d="M-15 -23Q-9 -36 -2 -46C2 -52 11 -52 17 -46Q10 -47.5 6.5 -43Q10 -33 15 -23Q0 -19 -15 -23Z"
          fill="#4c1d95"
        />
        <Line d="M-14 -24Q-8.6 -36 -2 -46C2 -52 11 -52 17 -46" stroke="#6d28d9" sw={0.9} />
        <Shape d="M-11.4 -30.6Q0 -28.6 11.5 -30.6L13.6 -26Q0 -23.6 -13.6 -26Z" fill="#f97316" />
        <Box x={-3.6} y={-30.6} w={7.2} h={5.6} r={0.6} stroke="#facc15" sw={1.2} />
        <Shape d={fivePointStarPath(-4.6, -37.4, 2.3)} fill="#fde68a" />
        <Dot x={14} y={-46.6} r={1.4} fill="#fde68a" />
      </At>
    </HeadScale>
  )
}

/**
 * The side lobes are painted before the middle one, which overlaps them to give the ribbed look.
 * Eyes and mouth are a single path, so one fade flickers the whole face, and its dip to 0.8
 * between two peaks makes the flicker uneven like a candle.
 */
export function PumpkinHat(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <At turn={[10, 0, -30]}>
        {each([-8, 8], (x) => (
          <Oval x={x} y={-33} rx={8} ry={8.4} fill="#ea580c" />
        ))}
        <Oval y={-33} rx={9.6} ry={9.4} fill="#f97316" />
        <BothSides>
          <Line d="M3 -41.6Q9.4 -33 3 -24.4M8 -40.6Q15.4 -33 8 -25.4" stroke="#9a3412" sw={0.6} o={0.6} />
        </BothSides>
        <Oval x={-11.4} y={-36} rx={1.4} ry={3} turn={22} fill="#fff" o={0.3} />
        <Shape
          d="M-6 -35l2 -3.6l2 3.6zM2 -35l2 -3.6l2 3.6zM-6.6 -32l2.2 1.6l2.2 -1.2l2.2 1.6l2.2 -1.6l2.2 1.2l2.2 -1.6l-1.8 4.2l-2.4 -0.8l-2.4 1.8l-2.4 -1.8l-2.4 0.8z"
          fill="#fde047"
        >
          <Fade v={[0.75, 1, 0.8, 1, 0.75]} d={1.3} />
        </Shape>
        <Line d="M0 -42Q-0.4 -46.6 3 -48" stroke="#4d7c0f" sw={2.2} />
        <Shape d="M-0.6 -43Q-4 -48.6 -9 -45.4Q-5 -41 -0.6 -43Z" fill="#65a30d" />
        <Line d="M1.4 -43q4 -2.6 6 -0.6q1 2 -1 1.8q-1 -3.4 4.4 -3.6" stroke="#65a30d" sw={0.7} />
      </At>
    </HeadScale>
  )
}

/**
 * The horn is drawn upright with its foot at 0, 0 and then turned 18 degrees about that foot,
 * which leans it outwards. The dark oval comes last to shade the join.
 */
export function LittleHorns(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <BothSides>
        <At x={13} y={-23} turn={18}>
          <Shape d="M-4 0Q-1 -7 0 -15Q7 -8 4 0Z" fill="#dc2626" stroke="#7f1d1d" sw={0.7} />
          <Line d="M-2.4 -2Q0 -7 0.6 -12" stroke="#fca5a5" sw={1} o={0.8} />
          <Oval rx={4.6} ry={1.4} fill="#7f1d1d" o={0.4} />
        </At>
      </BothSides>
    </HeadScale>
  )
}

/**
 * The branches start on the main beam's curve, for example at 16, -36 and 13, -30, so they stay
 * attached just as long as that curve is unchanged. The group supplies the stroke colour, and the
 * lines set their own widths.
 */
export function ReindeerAntlers(geo: AccessoryGeometry) {
  return (
    <HeadScale {...geo}>
      <BothSides>
        <g stroke="#92400e">
          <Line d="M11 -24Q14 -34 21 -44" sw={2.6} />
          <Line d="M16 -36Q23 -37 25 -44M13 -30Q10 -36 11 -42" sw={2} />
          <Line d="M19 -41Q17.6 -44 18 -48" sw={1.6} />
        </g>
        <Shape
          d="M9 -25l1.6 -2.2l1.6 0.6l1.8 -1l0.8 1.6l2.6 0.8l-2 1.6l-0.4 1.8l-2 -0.8l-1.8 0.6z"
          fill="#16a34a"
        />
        <Dot x={9} y={-25} r={1.3} fill="#dc2626" />
      </BothSides>
    </HeadScale>
  )
}
