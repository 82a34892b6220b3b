/*
 * Draws an animated snow globe from three colours and an id prefix. The scene is painted back to
 * front inside a clip circle: sky, sleigh, far hill, near hill with cottages and fir, train,
 * snowfall, then a glass tint over it all. The outline and the base come after the clip, so the
 * base hides the bottom of the globe. Gradient and clip ids carry uid, which keeps two globes on
 * one page from sharing definitions.
 */
import {
  AnimMotion,
  At,
  BothSides,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  fivePointStarPath,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  Sliding,
  times,
  TwinkleStar,
  url,
} from '../../../../kit/index.ts'
import { Glint, Halo, lighter, Lighting, lit, Rod } from '../../../blocks/finish.tsx'
import { Snowfall } from '../../../blocks/snowfall.tsx'
import { SnowyCottage, SnowyFir } from '../../../blocks/winter.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { SLOT_ANCHOR } from '../../../model.ts'

/**
 * Spread into the clip, the sky, the tint and the outline, so they stay concentric. The circle
 * ends at -48 + 27.4 = -20.6, below the top of the gold collar at -25, so the collar covers the
 * join.
 */
const GLOBE = { y: -48, r: 27.4 }
/**
 * Bulb centres on the large middle fir, in globe coordinates, so they must move with it. The index
 * sets colour and blink offset: bulb 3 is odd, so gold, with b = 0.9.
 */
const TREE_LIGHTS = [
  [-4, -37],
  [3.4, -38],
  [-1, -41],
  [2.6, -45],
  [-2.2, -47],
  [0.6, -51],
]

/**
 * Drawn around its own origin and facing right, because the motion path runs left to right with
 * rotate="auto". The h0 segments have no length and show as dots only through the stroke's caps.
 */
function Sleigh({ color }: { color: string }) {
  return (
    <>
      <Shape d="M-9-3.4h1.6l1 1.6H-3L-2-3v2L-3.4.6H-8Z" fill="#dc2626" />
      <Line d="M-6-2.6h0" stroke="#fff" sw={1.6} />
      <Line d="M-9.4 1.6H-3q1.4 0 1.6-1.4M-2-2L3-1.6M-11 1h0M-13.4 1.8h0M-16 1.4h0" stroke={color} sw={0.5} />
      <Line d="M3-1.2H6L7.2-3h1" stroke="#e0a45e" sw={1.5} />
      <Line d="M2.8-1L1 .8M6-1L8.4.2M7-3.6l-.8-1.8m.4 1l-1.2-.2" stroke="#e0a45e" sw={0.5} />
      <Dot x={9} y={-3} r={0.55} fill="#ef4444" />
    </>
  )
}

/**
 * The engine reaches x = 7.6 and the last wagon starts at -12. Sliding from -30 to 34 puts the
 * nose at -22.4 and later the tail at 22, both outside the circle at that height, so the clip
 * hides the jump when the loop restarts.
 */
function ToyTrain({ gold }: { gold: string }) {
  return (
    <>
      <Shape d="M0-5h3v2h2.4v-2h1.2v2h1v2.4H0Z" fill="#dc2626" />
      <Box x={0.8} y={-4.2} w={1.4} h={1.4} fill={gold} />
      <Box x={-6} y={-3.4} w={5} h={2.8} r={0.4} fill="#16a34a" />
      <Box x={-12} y={-3.4} w={5} h={2.8} r={0.4} fill="#2563eb" />
      <Line d="M-10.6-.4h0M-8.4-.4h0M-4.6-.4h0M-2.4-.4h0M1.6-.4h0M5.8-.4h0" stroke="#1f2937" sw={1.5} />
    </>
  )
}

