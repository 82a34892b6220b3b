/*
 * Draws two spooky corner pieces: a glowing carved pumpkin with a smaller one on its head, and a
 * broken foam gravestone with a price tag. Both components place themselves at the same corner
 * anchor and set up Lighting with their uid before their parts use lit. Pumpkin holds only the
 * ribbed body, so the large and the small one share it while each adds its own face. Elements are
 * painted from back to front, and swaying parts turn about the point where they are attached.
 */
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  particleHash,
  path,
  seriesPath,
  Shape,
  SIDES,
} from '../../../../kit/index.ts'
import { darker, Glint, Halo, inked, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Leaf } from '../../../blocks/garden.tsx'
import { Lettering } from '../../../blocks/lettering.tsx'
import { SwayGroup } from '../../../blocks/sway-group.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Begins with its own move command and is closed, which lets it be appended to the eyes and nose
 * below as one more subpath.
 */
const GRIN =
  'M-14-17L-9-14.4L-7-17L-4-13.6H3L3.4-11H6.6L7-14L14-17Q11-5.6 1-5.4V-8H-2.6V-5.6Q-11.6-6.6-14-17Z'
/**
 * One path for the whole face, so the dark edge and the flickering light on top of it keep exactly
 * the same outline.
 */
const CARVING = `M-13-22L-8.6-30L-4-22ZM4-22L8.6-30L13-22ZM-2.2-17.4L0-21.4L2.2-17.4Z${GRIN}`

/**
 * The uid and skin must be among those given to Lighting by the caller, since the body defines no
 * shading of its own.
 */
function Pumpkin({ uid, skin }: { uid: string; skin: string }) {
  // Ribs go from the outside in, so each inner one overlaps its neighbours and the middle one lies
  // on top. The body reaches 13 + 11 = 24 units to either side and from y 0 up to -36.
  return (
    <>
      {each(
        [
          [13, 11, 15.6],
          [7, 11, 17.4],
        ],
        ([x, rx, ry]) =>
          each(SIDES, (side) => <Oval x={x * side} y={-18} rx={rx} ry={ry} {...lit(uid, skin)} />),
      )}
      <Oval y={-18} rx={8} ry={18} {...lit(uid, skin)} />
      <Glint d="M-20.6-23q1-5 5-7.6" sw={1.2} o={0.35} />
    </>
  )
}

export function AboboraArt({ c: [skin, light, stalk], uid }: RoomArtProps) {
  // The face is painted twice: the lower copy is opaque and dark, so when the upper one fades to
  // 0.7 the hollow dims instead of showing the skin. The rider's base is at (2, -34), just below
  // the big pumpkin's top at -36, and its sway pivot is that same point, so it rocks without
  // sliding off. At scale 0.52 its half width is about 12.5.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[skin, stalk]} />
      <GroundShadow cx={0} cy={-0.5} rx={26} />
      <Halo id={`${uid}-halo`} y={-22} r={31} color={light} o={0.4} pulse={2.4} />
      <Pumpkin uid={uid} skin={skin} />
      <Shape d={CARVING} fill={darker(light, 0.35)} stroke={darker(skin, 0.65)} sw={1.1} />
      <Shape d={CARVING} fill={light}>
        <Fade v={[1, 0.7, 1, 0.85, 1]} d={1.5} />
      </Shape>
      {/* A little one rides on its head */}
      <SwayGroup x={2} y={-34} deg={4} dur={3.6}>
        <At x={2} y={-34} turn={8} scale={0.52}>
          <Shape d="M-4-33Q-3-44 5-48L9-43Q3-41 4-33Z" {...lit(uid, stalk)} />
          <Pumpkin uid={uid} skin={skin} />
          <g fill={light} stroke={darker(skin, 0.65)} strokeWidth={1.2}>
            <Dot x={-9} y={-21} r={4} />
            <Dot x={9} y={-21} r={4} />
            <Shape d="M-6-13H6Q5-6 0-6T-6-13Z" />
          </g>
          <Leaf x={-2} y={-36} length={17} turn={-160} girth={0.6} color={stalk} />
          <Line d="M3-37c8-4 17-2 15-8s-9 0-3 3s9-1 10-3" stroke={stalk} sw={1.4} />
        </At>
      </SwayGroup>
      <Leaf x={-17} y={-1} length={11} turn={-168} girth={0.55} color={stalk} />
      <Line d="M17-1c5 1 10-1 9-4s-4 0-1.4 1" stroke={stalk} sw={0.8} />
    </At>
  )
}

