/*
 * Draws a rug with a woven dragon, layered from the glow up to the sparkles. TapeteDragaoArt
 * defines the glow and pearl gradients under ids built from uid, lays nested copies of the shared
 * rug outline, then places WovenDragon on them, handing it the palette and the pearl's paint as a
 * url. Medallions, glint, motes and sparkles follow, so they pass over the weaving. No state is
 * kept; all movement is declared in the animation elements.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  AnimAttr,
  At,
  Dot,
  each,
  Fade,
  glowStops,
  Line,
  Oval,
  Radial,
  Shape,
  url,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { Fringe } from '../../../blocks/fringe.tsx'
import { RunningGlint } from '../../../blocks/running-glint.tsx'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { RUG_OUTLINE, RugField, RugShadow } from './field.tsx'

/**
 * An open curve from tail to neck in the dragon's own units. The tail and head shapes are placed
 * at its ends by hand, so they have to be moved along with it.
 */
const BODY = 'M-30 6C-26-12-18-14-12-2S2 12 6 4S16-11 22-5'
/**
 * These sit by the corners of the dotted border, where 120 - 0.91 * 42 = 81.8 for the first;
 * rescaling that border would leave them behind.
 */
const MEDALLIONS = [
  [82.2, 126.2],
  [157.8, 126.2],
  [174, 143.8],
  [66, 143.8],
]
const MOTES = [
  { x: 90, y: 140, begin: 0 },
  { x: 112, y: 144, begin: 0.9 },
  { x: 136, y: 141, begin: 1.7 },
  { x: 152, y: 138, begin: 0.5 },
  { x: 100, y: 132, begin: 2.2 },
]

function WovenDragon({ c: [red, gold, green], pearl }: { c: VariantColors; pearl: string }) {
  // The scale of 0.9 by 0.6 flattens the dragon onto the floor, so the pearl at 45 -3 lands at
  // 155.5 133.2. The legs come before the body, which hides their roots. The same curve is stroked
  // 7.4 wide in red and then 5.4 in gold, leaving a red rim of 1 on either side, before the green
  // dashes.
  return (
    <At x={115} y={135} scale={[0.9, 0.6]}>
      <Line d="M-20 11q3-4 6 0q3-4 6 0M12-12q3-4 6 0q3-4 6 0" stroke={green} sw={1} />
      <Shape d="M-30 6L-37 2L-35 7L-38 12L-31 9Z" fill={gold} stroke={red} sw={0.5} />
      <Line d="M-18-8L-22-14M-18-8V-15M-18-8L-14-14M-1 9L-4 15M-1 9L0 16M-1 9L3 15" stroke={gold} sw={1.3} />
      <Line d={BODY} stroke={red} sw={7.4} />
      <Line d={BODY} stroke={gold} sw={5.4} />
      <Line d={BODY} stroke={green} sw={1.5} strokeDasharray="1.2 2.4" o={0.9} />
      <RunningGlint d={BODY} length={9} open sw={2.4} o={0.75} dur={3.6} />
      <Shape d="M20-9L31-11L35-6L31-3L26-1L20-2Z" fill={gold} stroke={red} sw={0.7} />
      <Shape d="M22-9L19-17L27-10Z" fill={gold} stroke={red} sw={0.5} />
      <Shape d="M26-10L25-16L31-11Z" fill={gold} stroke={red} sw={0.5} />
      <Dot x={27.5} y={-7} r={1.3} fill={green} />
      <Dot x={27.8} y={-7.3} r={0.4} fill="#fff" />
      <Line d="M33-5Q39-2 41-8M33-4Q38 3 40 5" stroke={gold} sw={1} />
      <Dot x={45} y={-3} r={5.4} fill={pearl}>
        <AnimAttr a="r" v={[4.6, 6.2, 4.6]} d={2.4} />
      </Dot>
    </At>
  )
}

export function TapeteDragaoArt({ c, uid }: RoomArtProps) {
  const [red, gold, green] = c
  // The field at 0.96 by 0.9 is red dulled by a quarter of black and reads as the border, because
  // the 0.85 by 0.7 field above it shows the plain red.
  return (
    <g>
      <Radial id={`${uid}-glow`} stops={glowStops(gold, 0.55)} />
      <Radial
        id={`${uid}-pearl`}
        stops={[
          [0, '#fff'],
          [0.5, green],
          [1, green, 0.2],
        ]}
      />
      <Oval x={120} y={135} rx={70} ry={15} fill={url(`${uid}-glow`)}>
        <Fade v={[0.45, 1, 0.45]} d={3.4} />
      </Oval>
      <RugShadow o={0.18} />
      <Fringe stroke={gold} sw={1} />
      <Shape d={RUG_OUTLINE} fill={gold} />
      <RugField across={0.96} down={0.9} fill={red} />
      <RugField across={0.96} down={0.9} fill="#000" o={0.25} />
      <RugField
        across={0.91}
        down={0.82}
        stroke={gold}
        sw={0.8}
        strokeDasharray="1.6 2.6"
        strokeLinecap="round"
      />
      <RugField across={0.85} down={0.7} fill={red} stroke={green} sw={0.8} />
      <RugField across={0.8} down={0.62} stroke={gold} sw={0.6} o={0.7} />
      <Shape d="M96 129.5q12-2 24 0t24 0M96 140.5q12 2 24 0t24 0" stroke={gold} sw={0.5} o={0.5} />
      <WovenDragon c={c} pearl={url(`${uid}-pearl`)} />
      {each(MEDALLIONS, ([x, y], at) => (
        <>
          <Dot x={x} y={y} r={2.6} fill={gold} stroke={red} sw={0.5} />
          <Dot x={x} y={y} r={1.2} fill={green}>
            <Fade v={[1, 0.4, 1]} d={2.6} begin={0.4 * at} />
          </Dot>
        </>
      ))}
      <RunningGlint d={RUG_OUTLINE} length={6} sw={1.3} o={0.8} dur={4.6} />
      {each(MOTES, (mote, at) => (
        <Speck
          {...mote}
          r={1}
          fill={at % 2 ? '#fff' : gold}
          peak={0.95}
          way={[
            [0, 0],
            [0, -20],
          ]}
          dur={3}
        />
      ))}
      <AnimatedSparkle x={88} y={124} s={1.2} dur={2.2} />
      <AnimatedSparkle x={150} y={123} fill={gold} dur={2.6} begin={0.7} />
      <AnimatedSparkle x={170} y={137} s={0.9} begin={1.4} />
      <AnimatedSparkle x={70} y={140} s={0.9} fill={gold} dur={2.8} begin={0.3} />
      <AnimatedSparkle x={122} y={146} s={0.8} dur={2.1} begin={1.1} />
    </g>
  )
}
