/*
 * Draws two crossed swords behind a crowned shield, over a pulsing golden glow. One sword is drawn
 * upright and used twice with opposite angles, and the shield is painted later to hide the
 * crossing. The twinkles share one duration but start at different times.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  At,
  Box,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Radial,
  Shape,
  TwinkleSparkle,
  url,
} from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const STEEL_EDGE = '#64748b'
const BRONZE = '#a16207'

function Sword({ angle, c: [steel, leather, gold] }: { angle: number; c: VariantColors }) {
  const gilt = { fill: gold, stroke: BRONZE, sw: 0.5 }
  // The blade stands upright along x 60 with its tip at y 6. The turn is about (60, 30), which the
  // shift of 10 carries to (60, 40), the centre of the glow. Changing the shift or the pivot alone
  // would move the crossing off the shield.
  return (
    <At y={10} turn={[angle, 60, 30]}>
      <Shape d="M60 6L64 12V44H56V12Z" fill={steel} stroke={STEEL_EDGE} sw={0.6} />
      <Shape d="M60 12V43" stroke={STEEL_EDGE} sw={0.8} o={0.7} />
      <Shape d="M62 14V42" stroke="#fff" sw={0.8} o={0.8} />
      <Box x={49} y={44} w={22} h={4} r={2} {...gilt} />
      {each([49.5, 70.5], (x) => (
        <Dot x={x} y={46} r={2.2} {...gilt} />
      ))}
      <Box x={58} y={48} w={4} h={11} fill={leather} />
      <Shape d="M58 51h4M58 54h4M58 57h4" stroke={gold} sw={0.7} />
      <Dot x={60} y={61} r={3} {...gilt} />
      <Dot x={60} y={61} r={1} fill={leather} />
    </At>
  )
}

export function EspadasArt({ c, uid }: RoomArtProps) {
  // The first colour is skipped because only the swords use it. They receive the whole tuple and
  // read the second as leather, so the grips always match the shield's field.
  const [, field, gold] = c
  // The translucent black path covers two opposite quarters, upper left and lower right, which
  // gives a quartered shield from a single field colour. The cross is drawn before it, and the
  // star afterwards so that it stays unshaded.
  return (
    <g>
      <Radial id={`${uid}-glow`} stops={glowStops(gold, 0.55)} />
      <Dot x={60} y={40} r={30} fill={url(`${uid}-glow`)}>
        <Fade v={[0.6, 1, 0.6]} d={3} />
      </Dot>
      <Sword angle={-40} c={c} />
      <Sword angle={40} c={c} />
      <Shape d="M51 24L53 18L56.5 21L60 16L63.5 21L67 18L69 24Z" fill={gold} stroke={BRONZE} sw={0.6} />
      <Dot x={60} y={16} r={1.1} fill="#ef4444" />
      <Shape d="M48 25H72V43Q72 54 60 60Q48 54 48 43Z" fill={field} stroke={gold} sw={2} />
      <Shape d="M60 26V59M49 40H71" stroke={gold} sw={1.4} />
      <Shape d="M49 26.5h10v13H49ZM61 41H71V43Q71 53 61 58Z" fill="#000" o={0.18} />
      <Shape
        d="M60 33.5L61.6 36.9L65.2 37.3L62.5 39.7L63.3 43.3L60 41.4L56.7 43.3L57.5 39.7L54.8 37.3L58.4 36.9Z"
        fill={gold}
        stroke={BRONZE}
        sw={0.4}
      />
      <Line d="M52 29L57 28.5" stroke="#fff" sw={1} o={0.5} />
      <TwinkleSparkle x={80} y={17} r={4} dur={2.4} />
      <TwinkleSparkle x={38} y={20} r={3} dur={2.4} begin={0.9} />
      <TwinkleSparkle x={84} y={58} r={3} dur={2.4} begin={1.7} />
      <TwinkleSparkle x={34} y={62} r={3.4} dur={2.4} begin={0.4} />
    </g>
  )
}
