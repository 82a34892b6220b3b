/*
 * Draws a cask with a parrot on its lid, and a cannon that fires in a loop. The cask is static
 * apart from the parrot's head. In the cannon, recoil, smoke, flash and wheel jolt take their
 * duration and key times from SHOT, which keeps them in step, while fuse and flag run on their own
 * clocks. Shapes are painted back to front around the slot anchor.
 */
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Moving,
  Oval,
  path,
  Scaling,
  seriesPath,
  Shape,
  Sliding,
  straightStarPath,
  times,
  Turning,
  TwinkleDot,
  url,
} from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Doubloons, JollyRoger } from '../../../blocks/pirate.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Both sides are quadratic curves with the control at x = ±23, so the widest point at mid-height
 * is ±19, not ±23.
 */
const CASK = 'M-15-42Q-23-22-15-2Q0 2.6 15-2Q23-22 15-42Z'
/**
 * The hoop ends lie on the cask's edge: at y = -32.6 that edge is about 18 from the centre. A new
 * CASK outline therefore needs new hoop ends. The path is drawn twice, as iron bands and as rivets
 * made of zero-length dashes 5.5 apart.
 */
const HOOPS =
  'M-16.2-38.6Q0-34 16.2-38.6M-18-32.6Q0-28 18-32.6M-18-11.4Q0-6.8 18-11.4M-16.2-5.4Q0-.8 16.2-5.4'

/**
 * The feet are at y = 0, so the caller only has to place the origin on a surface. Eye, beak and
 * hat sit inside the turning group and follow the head. The values v and k pair up: with d = 5 the
 * head rests until 2.5, tilts to -14 by 2.9, holds until 3.75, swings to 8 and returns to 0.
 */
function Parrot() {
  return (
    <>
      <Shape d="M1-5L10 9L7 9.6L-1-3Z" {...inked('#2563eb', 0.35)} />
      <Line d="M-2.4 0v-3M.6 0v-3" stroke="#f59e0b" sw={1} />
      <Shape d="M-5-14C-7-7-4-1 3-2C6-6 4-12 2-16Z" {...inked('#ef4444', 0.4)} />
      <Shape d="M-1-12Q6-13 6-1Q-3-3-1-12Z" {...inked('#2563eb', 0.35)} />
      <Shape d="M-1-12Q3.6-12.6 5.2-7Q2-5 -1-8Z" fill="#facc15" />
      <Turning about={[-1, -13]} v={[0, 0, -14, -14, 8, 0]} k={[0, 0.5, 0.58, 0.75, 0.85, 1]} d={5}>
        <Dot x={-2} y={-17} r={4.4} {...inked('#ef4444', 0.4)} />
        <Oval x={-3.6} y={-17} rx={2.1} ry={2.3} fill="#fff" />
        <Dot x={-3.4} y={-17.2} r={0.8} fill="#1c1917" />
        <Shape d="M-5.6-18.4Q-10.4-18-9-12.6Q-7.6-15-5.4-14.6Z" {...inked('#fde68a', 0.3)} />
        <Shape
          d="M-8-19.6Q-6-22-5-24Q-1.6-27 1.4-23.6Q2.4-21 5-19Q-1.4-21-8-19.6Z"
          {...inked('#1f2937', 0.35)}
        />
        <Dot x={-1.8} y={-22.6} r={0.9} fill="#fff" />
      </Turning>
    </>
  )
}

