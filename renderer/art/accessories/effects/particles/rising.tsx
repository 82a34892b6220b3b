/*
 * Draws bubbles, hearts, notes and embers that climb from below the figure towards its top. Each
 * component takes a seed and an x from spreadParticles, builds a path with driftPath and lets
 * PathMotion carry the drawing along it. Start and end heights vary by trait, and since y grows
 * downwards the end is the smaller number. Wobble, beat, rocking and flicker are nested inside the
 * motion and take their begin from the same timing.
 */
import {
  AnimAttr,
  At,
  cyclePick,
  Dot,
  Fade,
  Line,
  Oval,
  path,
  polar,
  Radial,
  Shape,
  url,
} from '../../../kit/index.ts'
import type { EffectProps } from '../../geometry.ts'
import {
  driftPath,
  loopAttrs,
  loopTiming,
  LoopTransform,
  particleHeartPath,
  PathMotion,
  Rock,
  signedSpread,
  spreadParticles,
} from '../../kit/particles.tsx'
import { trait } from './traits.ts'

const HEART_COLORS = ['#fb7185', '#f472b6', '#fda4af', '#ec4899', '#f9a8d4']

const NOTE_COLORS = ['#a78bfa', '#60a5fa', '#f472b6', '#2dd4bf', '#fbbf24', '#fb7185']

const EMBER_COLORS = ['#fb923c', '#f97316', '#fbbf24', '#ef4444', '#fdba74']

export function BubbleParticles({ layer, R, uid }: EffectProps) {
  // Uid and layer are both part of the id, because front and back define a gradient each and a url
  // reference must find its own.
  const soap = `${uid}-soap-${layer}`
  return (
    <>
      <Radial
        id={soap}
        cx={0.4}
        cy={0.35}
        r={0.75}
        stops={[
          [0, '#e0f2fe', 0.04],
          [0.7, '#bae6fd', 0.16],
          [1, '#c4b5fd', 0.6],
        ]}
      />
      {spreadParticles(16, layer, R, (seed, x) => {
        const timing = loopTiming(seed, 6, 5)
        // The negative spread lowers the value: bubbles start at y 112 to 104 and end at 8 to 28,
        // so they do not set out or vanish in one line.
        const way = driftPath(
          x,
          trait(seed, 'start', 112, -8),
          trait(seed, 'end', 8, 20),
          signedSpread(seed, 3, 5),
        )
        // From 3 to 6.4. The sheen, the shine and the small dot are all multiples of it, so a
        // bubble keeps its look at any size.
        const r = trait(seed, 'size', 3, 3.4)
        // The coloured sheen runs inside the rim: with r 5 its radius is 3.7.
        const arc = 0.74 * r
        // The ends lie 90 degrees apart, under half a turn, which is what the large-arc flag 0 in
        // the path below expects. The wobble around them starts and ends at 1 1, and its squashes
        // nearly keep the area, as 1.1 * 0.92 is about 1.01.
        const [[fromX, fromY], [toX, toY]] = [polar(arc, 15), polar(arc, 105)]
        return (
          <PathMotion d={way} t={timing}>
            <LoopTransform
              type="scale"
              values="1 1;1.1 0.92;0.94 1.08;1 1"
              soft={false}
              dur={trait(seed, 'wobble', 1.8, 1)}
              begin={timing.begin}
            >
              <Dot r={r} fill={url(soap)} stroke="#fff" sw={0.5} strokeOpacity={0.7} />
              <Line
                d={path`M${fromX} ${fromY}A${arc} ${arc} 0 0 1 ${toX} ${toY}`}
                stroke="#f9a8d4"
                sw={0.7}
                o={0.6}
              >
                <AnimAttr a="stroke" v="#f9a8d4;#a5f3fc;#bef264;#f9a8d4" d={4} begin={timing.begin} />
              </Line>
              <Oval x={-0.38 * r} y={-0.4 * r} rx={0.28 * r} ry={0.15 * r} turn={-35} fill="#fff" o={0.85} />
              <Dot x={0.4 * r} y={0.36 * r} r={0.07 * r} fill="#fff" o={0.7} />
            </LoopTransform>
          </PathMotion>
        )
      })}
    </>
  )
}

