/*
 * Draws an enchanted oval mirror with a pulsing halo, glowing runes around the frame, drifting
 * mist in the glass and three sparks circling outside. Frame, runes, glass and orbit are placed
 * from one shared centre. Orb, mist, sparkles and shine are clipped to the glass, whereas the
 * sparks are painted last and pass over everything.
 */
import {
  AnimAttr,
  AnimMotion,
  At,
  BothSides,
  Clip,
  cyclePick,
  Dot,
  each,
  Fade,
  Line,
  Oval,
  polar,
  Radial,
  Shape,
  sparkleCuspPath,
  times,
  TwinkleSparkle,
  url,
  type Point,
} from '../../../../kit/index.ts'
import { ovalLapPath } from '../../../blocks/outlines.ts'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * The crest, the lower point, the side handles and the contents of the glass use fixed
 * coordinates, so changing this alone would pull the mirror apart.
 */
const CENTRE = { x: 60, y: 41 }
const GLASS = { ...CENTRE, rx: 17.8, ry: 24.8 }
/**
 * Strokes are drawn around the origin, since each rune is moved to its place on the frame by a
 * group of its own.
 */
const MIRROR_RUNES = [
  'M-.9 1.6V-1.6L.9-.4L-.9 .8',
  'M0-1.7V1.7M-1.1-.6L0 .4L1.1-.6',
  'M-1-1.6L1 1.6M1-1.6L-1 1.6',
  'M-1 1.6L0-1.6L1 1.6M-.8 .4H.8',
]
/** The top and the bottom are left to the crest and the point. */
const RUNE_ANGLES = [0, 30, 60, 120, 150, 180, 210, 240, 300, 330]
/**
 * Spread into TwinkleSparkle, with delays shorter than the shared duration of 2.4.
 */
const SPARKLES = [
  { x: 51, y: 27, r: 2.6, begin: 0 },
  { x: 70, y: 33, r: 2, begin: 0.9 },
  { x: 55, y: 58, r: 2.2, begin: 1.7 },
  { x: 68, y: 52, r: 1.8, begin: 0.4 },
  { x: 60, y: 22, r: 1.6, begin: 1.2 },
]

/** It curls through `bends`: how far its lower and its upper half are bent. */
function Mist({ bends, dur, ...paint }: { bends: Point[]; dur: number; stroke: string; sw: number }) {
  // Each bend moves the numbers of one fixed path, so the commands always match and can be
  // interpolated. For [4, -5] the result is M44 62Q52 43 60 50T76 39. The T mirrors the previous
  // control point, which keeps the curve smooth where its halves meet.
  const curls = bends.map(([low, high]) => `M44 ${58 + low}Q52 ${48 + high} 60 ${54 - low}T76 ${44 + high}`)
  // Going back to the first curl at the end makes the mist loop without a jump.
  return (
    <Line d={curls[0]} o={0.5} {...paint}>
      <AnimAttr a="d" v={[...curls, curls[0]]} d={dur} />
    </Line>
  )
}

export function EspelhoMagicoArt({ c: [violet, pale, gold], uid }: RoomArtProps) {
  // The three sparks share a lap of 9 and are offset by 3, so they stay a third of a lap apart.
  // Their orbit of 25 by 31.5 clears the frame's 23 by 30, and its path is centred on the origin
  // because the surrounding group supplies the position. Spark 0 is the largest and spark 1 the
  // pale one.
  return (
    <g>
      <Radial
        id={`${uid}-halo`}
        stops={[
          [0.55, violet, 0.5],
          [1, violet, 0],
        ]}
      />
      <Radial
        id={`${uid}-glass`}
        cx={0.5}
        cy={0.4}
        r={0.75}
        stops={[
          [0, pale],
          [0.6, '#a78bfa'],
          [1, violet],
        ]}
      />
      <Radial
        id={`${uid}-orb`}
        stops={[
          [0, '#fff', 0.95],
          [0.4, pale, 0.7],
          [1, pale, 0],
        ]}
      />
      <Oval {...CENTRE} rx={34} ry={38} fill={url(`${uid}-halo`)}>
        <Fade v={[0.5, 1, 0.5]} d={3.4} />
      </Oval>
      <Shape d="M51 13Q60 1 69 13Z" fill={violet} stroke={gold} sw={0.8} />
      <Dot x={60} y={9.6} r={1.9} fill={pale} stroke={gold} sw={0.6}>
        <AnimAttr a="fill" v={[pale, '#fff', pale]} d={2.2} />
      </Dot>
      <Shape d="M57.4 70.4L60 74L62.6 70.4Z" fill={violet} stroke={gold} sw={0.8} />
      <BothSides x={60}>
        <Line d="M82.5 34C88 36 88.5 45 82.5 42" stroke={gold} sw={1} />
      </BothSides>
      <Oval {...CENTRE} rx={23} ry={30} fill={gold} />
      <Oval {...CENTRE} rx={22} ry={29} fill={violet} stroke="#000" strokeOpacity={0.25} sw={0.8} />
      <Oval {...CENTRE} rx={18.8} ry={25.8} fill={gold} />
      {each(RUNE_ANGLES, (angle, at) => {
        // The unit direction is scaled separately across and down to follow an oval. The factors
        // 20.4 and 27.4 lie midway between the violet band's edges, 22 by 29 outside and 18.8 by
        // 25.8 inside.
        const [across, down] = polar(1, angle)
        // Ten runes at steps of 0.26 fill the pulse of 2.6, so the light travels round the frame
        // evenly. A different number of angles needs a new step.
        return (
          <At x={CENTRE.x + 20.4 * across} y={CENTRE.y + 27.4 * down}>
            <Line d={cyclePick(MIRROR_RUNES, at)} stroke={pale} sw={0.7}>
              <Fade v={[0.35, 1, 0.35]} d={2.6} begin={0.26 * at} />
            </Line>
          </At>
        )
      })}

      <Oval {...GLASS} fill={url(`${uid}-glass`)} />
      <Clip id={`${uid}-clip`} shape={<Oval {...GLASS} />}>
        <Dot {...CENTRE} r={7} fill={url(`${uid}-orb`)}>
          <AnimAttr a="r" v={[7, 11, 7]} d={3.4} />
          <Fade v={[0.6, 1, 0.6]} d={3.4} />
        </Dot>
        <Mist
          bends={[
            [0, 0],
            [4, -5],
            [-3, 4],
          ]}
          dur={6}
          stroke="#fff"
          sw={1.4}
        />
        <Mist
          bends={[
            [3, 6],
            [-4, 0],
            [5, -4],
          ]}
          dur={7.5}
          stroke={gold}
          sw={0.8}
        />
        {each(SPARKLES, (sparkle) => (
          <TwinkleSparkle {...sparkle} dur={2.4} />
        ))}
        <ShineBar from={30} to={86} y={10} w={7} h={62} o={0.4} turn={[22, 60, 41]} dur={5.5} sweep={0.4} />
      </Clip>
      <Line d="M48 31Q49 22 56 17" stroke="#fff" sw={1.6} o={0.8} />
      <Oval {...GLASS} stroke="#000" sw={0.8} o={0.3} />
      <At {...CENTRE}>
        {times(3, (mote) => (
          <g>
            <AnimMotion path={ovalLapPath(0, 0, 25, 31.5, 1)} d={9} b={3 * mote} />
            <Shape d={sparkleCuspPath(0, 0, mote ? 2.2 : 3)} fill={mote === 1 ? pale : '#fff'} />
            <Dot r={2.8} fill={gold} o={0.3} />
          </g>
        ))}
      </At>
    </g>
  )
}
