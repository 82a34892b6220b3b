/*
 * Draws a silk banner hung from a bronze rod, with a dragon floating in front of it beside a
 * flaming pearl. Folds, curls, waves and the passing shine are clipped to the cloth, while dragon,
 * pearl and tassels are painted outside the clip and may overlap its edges. The dragon's body
 * comes from a table of joined curves, and its head is a separate group set at the neck. Loops of
 * different lengths keep the parts from moving in step.
 */
import {
  AnimAttr,
  At,
  Box,
  Clip,
  Dot,
  each,
  Line,
  Linear,
  Oval,
  Radial,
  seriesPath,
  Shape,
  Sliding,
  Turning,
  TwinkleSparkle,
  url,
} from '../../../../kit/index.ts'
import { FlameShape } from '../../../blocks/flame-shape.tsx'
import { RunningGlint } from '../../../blocks/running-glint.tsx'
import { ShineBar } from '../../../blocks/shine-bar.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Sizes the silk, its clip and its gold border. The dashed inner border, the rod, the folds and
 * the tassels use their own numbers and have to be moved by hand if this changes.
 */
const CLOTH = { x: 35, y: 13, w: 50, h: 51 }
const BRONZE = '#a16207'
const OUTLINE = '#78350f'
const DEEP_RED = '#7f1d1d'
const MANE = '#ea580c'
/** From the tail to the neck. */
const SEGMENTS = [
  { d: 'M40 57C46 62 62 60 62 52', sw: 2.6 },
  { d: 'M62 52C62 45 42 47 42 40', sw: 3.8 },
  { d: 'M42 40C42 33 54 36 57 28', sw: 4.6 },
]
/**
 * The three body segments joined into one path, used for the highlight and the running glint. It
 * must repeat their curves exactly, or both will leave the body.
 */
const SPINE = 'M40 57C46 62 62 60 62 52C62 45 42 47 42 40C42 33 54 36 57 28'
/**
 * Entries are spread straight into At, so the keys have to be its prop names.
 */
const CURLS = [
  { x: 39, y: 22, scale: 1 },
  { x: 68, y: 40, scale: 1.2 },
  { x: 38, y: 31, scale: 0.9 },
  { x: 72, y: 56, scale: 1 },
]
/**
 * Ten arches of width 5 span 50, the full width of the cloth. The second row starts 2.5 further
 * right to stagger the crests, and the clip trims what passes the edge.
 */
const WAVES = 'q2.5-3 5 0'.repeat(10)
/**
 * The steps of one whisker share the same commands, M then Q, because SVG can only interpolate
 * between paths of matching structure. A step with another command would jump instead of bend.
 */
const WHISKERS = [
  { dur: 2.4, steps: ['M6 2Q2 8-6 7', 'M6 2Q0 10-6 9', 'M6 2Q4 7-6 6'] },
  { dur: 2.9, steps: ['M9 0Q6 6 0 10', 'M9 0Q8 5 0 9', 'M9 0Q4 8 0 12'] },
]
/**
 * Staggered delays within the common duration of 2.6 let the sparkles light up one after another.
 */
const TWINKLES = [
  { x: 41, y: 19, r: 3, begin: 0 },
  { x: 80, y: 52, r: 3.4, begin: 0.8 },
  { x: 70, y: 30, r: 2.4, begin: 1.5 },
  { x: 48, y: 52, r: 2.6, begin: 2.1 },
]

interface Threads {
  gold: string
  ivory: string
}

function Head({ gold, ivory }: Threads) {
  // Drawn facing right around its own origin, then turned by -30 and placed at (57, 27), just by
  // the spine's end at (57, 28). Moving the neck means moving this group too. The first whisker
  // step is repeated at the end so that the loop closes without a jump.
  return (
    <At x={57} y={27} turn={-30}>
      <Shape d="M0-3L-3-7L.5-6L0-9.5L3-6.5L5-9L5.5-4Z" fill={MANE} />
      <Line d="M0-5Q-2-9-6.5-10M2.5-5.6Q2-10-1-12" stroke={ivory} sw={1.2} />
      <Shape
        d="M-3 0C-4-5 2-6.5 6-4.5Q11-4.5 11.4-1.5Q11.5 1 7 1.8Q0 4-3 0Z"
        fill={gold}
        stroke={OUTLINE}
        sw={0.5}
      />
      <Line d="M-1-3.6Q4-5.5 9-3.4" stroke={ivory} sw={0.7} />
      <Shape d="M4 .4Q7 1.3 10-.2M8 .7L8.5 2L9.1 .9" stroke={DEEP_RED} sw={0.45} />
      <Dot x={3.6} y={-2.2} r={1.3} fill="#fff7ed" />
      <Dot x={3.9} y={-2.2} r={0.65} fill={DEEP_RED} />
      <Line d="M2-3.9L5.6-3.2" stroke={OUTLINE} sw={0.6} />
      <Dot x={9.6} y={-2.4} r={0.4} fill={OUTLINE} />
      {each(WHISKERS, ({ dur, steps }) => (
        <Line d={steps[0]} stroke={ivory} sw={0.7}>
          <AnimAttr a="d" v={[...steps, steps[0]]} d={dur} />
        </Line>
      ))}
    </At>
  )
}