export function BarrilArt({ c: [oak, iron, lid], uid }: RoomArtProps) {
  // Staves use the index minus 2 to spread evenly around the middle: tops at x = -10.4, -5.2, 0,
  // 5.2 and 10.4, with wider controls so that they follow the bulge. The lid comes after staves
  // and hoops to cover their upper ends, and parrot and coins come after the lid.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Linear id={`${uid}-oak`} dir="right" stops={[oak, lighter(oak, 0.2), oak, darker(oak, 0.35)]} />
      <GroundShadow cx={1} cy={-0.5} rx={24} />
      <Shape d={CASK} {...inked(oak)} fill={url(`${uid}-oak`)} />
      <Line
        d={seriesPath(
          5,
          (stave) => path`M${5.2 * (stave - 2)} -41Q${8.2 * (stave - 2)} -22 ${5.2 * (stave - 2)} -.8`,
        )}
        stroke={darker(oak, 0.45)}
        sw={0.45}
      />
      <Shape d={HOOPS} stroke={iron} sw={2.7} />
      <Line d={HOOPS} stroke={lighter(iron, 0.5)} sw={0.9} strokeDasharray="0 5.5" strokeDashoffset={3} />
      <Oval y={-42} rx={15} ry={3.6} {...inked(oak)} />
      <Oval y={-41.8} rx={13} ry={2.5} fill={lid} />
      <Line d="M-11-42.6H11M-10-40.8H10" stroke={darker(lid, 0.3)} sw={0.35} />
      <At y={-20} scale={1.2}>
        <JollyRoger color={lid} hollow={oak} />
      </At>
      <At x={5} y={-41.6}>
        <Parrot />
      </At>
      <Doubloons
        at={[
          [-8, -42],
          [-7.6, -43.2],
          [-20, 0],
          [-15, 1.4],
          [-19.6, -1.2],
        ]}
      />
      {/* A bottle with a message */}
      <Shape d="M17 0V-9q0-2 2-3v-4h2.4v4q2 1 2 3V0Z" {...inked('#3f9b6b', 0.4)} />
      <Box x={19.2} y={-9} w={2} h={7.4} turn={10} fill="#fef3c7" />
      <Box x={19.2} y={-18} w={2} h={2.2} r={0.4} fill={lid} />
    </At>
  )
}

/**
 * Lies flat with the muzzle at the left, half-height 5.6, and widens to 8.6 at the breech. The
 * brass bands are sized to stick out slightly: at x = -20 the barrel's half-height is about 6.1
 * and the band's is 6.6.
 */
const BARREL = 'M-27-5.6L12-8.6C24-9 24 9 12 8.6L-27 5.6Z'
/** One shot: the fuse burns, then at this share of the loop it goes off. */
const SHOT = { d: 7, k: [0, 0.7, 0.72, 0.9, 1] }
/**
 * Puffs as x, y and radius, measured from the muzzle. Negative x points out of the barrel.
 */
const SMOKE = [
  [-2, 0, 4],
  [-3, -5, 3],
  [-1, 5, 3],
  [-6, -1, 2.6],
]

/**
 * The whole gun is drawn horizontally and then turned by 36 degrees, which lifts the muzzle to the
 * upper left. The recoil of 3.4 along x therefore runs along the barrel without any trigonometry.
 * Smoke sits in the turned frame but outside the sliding group, so it does not recoil with the
 * gun.
 */
