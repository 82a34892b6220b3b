/*
 * Draws a spaceship porthole with drifting nebulae, twinkling stars, a ringed planet and a
 * shooting star. JanelaEspacoArt paints the hull, then calls Space for the view, then adds the
 * pane's rim, rivets and console lights. Space clips everything to the pane and calls RingedPlanet
 * near the end, so the planet lies over the stars. The star tables are computed once when the
 * module loads and shared by every drawing, while ids carry the uid of the single drawing.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimTransform,
  At,
  Box,
  Clip,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Linear,
  Oval,
  Radial,
  Shape,
  Sliding,
  sparkleCuspPath,
  url,
} from '../../../../kit/index.ts'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Used for the clip, the background fill and the rim, which must coincide.
 */
const PANE = { x: 147, y: 13, w: 64, h: 50, r: 3.5 }
const DEEP_SPACE = '#0b0720'
const RUST = '#9a3412'
/**
 * Puts the bright spot towards the upper left, for both the moon and the planet.
 */
const LIT_FROM_ABOVE = { cx: 0.35, cy: 0.3, r: 0.9 }
/**
 * Scatters 28 stars by modular steps instead of chance. 37 shares no factor with 62, nor 53 with
 * 47, so no two stars have the same x or the same y. Star 1 lands at 148 + 48 = 196 and 14 + 13 =
 * 27. The test for 7 comes first, so star 21 gets radius 1.1 although 3 divides it too.
 */
const SPACE_WINDOW_STARS = Array.from({ length: 28 }, (_, star) => ({
  x: 148 + ((37 * star + 11) % 62),
  y: 14 + ((53 * star + 7) % 47),
  r: star % 7 === 0 ? 1.1 : star % 3 === 0 ? 0.8 : 0.5,
  dur: 1.4 + 0.55 * (star % 5),
}))
const BRIGHT_STARS = [
  { x: 155, y: 20, r: 3.2, begin: 0 },
  { x: 203, y: 18, r: 2.6, begin: 1.1 },
  { x: 170, y: 58, r: 2.8, begin: 0.6 },
]
/**
 * The bottom edge has no middle rivet; the ledge starts at y = 66, just under the lower corner
 * rivets.
 */
const RIVETS = [
  [145, 11.5],
  [213, 11.5],
  [145, 64.5],
  [213, 64.5],
  [179, 10.6],
  [143.8, 38],
  [214.2, 38],
]

/**
 * The ring seems to pass round the planet through paint order: the whole ellipse first, the body
 * over it, then the lower half of the ellipse again in front. Both use radii 15 and 3.8 and must
 * change together. The dark disc, shifted to the lower right and clipped to the body, leaves the
 * upper left bright, in line with the gradient.
 */
function RingedPlanet({ ring, uid }: { ring: string; uid: string }) {
  return (
    <Sliding v="0 0;-2.5 1.2;0 0" d={14}>
      <Radial
        id={`${uid}-planet`}
        {...LIT_FROM_ABOVE}
        stops={[
          [0, '#fde68a'],
          [0.55, '#fb923c'],
          [1, RUST],
        ]}
      />
      <At x={194} y={46} turn={-18}>
        <Oval rx={15} ry={3.8} stroke={ring} sw={1.5} o={0.8} />
        <Dot r={8.5} fill={url(`${uid}-planet`)} />
        <Clip id={`${uid}-pbody`} shape={<Dot r={8.5} />}>
          <Shape d="M-9-3.5Q0-1.5 9-4M-9 2Q0 4 9 1.5" stroke={RUST} sw={1.4} o={0.4} />
          <Dot x={4.5} y={3.5} r={9.4} fill={DEEP_SPACE} o={0.4} />
        </Clip>
        <Shape d="M-15 0a15 3.8 0 0 0 30 0" stroke={ring} sw={1.5} o={0.9} />
        <Shape d="M-12.5 1.6a12.6 3.2 0 0 0 25 0" stroke="#fff" sw={0.5} o={0.5} />
      </At>
    </Sliding>
  )
}

/**
 * The planet and the nebulae slide in opposite directions with periods of 14 and 16 seconds, which
 * gives the view some depth.
 */
