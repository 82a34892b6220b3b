/*
 * Draws a rug on which ribbons of light swing, while rays, glints and sparkles run on cycles of
 * their own. The gradients are defined under ids that begin with uid and the fills refer to them
 * by those ids, so two rugs stay independent as long as their uids differ. Glow, shadow and fringe
 * come first and the cloth covers their middle. The ribbons, rays and shimmer are clipped to the
 * rug, while border, jewels and sparkles lie over it unclipped.
 */
import {
  AnimAttr,
  Clip,
  each,
  Fade,
  glowStops,
  Linear,
  Oval,
  Radial,
  Shape,
  times,
  url,
} from '../../../../kit/index.ts'
import { AnimatedSparkle } from '../../../blocks/animated-sparkle.tsx'
import { Fringe } from '../../../blocks/fringe.tsx'
import { diamondPath, scaleAbout, trapezoidPath } from '../../../blocks/outlines.ts'
import { RunningGlint } from '../../../blocks/running-glint.tsx'
import type { RoomArtProps } from '../../../drawer.ts'
import { RugShadow } from './field.tsx'

/**
 * Each row is y, left x, right x. This outline is 2 narrower on either side than the shared one
 * behind RugShadow, so some shadow shows at the sides.
 */
const OUTLINE = trapezoidPath([124, 80, 160], [146, 62, 178])
/** A ribbon swings between two outlines, which must be made of the same commands. */
const RIBBONS = [
  {
    paint: 'rising',
    d: 5.6,
    begin: 0,
    from: 'M58 127C80 118 98 134 120 126S160 118 182 127V138C160 129 142 143 120 136S80 128 58 138Z',
    to: 'M58 131C80 124 100 121 120 132S162 136 182 124V133C162 143 142 130 120 140S78 141 58 134Z',
  },
  {
    paint: 'falling',
    d: 7.2,
    begin: -1.3,
    from: 'M58 134C78 128 100 141 122 134S162 128 182 135V143C162 137 142 147 120 142S80 136 58 143Z',
    to: 'M58 137C80 133 102 130 122 138S162 143 182 134V141C160 149 140 139 120 146S80 145 58 140Z',
  },
  {
    paint: 'rising',
    d: 4.4,
    begin: -2.6,
    from: 'M58 123C78 122 100 128 120 122S160 121 182 122V128C160 130 142 126 120 129S80 126 58 129Z',
    to: 'M58 125C80 120 100 124 120 127S160 120 182 126V131C160 127 142 132 120 133S80 130 58 131Z',
  },
]
/**
 * The shimmer swings from here to SHIMMER_SWUNG and back, so its loop has no jump; both paths need
 * the same commands for their points to blend.
 */
const SHIMMER = 'M60 129C80 126 100 125 120 130S160 132 180 128'
const SHIMMER_SWUNG = 'M60 131C80 133 100 130 120 127S160 125 180 131'
/**
 * Clockwise from the far left, near the corners of the dashed inner border: 120 - 0.92 * 40 = 83.2
 * for the first. The order also sets the pulse delays of 0, 0.5, 1 and 1.5.
 */
const JEWELS = [
  [84, 126.2],
  [156, 126.2],
  [172.5, 143.8],
  [67.5, 143.8],
]

export function TapeteAuroraArt({ c: [night, violet, green], uid }: RoomArtProps) {
  // Rays have a base opacity of 0 and show through their Fade alone; steps of 0.55 start the ninth
  // at 4.4, within the 4.8 cycle, so a wave crosses the rug. In RIBBONS, d is a duration: the
  // timing spread hands it to AnimAttr, while the Shape's own d takes the outline held in from.
  return (
    <g>
      <Linear
        id={`${uid}-rising`}
        dir="right"
        stops={[
          [0, green, 0],
          [0.3, green, 0.85],
          [0.65, violet, 0.8],
          [1, violet, 0],
        ]}
      />
      <Linear
        id={`${uid}-falling`}
        dir="right"
        stops={[
          [0, violet, 0],
          [0.35, violet, 0.8],
          [0.7, green, 0.85],
          [1, green, 0],
        ]}
      />
      <Radial id={`${uid}-glow`} stops={glowStops(green, 0.5)} />
      <Oval x={120} y={136} rx={66} ry={14} fill={url(`${uid}-glow`)}>
        <Fade v={[0.5, 1, 0.5]} d={4} />
      </Oval>
      <RugShadow o={0.18} />
      <Fringe stroke={green} sw={0.9} o={0.85} />
      <Shape d={OUTLINE} fill={night} />
      <Shape d={OUTLINE} fill="#020617" o={0.5} />
      <Clip id={`${uid}-rug`} shape={OUTLINE}>
        {times(9, (ray) => (
          <Shape
            d={`M${86 + 9.5 * ray} 123L${64 + 13.5 * ray} 147`}
            stroke={ray % 2 ? violet : green}
            sw={2.2}
            o={0}
          >
            <Fade v={[0, 0.3, 0.08, 0.26, 0]} d={4.8} begin={0.55 * ray} />
          </Shape>
        ))}
        {each(RIBBONS, ({ paint, from, to, ...timing }) => (
          <Shape d={from} fill={url(`${uid}-${paint}`)}>
            <AnimAttr a="d" v={[from, to, from]} ease="0.4 0 0.6 1" {...timing} />
          </Shape>
        ))}
        <Shape d={SHIMMER} stroke="#fff" sw={0.7} o={0.4}>
          <AnimAttr a="d" v={[SHIMMER, SHIMMER_SWUNG, SHIMMER]} d={6} />
        </Shape>
      </Clip>
      <Shape d={OUTLINE} stroke={green} sw={1.6} />
      <Shape
        d={OUTLINE}
        transform={scaleAbout([120, 135], 0.92, 0.82)}
        stroke={violet}
        sw={0.7}
        strokeDasharray="2.4 2"
        o={0.9}
      />
      <RunningGlint d={OUTLINE} length={7} sw={1.4} o={0.8} dur={5} />
      {each(JEWELS, ([x, y], at) => (
        <Shape d={diamondPath(x, y, 2.6, 2.4)} fill={green} stroke={violet} sw={0.5}>
          <Fade v={[1, 0.5, 1]} d={2.2} begin={0.5 * at} />
        </Shape>
      ))}
      <AnimatedSparkle x={92} y={128} s={1.1} />
      <AnimatedSparkle x={146} y={131} s={0.9} dur={2.9} begin={0.9} />
      <AnimatedSparkle x={118} y={140} fill={green} dur={2.6} begin={1.6} />
      <AnimatedSparkle x={166} y={142} s={0.7} dur={2.2} begin={0.4} />
      <AnimatedSparkle x={74} y={141} s={0.7} fill={violet} dur={3} begin={1.2} />
    </g>
  )
}