export function GloboNeveArt({ c: [glass, wood, gold], uid }: RoomArtProps) {
  // Hills run to x = ±28, past the circle, and rely on the clip for their round edge. The sleigh
  // precedes them so that they can cover it. On the base, three double-ended lines turned by 30,
  // 90 and 150 degrees make a six-armed snowflake.
  return (
    <At {...SLOT_ANCHOR.canto}>
      <Lighting uid={uid} colors={[wood, gold]} />
      <Linear
        id={`${uid}-sky`}
        stops={[
          [0, '#172554'],
          [0.4, '#2f5bb7'],
          [0.75, glass],
        ]}
      />
      <Radial
        id={`${uid}-glass`}
        stops={[
          [0.78, glass, 0],
          [1, glass, 0.6],
        ]}
      />
      <GroundShadow cx={0} cy={-0.5} rx={27} />
      <Halo id={`${uid}-halo`} y={GLOBE.y} r={34} color={glass} o={1} pulse={5} />
      <Clip id={`${uid}-globe`} shape={<Dot {...GLOBE} />}>
        <Dot {...GLOBE} fill={url(`${uid}-sky`)} />
        <Line d="M-28-58Q-14-70 0-63T28-66" stroke="#6ee7b7" sw={6} o={0.2}>
          <Fade v={[0.1, 0.35, 0.1]} d={6} />
        </Line>
        <g>
          <AnimMotion path="M-36-54Q0-74 42-60" rotate="auto" d={11} b={4.6} />
          <Sleigh color={gold} />
        </g>
        <Shape d="M-28-20V-42Q-16-48-4-41Q12-48 28-42V-20Z" fill="#dbeafe" />
        <SnowyFir x={-22} y={-41} scale={0.7} />
        <SnowyFir x={22.4} y={-41} scale={0.65} />
        <SnowyCottage x={-9} y={-43} scale={0.7} wall="#0f766e" light={gold} />
        <Shape d="M-28-20V-35Q0-40 28-35V-20Z" fill="#f8fafc" />
        <SnowyCottage x={-14} y={-34} scale={0.9} wall={wood} light={gold} />
        <SnowyCottage x={14} y={-34.4} scale={1.05} wall="#b91c1c" light={gold} />
        <Halo id={`${uid}-star`} y={-55} r={8} color={gold} o={0.9} pulse={2} />
        <SnowyFir x={0} y={-32} scale={1.45} />
        {each(TREE_LIGHTS, ([x, y], bulb) => (
          <Dot x={x} y={y} r={0.85} fill={bulb % 2 ? gold : '#f87171'}>
            <Fade v={[1, 0.3, 1]} d={1.6} b={0.3 * bulb} />
          </Dot>
        ))}
        <Shape d={fivePointStarPath(0, -55, 2.8)} fill={gold} />
        <Shape d="M-28-27H28" stroke="#94a3b8" sw={0.6} />
        <Sliding v="-30 -27.4;34 -27.4" d={12} b={5}>
          <ToyTrain gold={gold} />
        </Sliding>
        <Snowfall x={-27} y={-76} w={54} h={52} color="#fff" />
        <Dot {...GLOBE} fill={url(`${uid}-glass`)} />
      </Clip>
      <Dot {...GLOBE} stroke={lighter(glass, 0.4)} sw={0.8} />
      <Glint d="M-23-55A24 24 0 0 1-12-69M-8-70.8h.4" sw={1.9} o={0.7} />
      {/* The base, with its music box's key */}
      <Rod d="M20-13h4.6c0-5 4.6-3 2.4-.6L24.6-13l2.4.6c2.2 2.4-2.4 4.4-2.4-.6" color={gold} sw={0.8} />
      {each([-18, 18], (x) => (
        <Oval x={x} y={-1.4} rx={3.6} ry={2} {...lit(uid, gold)} />
      ))}
      <Shape d="M-17-23H17Q18-12 23-6H-23Q-18-12-17-23Z" {...lit(uid, wood)} />
      <Box x={-19} y={-25} w={38} h={3.6} r={1.8} {...lit(uid, gold)} />
      <Box x={-25} y={-6.6} w={50} h={4.4} r={2} {...lit(uid, wood)} />
      <Line d="M-22.6-6.6H22.6" stroke={gold} sw={1.1} />
      <BothSides>
        <Line d="M6-13c3 4 10 3 10-1c0-3-4-3-4-.6M6-15q2-3.6 6-3.6" stroke={gold} sw={0.7} />
      </BothSides>
      <At y={-14}>
        {times(3, (arm) => (
          <Line
            d="M-4.8 0H4.8M-4-1.4L-2.6 0L-4 1.4M4-1.4L2.6 0L4 1.4"
            turn={60 * arm + 30}
            stroke={gold}
            sw={0.7}
          />
        ))}
      </At>
      {each(
        [
          [-22, -73],
          [21, -74],
          [25, -29],
        ],
        ([x, y], glint) => (
          <TwinkleStar x={x} y={y} r={1.6} begin={-0.8 * glint} />
        ),
      )}
    </At>
  )
}
