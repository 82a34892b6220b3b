/*
 * Holds one drawing for each battle item and wraps the chosen one in an SVG. `BagItemArt` makes an
 * id prefix, looks the item up and calls its entry with that prefix, which the entry puts before
 * the ids it defines. The potions and the elixir share the flask and differ in colour, size and
 * what is drawn in or on it, while the herb needs no prefix because it defines no gradient.
 */
import { type ReactNode, useId } from 'react'
import type { BattleItemId } from '#shared/battle/items.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import {
  At,
  BothSides,
  Dot,
  each,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  url,
} from '../kit/index.ts'
import { BattleItemArt } from './flask.tsx'

/**
 * The iron shield uses this outline twice, for the plate and for the bright rim inside it.
 */
const SHIELD = 'M32 5L54 12V31Q54 48 32 59Q10 48 10 31V12Z'
const STEM = '#15803d'

/** A leaf from its foot at the origin to its tip, `length` to the right. */
const Leaf = ({
  x,
  y,
  turn,
  length,
  fill,
}: Record<'x' | 'y' | 'turn' | 'length', number> & { fill: string }) => (
  <At x={x} y={y} turn={turn} scale={length / 20}>
    <Shape d="M0 0C4 -9 14 -9 20 -1C14 7 5 7 0 0Z" fill={fill} stroke="#14532d" sw={1} />
    <Line d="M2 0L16 -1M7 -0.4L10 -4M9 -0.6L12 3" stroke="#14532d" sw={0.9} o={0.7} />
  </At>
)