export function CanhaoArt({ c: [iron, wood, brass], uid }: RoomArtProps) {
  // The gradient replaces the flat fill from inked because it comes later in the object. Its id
  // must match the Linear defined below.
  const metal = { ...inked(iron), fill: url(`${uid}-iron`) }
  // Lists animated with SHOT need five entries, one for each key time. With d = 7 the shot breaks
  // at 4.9 and peaks at 5.04. The flash fades in before that, but its parent has scale 0 until
  // then, so nothing shows early. Wheels are placed at y = -r to touch the ground whatever their
  // radius, and four full-width lines at 45-degree steps give eight spokes.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[iron, wood, brass]} />
      <Linear id={`${uid}-iron`} stops={[iron, lighter(iron, 0.4), iron, darker(iron, 0.5)]} />
      <GroundShadow cx={0} cy={-0.5} rx={28} />
      <Rod d="M25-12V-78" color={wood} sw={1.2} />
      <Dot x={25} y={-79.4} r={1.7} {...lit(uid, brass)} />
      <Moving type="skewY" about={[24, -68]} v={[-4, 5, -4]} d={2.6} ease>
        <Shape d="M24-77Q12-79-3-75L3-68L-3-61Q12-63 24-60Z" {...inked('#b91c1c')} />
        <At x={13} y={-69.6} scale={0.9}>
          <JollyRoger color="#fef3c7" hollow="#b91c1c" />
        </At>
      </Moving>
      <At x={3} y={-33} turn={36}>
        <Sliding v="0 0;0 0;3.4 0;0 0;0 0" {...SHOT}>
          <Dot x={22.6} r={2.8} {...lit(uid, brass)} />
          <Line d="M13-8q-1-4 1.6-5t1-4" stroke="#e7d3a8" sw={0.9} />
          <Halo id={`${uid}-fuse`} x={15.6} y={-17} r={6} color="#fb923c" o={0.9} />
          <Scaling about={[15.6, -17]} v={[1, 0.5, 1.2, 0.7, 1]} d={0.6}>
            <Shape d={straightStarPath(15.6, -17, 3.4, 0.2)} fill="#fb923c" turn={[45, 15.6, -17]} />
            <Shape d={straightStarPath(15.6, -17, 3, 0.25)} fill="#fef08a" />
          </Scaling>
          <Shape d={BARREL} {...metal} />
          {each(
            [
              [-20, 6.6],
              [-6, 7.8],
              [10, 9],
            ],
            ([x, half]) => (
              <Box x={x} y={-half} w={2.4} h={2 * half} r={1} {...lit(uid, brass)} />
            ),
          )}
          <Line d="M-16-1q2-4 4-1t4-1M-16 2q2-3 4 0t4-1" stroke={brass} sw={0.5} />
          <Box x={-29} y={-7.4} w={5} h={14.8} r={2} {...lit(uid, brass)} />
          <Oval x={-28.6} rx={2.6} ry={7.2} {...lit(uid, brass)} />
          <Oval x={-28.8} rx={1.7} ry={5.2} fill="#0c0a09" />
        </Sliding>
        <At x={-30}>
          <Scaling v={[0, 0, 0.9, 1.15, 1.2]} {...SHOT}>
            <Fade v={[0, 0, 1, 0.7, 0]} {...SHOT} />
            {each(SMOKE, ([x, y, r]) => (
              <Dot x={x} y={y} r={r} fill="#e7e5e4" />
            ))}
            <Shape d={fivePointStarPath(-2, 0, 5)} fill="#fbbf24">
              <Fade v={[0, 1, 1, 0, 0]} {...SHOT} />
            </Shape>
          </Scaling>
        </At>
      </At>
      {/* The carriage, whose wheels jolt at each shot */}
      <Shape d="M-13-8V-24Q-12-32-3-33Q5-33 6-26H13V-20H20V-14H26V-8Z" {...lit(uid, wood)} />
      <Line d="M-13-20H13M-13-14H20" stroke={darker(wood, 0.45)} sw={0.45} />
      <Line d="M10-23h0M17-17h0M23-11h0M-10-22h0" stroke={brass} sw={1.3} />
      <Dot x={-3} y={-27.6} r={3} {...lit(uid, brass)} />
      {each(
        [
          [-3, 11],
          [19.6, 6],
        ],
        ([x, r]) => (
          <At x={x} y={-r}>
            <Turning v={[0, 0, 16, 0, 0]} {...SHOT}>
              <Dot r={r - 1} fill={darker(wood, 0.6)} />
              {times(4, (spoke) => (
                <Line d={`M${1 - r} 0H${r - 1}`} turn={45 * spoke} stroke={lighter(wood, 0.2)} sw={r / 7} />
              ))}
              <Dot r={r - 1.6} stroke={lighter(wood, 0.1)} sw={2.2} />
              <Dot r={r - 0.3} stroke={iron} sw={1} />
              <Dot r={r / 4} {...lit(uid, brass)} />
            </Turning>
          </At>
        ),
      )}
      {each(
        [
          [-24.6, -3],
          [-17.6, -3],
          [-21.1, -9],
        ],
        ([x, y]) => (
          <At x={x} y={y}>
            <Dot r={3.6} {...lit(uid, iron)} />
            <Glint d="M-2-.6q.3-1.3 1.6-1.6" sw={0.7} o={0.6} />
          </At>
        ),
      )}
      <TwinkleDot x={-15} y={-53} />
    </At>
  )
}
