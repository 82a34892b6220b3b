/*
 * Draws three stacked hay rolls seen end on, with loose straw, a pitchfork and a chick on top.
 * Each roll gets its gradient, spiral, scattered straws and edge tufts from a position, a radius
 * and a seed, and the scatter comes from hashing indices with that seed. The scene component
 * paints the lower two rolls, their twine and then the upper roll, so the upper one overlaps both.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  At,
  Dot,
  GroundShadow,
  Line,
  path,
  polar,
  polylinePath,
  Radial,
  seriesPath,
  Shape,
  sinHash,
  times,
  url,
} from '../../../../kit/index.ts'
import { FarmChick } from '../../../blocks/farm.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const DEGREES = 180 / Math.PI

/** A stroke from a point of the roll, given by distance and angle; angles are in radians. */
function strawPath(distance: number, angle: number, length: number, direction: number): string {
  // The start point is spread in as the origin of the second polar call, so length and direction
  // are measured from there and not from the centre of the roll.
  const start = polar(distance, angle * DEGREES)
  return polylinePath([start, polar(length, direction * DEGREES, ...start)])
}

interface RollProps {
  x: number
  y: number
  r: number
  uid: string
  /** Varies the straw, and tells the rolls' gradients apart. */
  seed: number
  c: VariantColors
}

function HayRollEnd({ x, y, r, uid, seed, c: [hay, shade, line] }: RollProps) {
  // SVG ids are looked up across the whole document, so the uid keeps two copies of this item from
  // sharing a gradient.
  const id = `${uid}-hay${seed}`
  // Thirty points wind outward from 0.08 of the radius to about 0.89 of it. A step of 0.72 radians
  // gives roughly 3.3 turns, and the seed rotates the whole spiral.
  const spiral = Array.from({ length: 30 }, (_, step) =>
    polar(r * (0.08 + (0.84 * step) / 30), (0.72 * step + seed) * DEGREES),
  )
  const tufts = seriesPath(16, (tuft) => {
    // Sixteen tufts sit 22.5 degrees apart on the rim, each leaning half a radian away from
    // straight outward.
    const angle = (2 * Math.PI * tuft) / 16 + seed
    return strawPath(r, angle, 1 + 2.2 * sinHash(5 * tuft + seed), angle + 0.5)
  })
  return (
    <At x={x} y={y}>
      <Radial
        id={id}
        cx={0.4}
        cy={0.35}
        r={0.75}
        stops={[
          [0, '#f7dc85'],
          [0.55, hay],
          [1, shade],
        ]}
      />
      <Dot r={r} fill={url(id)} stroke={line} sw={0.7} />
      <Shape d={polylinePath(spiral)} stroke={line} sw={0.55} o={0.65} />
      {times(26, (straw) => {
        const angle = 2 * Math.PI * sinHash(7 * seed + straw)
        // Keeps straws between the core and the rim: a hash of 0.5 gives 0.56 of the radius, or
        // 8.4 on a roll of radius 15.
        const distance = r * (0.2 + 0.72 * sinHash(seed + 3 * straw))
        const length = 1.6 + 2.4 * sinHash(straw + seed)
        // A quarter turn from the radius makes the straw follow the winding, and the hash term
        // tilts it slightly off that line.
        const direction = angle + Math.PI / 2 + 0.7 * (sinHash(straw) - 0.5)
        return (
          <Shape
            d={strawPath(distance, angle, length, direction)}
            stroke={straw % 3 ? '#fbe9a9' : line}
            sw={0.4}
            o={0.8}
          />
        )
      })}
      <Line d={tufts} stroke={shade} sw={0.5} />
    </At>
  )
}

const Twine = ({ d }: { d: string }) => <Shape d={d} stroke="#a16207" sw={0.7} o={0.8} />

export function RolosFenoArt({ c, uid }: RoomArtProps) {
  // The twine coordinates are written out by hand to match the rolls: the roll at (212, 105) with
  // radius 14 has twine from y 91 to 119. Moving or resizing a roll therefore means editing its
  // twine, and for the upper roll the chick as well.
  return (
    <g>
      <GroundShadow cx={211} cy={146} rx={30} ry={3.4} />
      {times(14, (n) => (
        <Line
          d={path`M${184 + 54 * sinHash(n)} ${143 + 4 * sinHash(n + 20)}l${5 * sinHash(n + 3) - 2.5} ${2 * sinHash(n + 4) - 1}`}
          stroke={n % 2 ? c[0] : c[1]}
          sw={0.6}
        />
      ))}
      <HayRollEnd x={197} y={130} r={15} seed={1} uid={uid} c={c} />
      <HayRollEnd x={226} y={131} r={14} seed={2} uid={uid} c={c} />
      <Twine d="M197 115.2Q192 130 197 144.8M226 117Q231 131 226 145" />
      <HayRollEnd x={212} y={105} r={14} seed={3} uid={uid} c={c} />
      <Twine d="M212 91Q217 105 212 119" />
      <At turn={[-14, 236, 146]}>
        <Line d="M235 146V76" stroke="#7c4a24" sw={1.8} />
        <Shape d="M229 76H241" stroke="#52525b" sw={1.4} />
        <Line d="M229 76V63M233 76V62M237 76V62M241 76V63" stroke="#71717a" />
      </At>
      <FarmChick x={212} y={91.5} s={1.1} />
      <Shape d="M189 146Q188.4 141 190 136M192 146Q192.4 142 195 139" stroke="#4d7c0f" sw={0.6} />
      <Dot x={190} y={135} r={1.2} fill="#c084fc" />
      <Dot x={195} y={138} r={1} fill="#fde047" />
    </g>
  )
}