/** A cheap prop, and meant to look it: snapped, taped together and lettered by hand. */
export function LapideArt({ c: [foam, paint, marker], uid }: RoomArtProps) {
  // Each bead is a zero-length segment, which SVG shows as a dot only with a round or square line
  // cap. A hash of 0.5 for both axes gives (0, -21). The second arguments differ because one
  // shared value would put the beads on a diagonal.
  const beads = seriesPath(
    34,
    (bead) => path`M${28 * particleHash(bead, 3) - 14} ${-3 - 36 * particleHash(bead, 5)}h0`,
  )
  // The painted slab is laid down first and shifted right, so it shows as an edge behind the foam
  // front, and the white piece fills the broken side between them. The tag stays outside the
  // tilted group; its string ends at (-22, -17), exactly where the tag is placed, and the two
  // swing together from (-17, -23).
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[foam]} />
      <GroundShadow cx={1} cy={-0.5} rx={24} />
      <Rod d="M14-26L25-1" color="#c9a36b" sw={1.3} />
      <At y={-1} turn={-5}>
        <Shape d="M-13 0V-38Q-11-52 3-52L8-51L10-45L15-45L16-40L19.4-37V0Z" {...inked(paint)} />
        <Shape d="M-17 0V-37Q-16-52 0-52L5-51.4L7-45L12-44.6L13-39.6L16-37V0Z" {...lit(uid, foam)} />
        <Shape d="M5-51.4L8-51L10-45L15-45L16-40L19.4-37L16-35L11.6-38.6L10.4-43L5.4-43.6Z" fill="#fff" />
        <Line d={beads} stroke={paint} sw={0.8} o={0.7} />
        <Line d="M-14-6q5-3 9-1M-13-9l7-1M-12-42q2-5 7-6" stroke={paint} sw={2.4} o={0.55} />
        {/* The letters shrink towards the edge, and the ink ran */}
        <Line
          d="M-12-27l-.4-12c8-1.6 8 5.4.4 6l6 6.4M-1.4-37.6l.6 10M5.6-25l1.2-9c6 0 5.6 5-.6 4.6M-3.6-26.6h0M2-26.6h0"
          stroke={marker}
          sw={1.7}
        />
        <Line d="M-.8-28v5.4M-12-27v3" stroke={marker} sw={0.6} />
        <Line d="M-17-19l6 3l4-3l6 5l5-3l5 3l7-2" stroke={marker} sw={0.7} />
        <Shape
          d="M-9-22l1.4.6l1-.9l1.2.8L-8-10.6l-1.2-.8l-1.2.7l-1.2-.7Z"
          {...inked('#d9b778', 0.25)}
          o={0.9}
        />
        <Box x={1} y={-17} w={12} h={3.4} turn={38} {...inked('#d9b778', 0.25)} o={0.9} />
        <Box x={1} y={-17} w={12} h={3.4} turn={-42} {...inked('#d9b778', 0.25)} o={0.9} />
      </At>
      <SwayGroup x={-17} y={-23} deg={7} dur={3}>
        <Line d="M-17-23q-5 1-5 6" stroke={marker} sw={0.4} />
        <At x={-22} y={-17} turn={8}>
          <Shape d="M0-1L5 2V7.6H-5V2Z" {...inked('#fde047', 0.3)} />
          <Lettering y={6.2} size={4} weight={800} fill="#b91c1c">
            1,99
          </Lettering>
        </At>
      </SwayGroup>
      <Shape d="M13 1l2-5l5 1l2 4Z" {...inked('#fafaf9', 0.3)} />
      <Line d="M10 1.4h0M24 1.6h0M-20 1h0M7 2.2h0" stroke="#fff" sw={1.2} />
    </At>
  )
}