function Space({ c: [night, violet, blue], uid }: { c: VariantColors; uid: string }) {
  // The shooting star's fade and its movement share a 7-second cycle and the marks 0.72 and 0.86.
  // It waits unseen until 5.04 s, peaks at 5.18 s and is gone at 6.02 s, just as it reaches (172,
  // 30). Change both lists together, or it will be visible while standing still. Its tail points
  // to (11, -4.6), back along the line of flight. The group's own opacity of 0 keeps it hidden
  // without the animation.
  return (
    <Clip id={`${uid}-pane`} shape={<Box {...PANE} />}>
      <Linear id={`${uid}-deep`} dir="diagonal" stops={[night, DEEP_SPACE]} />
      <Radial id={`${uid}-nebA`} stops={glowStops(violet, 0.75)} />
      <Radial id={`${uid}-nebB`} stops={glowStops(blue, 0.75)} />
      <Radial id={`${uid}-nebC`} stops={glowStops('#f472b6', 0.75)} />
      <Radial id={`${uid}-moon`} {...LIT_FROM_ABOVE} stops={['#f1f5f9', '#64748b']} />
      <Box {...PANE} fill={url(`${uid}-deep`)} />
      <Shape d="M147 58Q175 40 211 20" stroke="#fff" sw={9} o={0.07} />
      <Sliding v="0 0;3 -1.5;0 0" d={16}>
        <Oval x={164} y={28} rx={27} ry={14} turn={-22} fill={url(`${uid}-nebA`)} />
        <Oval x={196} y={30} rx={20} ry={13} fill={url(`${uid}-nebB`)} o={0.7}>
          <Fade v={[0.5, 0.85, 0.5]} d={7} />
        </Oval>
        <Oval x={176} y={52} rx={30} ry={10} turn={8} fill={url(`${uid}-nebC`)} o={0.65}>
          <Fade v={[0.45, 0.8, 0.45]} d={9} />
        </Oval>
      </Sliding>
      {each(SPACE_WINDOW_STARS, ({ dur, ...star }, at) => (
        <Dot {...star} fill="#fff">
          <Fade v={[1, 0.15, 1]} d={dur} begin={0.3 * (at % 7)} />
        </Dot>
      ))}
      {each(BRIGHT_STARS, ({ x, y, r, begin }) => (
        <Shape d={sparkleCuspPath(x, y, r)} fill="#fff">
          <Fade v={[0.2, 1, 0.2]} d={2.8} begin={begin} />
        </Shape>
      ))}
      <Dot x={158} y={53} r={3.4} fill={url(`${uid}-moon`)} />
      <Dot x={157} y={52} r={0.7} fill="#475569" o={0.5} />
      <Dot x={159.6} y={54.2} r={0.5} fill="#475569" o={0.5} />
      <RingedPlanet ring={blue} uid={uid} />
      <g opacity={0}>
        <Fade v={[0, 0, 1, 0, 0]} k={[0, 0.72, 0.74, 0.86, 1]} d={7} />
        <AnimTransform type="translate" v="205 16;205 16;172 30;172 30" k={[0, 0.72, 0.86, 1]} d={7} />
        <Line d="M0 0L11-4.6" stroke="#fff" sw={0.9} o={0.5} />
        <Line d="M0 0L5-2.1" stroke="#fff" sw={1.2} />
        <Dot r={1.3} fill="#fff" />
      </g>
      <Line d="M151 24Q153 17 160 15" stroke="#fff" sw={1.6} o={0.45} />
      <ShineBar from={135} to={215} y={8} w={6} h={60} o={0.09} turn={[20, 179, 39]} dur={8} sweep={0.5} />
    </Clip>
  )
}

export function JanelaEspacoArt({ c, uid }: RoomArtProps) {
  // Built per drawing because the third lamp takes its colour from c; the staggered begins keep
  // the lamps from blinking together.
  const lights = [
    { x: 196, fill: '#ef4444', begin: 0 },
    { x: 202, fill: '#22c55e', begin: 0.7 },
    { x: 208, fill: c[2], begin: 1.3 },
  ]
  // The rim is stroked after Space so that it covers the edge of the clip.
  return (
    <g>
      <Box x={141} y={8} w={76} h={60} r={7} fill="#64748b" stroke="#cbd5e1" strokeOpacity={0.55} sw={0.9} />
      <Box x={143.4} y={10.4} w={71.2} h={55.2} r={5} stroke="#000" sw={0.8} o={0.22} />
      <Space c={c} uid={uid} />
      <Box {...PANE} stroke="#1e293b" sw={1.8} />
      {each(RIVETS, ([x, y]) => (
        <At x={x} y={y} stroke="#334155" sw={0.4}>
          <Dot r={1.4} fill="#cbd5e1" />
          <Line d="M-.8 .5L.8-.5" />
        </At>
      ))}
      <Box x={138} y={66} w={82} h={5} r={2} fill="#475569" />
      <Box x={138} y={66} w={82} h={1.4} r={0.7} fill="#fff" o={0.3} />
      {each(lights, ({ begin, ...light }) => (
        <Dot {...light} y={68.7} r={1}>
          <Fade v={[1, 0.2, 1]} d={1.8} begin={begin} />
        </Dot>
      ))}
    </g>
  )
}