export const HeartParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(14, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 6, 4)
    const way = driftPath(
      x,
      trait(seed, 'start', 108, -10),
      trait(seed, 'end', 10, 22),
      signedSpread(seed, 4, 5),
    )
    // Scales the heart and its shine together: at size 3 the shine sits at -2.1, -2.1. Both lie
    // inside the beating group, so the shine stays in place on the heart.
    const size = trait(seed, 'size', 2.2, 2.2)
    return (
      <PathMotion d={way} t={timing}>
        <LoopTransform
          type="scale"
          values={[1, 1.22, 1]}
          dur={trait(seed, 'wobble', 0.9, 0.6)}
          begin={timing.begin}
        >
          <Shape d={particleHeartPath(size)} fill={cyclePick(HEART_COLORS, seed)} />
          <Oval
            x={-0.7 * size}
            y={-0.7 * size}
            rx={0.28 * size}
            ry={0.16 * size}
            turn={-35}
            fill="#fff"
            o={0.55}
          />
        </LoopTransform>
      </PathMotion>
    )
  })

/**
 * The offsets in At bring the glyph roughly over the origin, about which the caller scales and
 * rocks it. In the beamed form the second head is the first one moved by 7, -1.5, and its stem
 * follows: 2.3 + 7 is 9.3 and -0.6 - 1.5 is -2.1. Move one and the other has to move too.
 */
function NoteGlyph({ beamed, color }: { beamed: boolean; color: string }) {
  // Holds no x or y, so spreading it after them leaves the second head's position alone.
  const head = { rx: 3, ry: 2.2, turn: -20, fill: color }
  return beamed ? (
    <At x={-4} y={4}>
      <Oval {...head} />
      <Oval x={7} y={-1.5} {...head} />
      <Line d="M2.3 -0.6V-10.5M9.3 -2.1V-12" stroke={color} sw={1.2} />
      <Line d="M2.8 -10.2L8.8 -11.5" stroke={color} sw={2.2} />
    </At>
  ) : (
    <At x={-1} y={4}>
      <Oval {...head} />
      <Line d="M2.3 -0.6V-10C3 -7.4 7.4 -7.4 6 -3.6" stroke={color} sw={1.2} />
    </At>
  )
}

/**
 * One note in three, by seed, is a beamed pair. Size is a scale from 0.8 to 1.25, applied inside
 * the rocking so that the swing's angle is the same for small and large notes.
 */
export const NoteParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(12, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 6, 3)
    const way = driftPath(
      x,
      trait(seed, 'start', 108, -8),
      trait(seed, 'end', 10, 18),
      signedSpread(seed, 5, 6),
    )
    return (
      <PathMotion d={way} t={timing}>
        <Rock deg={14} dur={trait(seed, 'wobble', 1.6, 0.9)} begin={timing.begin}>
          <At scale={trait(seed, 'size', 0.8, 0.45)}>
            <NoteGlyph beamed={seed % 3 === 0} color={cyclePick(NOTE_COLORS, seed)} />
          </At>
        </Rock>
      </PathMotion>
    )
  })

export const EmberParticles = ({ layer, R }: EffectProps) =>
  spreadParticles(20, layer, R, (seed, x) => {
    const timing = loopTiming(seed, 3, 2.6)
    // Embers end anywhere from y 16 to 46, a wider band than the other risers have, so some go out
    // well below the top.
    const way = driftPath(
      x,
      trait(seed, 'start', 112, -6),
      trait(seed, 'end', 16, 30),
      signedSpread(seed, 2, 4),
    )
    // The unit for the whole ember: with r 2 the halo has a radius of 5.2, the bright core 0.9,
    // and the tail hangs 8.4 below. The tail stays outside the flickering group and so keeps an
    // even opacity.
    const r = trait(seed, 'size', 1.1, 1.2)
    const color = cyclePick(EMBER_COLORS, seed)
    // The shrinking takes the path's own timing, so that one ember dwindles to 0.3 over exactly
    // one climb. The flicker runs on a much shorter loop of 0.5 to 1 second.
    return (
      <PathMotion d={way} t={timing} fade={[0, 0.1, 0.7, 1]}>
        <LoopTransform type="scale" values={[1, 0.3]} soft={false} {...timing}>
          <Shape d={path`M${-0.9 * r} 0L0 ${4.2 * r}L${0.9 * r} 0Z`} fill="#f97316" o={0.3} />
          <g>
            <Fade v={[1, 0.35, 1, 0.6, 1]} {...loopAttrs(trait(seed, 'wobble', 0.5, 0.5), timing.begin)} />
            <Dot r={2.6 * r} fill={color} o={0.22} />
            <Dot r={r} fill={color} />
            <Dot r={0.45 * r} fill="#fef3c7" />
          </g>
        </LoopTransform>
      </PathMotion>
    )
  })