function Dragon({ gold, ivory }: Threads) {
  // The body is built in full passes, all outlines, then all gold, then the scale dashes. Doing
  // each segment completely in turn would lay the next outline across the gold at the joints. An
  // outline is 1.4 wider than its segment, so 0.7 shows on either side. Head and paws are inside
  // the sliding group and float with the body.
  return (
    <Sliding v="0 0;0.6 -1.2;0 0" d={4}>
      <Shape d="M41 57Q39 55 36.5 55.5L38 57L36 58.5L38.5 58.5L38 60Q41 59.5 41 57Z" fill={MANE} />
      {each(SEGMENTS, ({ d, sw }) => (
        <Line d={d} stroke={OUTLINE} sw={sw + 1.4} />
      ))}
      {each(SEGMENTS, (segment) => (
        <Line {...segment} stroke={gold} />
      ))}
      {each(SEGMENTS, (segment) => (
        <Shape {...segment} stroke="#b45309" strokeDasharray="0.7 2.3" />
      ))}
      <Line d={SPINE} transform="translate(-0.5 -0.9)" stroke={ivory} sw={0.9} o={0.55} />
      <RunningGlint d={SPINE} length={9} open sw={1.8} o={0.85} dur={4.5} />
      <Line d="M52 47Q55 51 52 55M48.6 34Q45 32 41 34" stroke={gold} sw={1.4} />
      {each(
        [
          { x: 52, y: 55.4, turn: 100 },
          { x: 40.6, y: 34.2, turn: 180 },
        ],
        (paw) => (
          <At {...paw}>
            <Line d="M0 0L2-1M0 0L2.2 .4M0 0L1.6 1.6" stroke={gold} sw={0.7} />
          </At>
        ),
      )}
      <Head gold={gold} ivory={ivory} />
    </Sliding>
  )
}

export function DragaoSedaArt({ c: [silk, gold, ivory], uid }: RoomArtProps) {
  // Leaves out the stroke width, which each gilded piece sets to suit its size.
  const gilt = { fill: gold, stroke: BRONZE }
  // The gold border is drawn after the clip, which would otherwise cut off the outer half of its
  // stroke. The three flames turn about (75, 20), the pearl's centre and also their base, so they
  // fan out at -40, 0 and 40 degrees from behind it. Each tassel is moved to the hem at y 64 first
  // and turned inside that group, so it swings from the top of its thread.
  return (
    <g>
      <Linear id={`${uid}-silk`} dir={[0, 0, 0.3, 1]} stops={[silk, DEEP_RED]} />
      <Radial
        id={`${uid}-pearl`}
        stops={[
          [0, '#fff'],
          [0.55, ivory],
          [1, gold],
        ]}
      />
      <Shape d="M38 10Q60 3 82 10" stroke={ivory} sw={0.8} />
      <Dot x={60} y={6.9} r={1.3} fill={gold} />
      <Box x={31} y={9.5} w={58} h={3.6} r={1.8} {...gilt} sw={0.5} />
      <Box x={31} y={9.9} w={58} h={1} r={0.5} fill="#fff" o={0.4} />
      {each([30.5, 89.5], (x) => (
        <Dot x={x} y={11.3} r={2.6} {...gilt} sw={0.5} />
      ))}

      <Box {...CLOTH} fill={url(`${uid}-silk`)} />
      <Clip id={`${uid}-cloth`} shape={<Box {...CLOTH} />}>
        <Shape d={seriesPath(5, (fold) => `M${43 + 8 * fold} 13V64`)} stroke="#000" sw={3} o={0.1} />
        {each(CURLS, (curl) => (
          <At {...curl}>
            <Line
              d="M0 0C0-2.7 3.6-2.7 3.6 0C3.6 2 .8 2 .8 0M3.6 0Q7.5-1.5 7 1.6"
              stroke={gold}
              sw={0.8}
              o={0.4}
            />
          </At>
        ))}
        <Shape d={`M35 60${WAVES}`} stroke={gold} sw={0.6} o={0.5} />
        <Shape d={`M37.5 62.4${WAVES}`} stroke={gold} sw={0.6} o={0.4} />
        <ShineBar from={20} to={88} y={8} w={9} h={62} o={0.14} turn={[18, 60, 40]} dur={6} sweep={0.5} />
      </Clip>
      <Box {...CLOTH} stroke={gold} sw={1.6} />
      <Box x={37.4} y={15.4} w={45.2} h={46.2} stroke={ivory} sw={0.5} strokeDasharray="1.6 1.2" o={0.8} />

      <Sliding v="0 0;1.2 -1;0 0" d={3}>
        {each([-40, 0, 40], (angle, at) => (
          <At turn={[angle, 75, 20]} o={0.85}>
            <FlameShape cx={75} base={20} h={11} w={3.2} fill={gold} dur={0.8} begin={0.2 * at} />
          </At>
        ))}
        <Dot x={75} y={20} r={5} fill={ivory} o={0.3}>
          <AnimAttr a="r" v={[5, 7.4, 5]} d={2} />
        </Dot>
        <Dot x={75} y={20} r={3.8} fill={url(`${uid}-pearl`)} stroke={BRONZE} sw={0.4} />
        <Dot x={74} y={19} r={0.9} fill="#fff" />
      </Sliding>
      <Dragon gold={gold} ivory={ivory} />
      {each(TWINKLES, (twinkle) => (
        <TwinkleSparkle {...twinkle} fill={ivory} dur={2.6} />
      ))}
      {each([41, 60, 79], (x, at) => (
        <At x={x} y={64}>
          <Turning v={[-3, 3, -3]} d={3} begin={0.5 * at}>
            <Shape d="M0 0V2.2" stroke={gold} sw={0.8} />
            <Oval y={3.4} rx={1.6} ry={1.9} {...gilt} sw={0.4} />
            <Line d="M-1.2 5L-1.6 8M0 5.2V8.4M1.2 5L1.6 8" stroke="#facc15" sw={0.7} />
          </Turning>
        </At>
      ))}
    </g>
  )
}
