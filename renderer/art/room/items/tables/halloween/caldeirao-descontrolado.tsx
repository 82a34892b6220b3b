/*
 * Draws a cauldron boiling over green flames, with drips, bubbles and blobs of brew that splash on
 * the floor. The glow and brew surface pulse on a 1.1 s loop, while drips, bubbles and splashes
 * run on loops of their own. Glow and fire are painted before the pot, so they stay behind it.
 */
import {
  AnimAttr,
  AnimMotion,
  Dot,
  each,
  Fade,
  glowStops,
  GroundShadow,
  Line,
  Oval,
  Radial,
  Shape,
  times,
  url,
} from '../../../../kit/index.ts'
import { FlameFlicker } from '../../../blocks/fire.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * A row's position matters too: odd rows drip 10 units and even rows 6.
 */
const DRIPS = [
  { x: 101, begin: 0 },
  { x: 111, begin: 0.7 },
  { x: 131, begin: 0.3 },
  { x: 139, begin: 1.1 },
]
/**
 * Landing points for the thrown blobs. Each later row also gets an arc whose control point is 3
 * units higher.
 */
const LANDINGS = [
  { x: 92, y: 143, begin: 0 },
  { x: 148, y: 144, begin: 0.8 },
  { x: 104, y: 146, begin: 1.6 },
  { x: 138, y: 146, begin: 2.3 },
]

export function CaldeiraoDescontroladoArt({ c: [pot, brew, froth], uid }: RoomArtProps) {
  // A blob flies during the first 0.3 of 3 s, then waits at its landing point with opacity 0. The
  // puddle appears as the blob vanishes, spreads to 5 by 1.14 s and fades. Both take the same
  // `begin` and `d`; changing one alone would split the splash from its landing. The third blob,
  // for example, follows M120 113Q112 78 104 146.
  return (
    <g>
      <Radial id={`${uid}gg`} stops={glowStops(brew, 0.75)} />
      <Oval x={120} y={112} rx={40} ry={26} fill={url(`${uid}gg`)}>
        <Fade v={[0.35, 1, 0.4, 0.9, 0.35]} d={1.1} />
      </Oval>
      <GroundShadow cx={120} cy={143} rx={26} />
      <Oval x={100} y={143.6} rx={5} ry={1.2} fill={brew} o={0.55} />
      <Oval x={141} y={144.4} rx={4} ry={1} fill={brew} o={0.5} />
      <Line d="M104 143L120 137M110 143L124 137" stroke="#5b3a29" sw={3} />
      <FlameFlicker x={113} y={142} s={0.9} outer="#22c55e" inner="#d9f99d" />
      <FlameFlicker x={127} y={142} outer="#22c55e" inner="#d9f99d" begin={0.35} />
      <Shape d="M99 116C97 132 105 139 120 139S143 132 141 116Z" fill={pot} />
      <Shape d="M103 124Q105 133 114 136" stroke="#fff" o={0.14} />
      <Line d="M104 133L101 142M136 133L139 142" stroke={pot} sw={2.6} />
      <Oval x={120} y={116} rx={23} ry={5} fill="#374151" />
      <Oval x={120} y={116.2} rx={20} ry={3.6} fill={brew}>
        <AnimAttr a="fill" v={[brew, froth, brew]} d={1.1} />
      </Oval>
      {each(DRIPS, ({ x, begin }, drip) => {
        // The zero-length `v0` gives both paths the same commands, so `d` can grow smoothly.
        const [none, full] = [`M${x} 117v0`, `M${x} 117v${drip % 2 ? 10 : 6}`]
        // A drip lengthens for 1.54 s of its 2.2 s loop, holds, and fades from 1.76 s.
        return (
          <Line d={none} stroke={brew} sw={2.4}>
            <AnimAttr a="d" v={[none, full, full]} k={[0, 0.7, 1]} d={2.2} begin={begin} />
            <Fade v={[1, 1, 0]} k={[0, 0.8, 1]} d={2.2} begin={begin} />
          </Line>
        )
      })}
      {times(3, (bubble) => (
        <Dot x={110 + 9 * bubble} y={116} r={0} fill={froth}>
          <AnimAttr a="r" v={[0, 3, 0]} d={1} begin={0.33 * bubble} />
          <AnimAttr a="cy" v={[116, 112, 110]} d={1} begin={0.33 * bubble} />
        </Dot>
      ))}
      {each(LANDINGS, ({ x, y, begin }, blob) => (
        <g fill={brew}>
          <Dot r={2.2} o={0}>
            <AnimMotion
              path={`M120 113Q${(120 + x) / 2} ${84 - 3 * blob} ${x} ${y}`}
              points={[0, 1, 1]}
              k={[0, 0.3, 1]}
              d={3}
              begin={begin}
            />
            <Fade v={[1, 1, 0, 0]} k={[0, 0.3, 0.31, 1]} d={3} begin={begin} />
          </Dot>
          <Oval x={x} y={y} rx={4} ry={1.1} o={0}>
            <Fade v={[0, 0, 0.95, 0]} k={[0, 0.3, 0.33, 1]} d={3} begin={begin} />
            <AnimAttr a="rx" v={[1, 1, 5, 6]} k={[0, 0.3, 0.38, 1]} d={3} begin={begin} />
          </Oval>
        </g>
      ))}
    </g>
  )
}