/** Each in a box of 64 by 64. `g` goes before the gradients' ids. */
export const BAG_ITEM_ART: Record<BattleItemId, (g: string) => ReactNode> = {
  // The cross follows the flask instead of being its child, so that the glass outline and the
  // glint can't cover it.
  potion_s: (g) => (
    <>
      <BattleItemArt g={g} color="#ef4444" />
      <Line d="M27 44H37M32 39V49" stroke="#fff" sw={3.2} />
    </>
  ),
  // The bubbles are children and get clipped to the glass. The star above the cork and the gold
  // line at y 61.5 lie outside the glass, which ends at 59, so as children they would vanish.
  potion_l: (g) => (
    <>
      <BattleItemArt g={g} color="#dc2626" big>
        <Dot x={19} y={47} r={2.6} fill="#fff" o={0.55} />
        <Dot x={45} y={41} r={1.9} fill="#fff" o={0.55} />
      </BattleItemArt>
      <Line d="M25 45H39M32 38V52" stroke="#fff" sw={4} />
      <Line d="M20 61.5H44" stroke="#facc15" sw={2} />
      <Shape d={fivePointStarPath(32, 4.5, 4)} fill="#fde047" stroke="#a16207" sw={0.7} />
    </>
  ),
  elixir: (g) => (
    <>
      <BattleItemArt g={g} color="#3b82f6">
        <Dot x={22} y={48} r={2.2} fill="#fff" o={0.55} />
        <Dot x={42} y={42} r={1.7} fill="#fff" o={0.55} />
      </BattleItemArt>
      <Shape d="M34 35L25.5 45.5H31L29.5 53L38.5 42H33Z" fill="#fef9c3" stroke="#eab308" sw={1.2} />
    </>
  ),
  // A leaf is drawn 20 long, so a length of 25 scales it by 1.25. Turns are in degrees, with
  // negative ones going upwards: -104 leans the top leaf slightly left of upright. The blossom is
  // one petal, set off from the centre and repeated every 72 degrees.
  herb: () => (
    <>
      <GroundShadow cx={32} cy={59} rx={15} o={0.25} />
      <Line d="M32 58Q30 44 33 28" stroke={STEM} sw={3} />
      <Leaf x={32} y={47} turn={-152} length={22} fill="#16a34a" />
      <Leaf x={32} y={42} turn={-32} length={22} fill="#22c55e" />
      <Leaf x={33} y={30} turn={-104} length={25} fill="#4ade80" />
      <Shape d="M27.5 50.5Q32 52.5 36 50.5V55Q32 57 27.5 55Z" fill="#92400e" stroke="#5c2a0a" sw={0.8} />
      <Line d="M28 52.8Q32 54.6 35.6 52.8" stroke="#d6a066" sw={0.7} />
      <Line d="M33.5 33Q39 28 46 20" stroke={STEM} sw={1.6} />
      <At x={47} y={18}>
        {each([0, 72, 144, 216, 288], (turn) => (
          <At turn={turn}>
            <Oval y={-3.8} rx={2.4} ry={3.2} fill="#fde047" stroke="#ca8a04" sw={0.5} />
          </At>
        ))}
        <Dot r={2} fill="#f97316" />
      </At>
    </>
  ),
  // To shrink the rim around the point (32, 31), the outer `At` moves there and scales, and the
  // inner one moves the outline back by the same amount. Its top at y 5 thus lands at 31 - 26 *
  // 0.84 = 9.16. Without the inner shift the rim would slide down to the right.
  iron_shield: (g) => (
    <>
      <Linear
        id={`${g}-steel`}
        dir="diagonal"
        stops={[
          [0, '#f1f5f9'],
          [0.45, '#94a3b8'],
          [0.55, '#cbd5e1'],
          [1, '#475569'],
        ]}
      />
      <GroundShadow cx={32} cy={60} rx={14} o={0.25} />
      <Shape d={SHIELD} fill={url(`${g}-steel`)} stroke="#1e293b" sw={2} />
      <At x={32} y={31} scale={0.84}>
        <At x={-32} y={-31}>
          <Shape d={SHIELD} stroke="#f8fafc" sw={1.4} o={0.7} />
        </At>
      </At>
      <Line d="M32 12V52M16 28H48" stroke="#334155" sw={5} />
      <Line d="M32 12V52M16 28H48" stroke="#64748b" sw={2.6} />
      <Dot x={32} y={28} r={5.6} fill="#f59e0b" stroke="#78350f" sw={1.4} />
      <Oval x={30.3} y={26.2} rx={1.8} ry={1.2} turn={-35} fill="#fef3c7" />
      {each(
        [
          [19, 18],
          [45, 18],
          [24, 42],
        ],
        ([x, y]) => (
          <Dot x={x} y={y} r={1.7} fill="#1e293b" />
        ),
      )}
    </>
  ),
  // The puffs have no fill of their own and take the grey of the group around them. The eye at x
  // 34.5 is mirrored at the bomb's centre, x 30, which puts the other at 25.5.
  smoke: (g) => (
    <>
      <Radial id={`${g}-iron`} cx={0.35} cy={0.3} r={0.8} stops={['#64748b', '#1f2937', '#0b1120']} />
      <GroundShadow cx={30} cy={59} rx={15} o={0.25} />
      <At fill="#94a3b8" o={0.75}>
        {each(
          [
            [13, 17, 6],
            [21, 11, 7],
            [30, 15, 5.5],
            [20, 19, 5],
          ],
          ([x, y, r]) => (
            <Dot x={x} y={y} r={r} />
          ),
        )}
      </At>
      <Line d="M37 27Q41 14 51 15" stroke="#d6a066" sw={2.2} />
      <Shape d="M51 7L53 12L58.5 10.5L55 15L59 19L53.5 18.5L51 23.5L49.5 18L44.5 17L49 14Z" fill="#f97316" />
      <Dot x={52} y={15} r={2.6} fill="#fde047" />
      <Dot x={30} y={43} r={15} fill={url(`${g}-iron`)} stroke="#020617" sw={1.2} />
      <Shape d="M31 27.5L41 31.5L38.5 36.5L29 32.5Z" fill="#94a3b8" stroke="#334155" sw={1} />
      <Oval x={22.5} y={36} rx={4} ry={2.4} turn={-40} fill="#fff" o={0.45} />
      <BothSides x={30}>
        <Dot x={34.5} y={44} r={1.7} fill="#e2e8f0" />
      </BothSides>
      <Line d="M26 48.5Q30 52 34 48.5" stroke="#e2e8f0" sw={1.6} />
    </>
  ),
}

/** Nothing for an item that this version doesn't know. */
export function BagItemArt({ id, size = 56 }: { id: string; size?: number }) {
  // Has to come before the early return: React needs the same hooks on every render, even when
  // `id` changes to an unknown one.
  const uid = useId()
  // A plain lookup would also find inherited names: `constructor` would yield a function, and the
  // call below would run it as a drawing. Once this check has passed, the cast below holds.
  if (!Object.hasOwn(BAG_ITEM_ART, id)) return null
  return (
    <ArtSvg viewBox="0 0 64 64" width={size} height={size}>
      {BAG_ITEM_ART[id as BattleItemId](uid)}
    </ArtSvg>
  )
}
