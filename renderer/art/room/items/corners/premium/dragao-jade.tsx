/*
 * Draws a coiled dragon on a gold stand, with a floating pearl and rising motes. One long curve,
 * stroked several times at different widths and offsets, makes the whole body. The head is a
 * separate part in the same coordinates, painted afterwards so that it covers the end of that
 * curve.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Oval,
  Shape,
  Sliding,
  Turning,
} from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import { scaleAbout } from '../../../blocks/outlines.ts'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Runs from the tail joint at (194, 134) up to the head at (218, 64). The tail line starts at the
 * first point and `Head` is drawn around the last, so moving either end means moving its
 * neighbour.
 */
const BODY =
  'M194 134C212 139 236 133 232 118C228 103 190 114 190 98C190 83 231 92 230 76C229.5 69 224 66 218 64'
/**
 * Fixed in all variants, so the mouth, nostril, pupil and body shadow stay dark on any jade.
 */
const DEEP_JADE = '#064e3b'
const GOLD_LIGHT = '#fde047'
/**
 * Staggered starts within the 3.6 second climb keep the motes from rising as one row.
 */
const MOTES = [
  { x: 196, y: 70, r: 1.4, begin: 0 },
  { x: 232, y: 100, r: 1.2, begin: 1.1 },
  { x: 188, y: 122, r: 1.5, begin: 2.2 },
  { x: 206, y: 52, r: 1.2, begin: 0.7 },
  { x: 224, y: 128, r: 1.1, begin: 1.8 },
]

/**
 * The horns come first so the skull hides their roots. The eye's glow grows and brightens on one
 * 2.4 second beat beneath a still eye, and the whiskers swing about (208, 70), where the first one
 * leaves the snout.
 */
function Head({ c: [jade, sheen, gold] }: { c: VariantColors }) {
  return (
    <g>
      <Shape
        d="M229.5 60Q232 53 229 46Q236 52 234.5 61ZM223.5 59Q223 51 227 45Q226.5 52 228.5 59Z"
        fill={gold}
      />
      <Shape d="M212 65Q214 56 226 55Q236 55 236 63Q235 72 224 72H215Z" fill={jade} />
      <Shape d="M221 66H208Q205 66 205 69Q205 72 209 72H221Z" fill={jade} />
      <Shape d="M208 70Q214 72 220 69" stroke={DEEP_JADE} sw={0.9} />
      <Dot x={206.6} y={68} r={0.8} fill={DEEP_JADE} />
      <Line d="M222 57Q227 54.1 232 58" stroke={sheen} sw={1.6} o={0.8} />
      <Shape d="M231 62Q236 63 235 69Q230.5 67 231 62Z" fill={gold} o={0.9} />
      <Dot x={218} y={63} r={3} fill={GOLD_LIGHT} o={0.15}>
        <Fade v={[0.15, 0.6, 0.15]} d={2.4} />
        <AnimAttr a="r" v={[3, 5.4, 3]} d={2.4} />
      </Dot>
      <Dot x={218} y={63} r={2} fill="#fef08a" />
      <Shape d="M217 63h2" stroke={DEEP_JADE} sw={0.9} />
      <Turning v={[-3, 3, -3]} about={[208, 70]} d={3}>
        <Line d="M208 70Q203 75 199 72T190 74M209 71Q207 78 201 78T194 84" stroke={gold} sw={1} />
      </Turning>
    </g>
  )
}

export function DragaoJadeArt({ c }: RoomArtProps) {
  // The colours are unpacked for the body, while `c` itself is passed on whole to `Head`.
  const [jade, sheen, gold] = c
  // The body strokes build up in order: a 12 wide shadow shifted down, the 10 wide jade, a thin
  // sheen shifted up and left, then gold dashes. The jade reaches 5 from its centre line, so
  // dashes lifted by 6 straddle the upper edge where the body runs level and read as spines. The
  // pearl bobs on 3.4 seconds while its glow pulses on 2.8, so the two drift out of step. Motes
  // travel 16 upwards, from 6 below their listed point to 10 above it, and odd ones are gold.
  return (
    <g transform={scaleAbout([211, 146], 0.85)}>
      <GroundShadow cx={211} cy={142} rx={28} ry={4} o={0.25} />
      <Oval x={211} y={100} rx={30} ry={42} fill={sheen} o={0.06}>
        <Fade v={[0.06, 0.17, 0.06]} d={3.5} />
      </Oval>
      <Shape d="M185 139Q211 129 237 139L234 142H188Z" fill={gold} />
      <Oval x={211} y={137} rx={26} ry={3.6} fill={GOLD_LIGHT} o={0.55} />
      <Line d="M194 134Q187 137 184 134Q182 131 184 128" stroke={jade} sw={4} />
      <Line d="M184 128Q183.5 125 186 124" stroke={gold} sw={2} />
      <Line d={BODY} stroke={DEEP_JADE} sw={12} o={0.4} transform="translate(0 1.5)" />
      <Line d={BODY} stroke={jade} sw={10} />
      <Line d={BODY} stroke={sheen} sw={3} o={0.65} transform="translate(-1 -2.5)" />
      <Line d={BODY} stroke={gold} sw={2.4} strokeDasharray="1.8 5" transform="translate(0 -6)" />
      <Line d="M200 134Q220 135 226 122" stroke="#d1fae5" sw={2} o={0.45} />
      <Line
        d="M196 100l-5 5M196 100l-1 6M196 100l3 5M228 120l5 4M228 120l1 6M228 120l-2 5"
        stroke={gold}
        sw={1.3}
      />
      <Sliding v="0 0;0 -3;0 0" d={3.4}>
        <Dot x={196} y={62} r={5} fill={sheen} o={0.3}>
          <AnimAttr a="r" v={[5, 8, 5]} d={2.8} />
        </Dot>
        <Dot x={196} y={62} r={3.4} fill="#f0fdfa" />
        <Dot x={195} y={61} r={1.1} fill="#fff" />
      </Sliding>
      <Head c={c} />
      {each(MOTES, (mote, at) => (
        <Speck
          {...mote}
          fill={at % 2 ? GOLD_LIGHT : sheen}
          way={[
            [0, 6],
            [0, -10],
          ]}
          dur={3.6}
        />
      ))}
      <DecorTwinkleStar x={186} y={90} s={3.2} fill="#fef9c3" dur={2.8} begin={0.4} />
      <DecorTwinkleStar x={234} y={84} s={2.6} fill="#fef9c3" dur={3.3} begin={1.6} />
    </g>
  )
}
