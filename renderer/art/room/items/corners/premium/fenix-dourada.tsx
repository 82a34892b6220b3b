/*
 * Draws a phoenix with beating wings above a bowl, surrounded by flames and embers. A single
 * feather outline is turned and stretched to make wings, tail and crest, and a single flame
 * outline makes all the fires. Tables at the top hold the angles, places and timings, and the
 * components below turn them into shapes. Gradients get ids from `uid`, so the fills must use the
 * same suffixes.
 */
import type { VariantColors } from '#shared/pet/furniture/types.ts'
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  Fade,
  GroundShadow,
  Line,
  Linear,
  Oval,
  Radial,
  Scaling,
  Shape,
  Turning,
  url,
} from '../../../../kit/index.ts'
import { DecorTwinkleStar } from '../../../blocks/decor-twinkle-star.tsx'
import { Speck } from '../../../blocks/speck.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

/**
 * Points straight up from its root at the origin and is exactly 30 long, the number that
 * `Feathers` divides by.
 */
const FEATHER = 'M0 0C-5-9-4.6-19 0-30C4.6-19 5-9 0 0Z'
/**
 * Also rooted at the origin, so scaling lets it grow upwards while its foot stays put.
 */
const FLAME = 'M0 0C-6.5-1-4.5-9-1-16Q0-10 3-7Q4.5-10 4-14C8-7 7-1 0 0Z'
const BRONZE = '#b45309'

/**
 * Degrees run clockwise from straight up: 0 is up, 90 is right and 180 is down.
 */
type Fan = readonly (readonly [degrees: number, length: number])[]
/**
 * Describes the right wing only, from nearly level to nearly upright; the left one is its mirror
 * image.
 */
const WING: Fan = [
  [88, 24],
  [70, 28],
  [52, 31],
  [34, 31],
  [16, 26],
]
/**
 * These angles fall midway between those of the long feathers, such as 79 between 88 and 70. The
 * shorter lengths leave the outer tips showing.
 */
const INNER_WING: Fan = [
  [79, 15],
  [61, 18],
  [43, 19],
  [25, 16],
]
/**
 * Balanced around 180 degrees, so the tail hangs evenly.
 */
const TAIL: Fan = [
  [135, 20],
  [157, 25],
  [180, 28],
  [203, 25],
  [225, 20],
]
const CREST: Fan = [
  [-26, 14],
  [0, 18],
  [26, 14],
]

/**
 * Most places are mirror pairs around x 211, such as 190 and 232, but the pairs differ in duration
 * and start, so the two sides do not flicker in step. An entry without `begin` passes it on as
 * undefined.
 */
const FLAMES = [
  { x: 190, y: 74, s: 0.9, dur: 1.1 },
  { x: 183, y: 82, s: 0.7, dur: 1.4, begin: 0.3 },
  { x: 232, y: 74, s: 0.9, dur: 1.2, begin: 0.5 },
  { x: 239, y: 82, s: 0.7, dur: 1.3, begin: 0.8 },
  { x: 199, y: 75, s: 0.6, dur: 1, begin: 0.2 },
  { x: 223, y: 75, s: 0.6, dur: 1.15, begin: 0.6 },
  { x: 211, y: 67, s: 0.75, dur: 0.95, begin: 0.1 },
  { x: 197, y: 129, s: 0.6, dur: 1.2 },
  { x: 225, y: 129, s: 0.6, dur: 1.05, begin: 0.4 },
]
/**
 * `drift` is the sideways distance covered by the end of the climb; negative values go left.
 */
const EMBERS = [
  { x: 194, y: 96, r: 1.3, begin: 0, drift: 6 },
  { x: 228, y: 92, r: 1.1, begin: 0.9, drift: -5 },
  { x: 205, y: 78, r: 1.2, begin: 1.7, drift: 4 },
  { x: 218, y: 84, r: 1.4, begin: 2.5, drift: -4 },
  { x: 186, y: 84, r: 1, begin: 3.1, drift: -6 },
  { x: 236, y: 100, r: 1.2, begin: 1.2, drift: 5 },
  { x: 211, y: 70, r: 1, begin: 3.6, drift: 2 },
]

/** Rooted at the origin. */
function Feathers({ fan, width = 1, fill }: { fan: Fan; width?: number; fill: string }) {
  // The second scale number turns a wanted length into a stretch of the outline: 24 gives 0.8.
  // `width` changes thickness only, and thus suits the slimmer inner feathers and crest.
  return each(fan, ([turn, length]) => (
    <At turn={turn} scale={[width, length / 30]}>
      <Shape d={FEATHER} fill={fill} />
    </At>
  ))
}

function FlickerFlame({
  x,
  y,
  s,
  dur,
  begin,
  c: [gold, red, pale],
}: (typeof FLAMES)[number] & { c: VariantColors }) {
  // The outer scale sets the size and the inner one flickers, growing taller as it narrows, then
  // squatter as it widens. It ends on the same 1 1 it starts from, so the loop does not jump. The
  // largest copy is painted first, leaving red visible around gold and pale.
  return (
    <At x={x} y={y} scale={s}>
      <Scaling v="1 1;0.82 1.22;1.08 0.92;1 1" d={dur} begin={begin}>
        <Shape d={FLAME} fill={red} />
        <Shape d={FLAME} fill={gold} transform="scale(0.72)" />
        <Shape d={FLAME} fill={pale} transform="scale(0.4)" />
      </Scaling>
    </At>
  )
}

export function FenixDouradaArt({ c, uid }: RoomArtProps) {
  const [gold, red, pale] = c
  // A reference to the gradient declared below with the same `-feather` suffix, shared by outer
  // wings, tail and crest.
  const plumage = url(`${uid}-feather`)
  // Wings and tail come before the body, which covers their roots. `Turning` sits inside
  // `BothSides`, so the wings beat as mirror images instead of leaning the same way. The halo's
  // last stop has opacity 0, so it fades out without an edge. For embers, `drift` is taken out
  // before the spread and becomes the path: a drift of 6 goes through (3, -14) to (6, -28).
  return (
    <g>
      <Radial
        id={`${uid}-halo`}
        stops={[
          [0, pale, 0.6],
          [0.55, gold, 0.25],
          [1, red, 0],
        ]}
      />
      <Linear id={`${uid}-feather`} dir="up" stops={[gold, red]} />
      <Linear id={`${uid}-inner`} dir="up" stops={[pale, gold]} />
      <GroundShadow cx={211} cy={143} rx={26} ry={3.6} o={0.25} />
      <Oval x={211} y={98} rx={34} ry={44} fill={url(`${uid}-halo`)}>
        <Fade v={[0.6, 1, 0.6]} d={3} />
      </Oval>
      <BothSides x={211}>
        <At x={216} y={98}>
          <Turning v={[-3, 4, -3]} d={2.6}>
            <Feathers fan={WING} fill={plumage} />
            <Feathers fan={INNER_WING} width={0.9} fill={url(`${uid}-inner`)} />
          </Turning>
        </At>
      </BothSides>
      <At x={211} y={112}>
        <Turning v={[-3, 3, -3]} d={3.2}>
          <Feathers fan={TAIL} fill={plumage} />
        </Turning>
      </At>
      <Line d="M207 112V127M215 112V127" stroke={BRONZE} sw={2.4} />
      <Line d="M203.5 127.5h7M211.5 127.5h7" stroke={BRONZE} sw={2} />

      <Oval x={211} y={101} rx={9.5} ry={14} fill={gold} />
      <Oval x={212} y={104} rx={5.5} ry={9} fill={pale} o={0.85} />
      <Line d="M207 97q4 3 8 0M207 103q4 3 8 0M208 109q3 2.6 6 0" stroke={red} sw={1} o={0.55} />
      <Line d="M205 96Q204 102 206 108" stroke="#fff" sw={1.4} o={0.4} />
      <Oval x={211} y={87} rx={4.6} ry={6.5} fill={gold} />
      <Dot x={211} y={79} r={5.6} fill={gold} />
      <Shape d="M215.5 77.6L222.5 80.2L215.5 82.8Z" fill={BRONZE} />
      <Dot x={213.6} y={78} r={1.4} fill="#451a03" />
      <Dot x={214} y={77.5} r={0.5} fill="#fff" />
      <At x={211} y={75}>
        <Feathers fan={CREST} width={0.75} fill={plumage} />
      </At>

      <Shape d="M194 141V132a3 3 0 0 1 3-3H225a3 3 0 0 1 3 3V141Z" fill="#44403c" />
      {each([131.5, 138.6], (y) => (
        <Box x={194} y={y} w={34} h={2.2} fill={gold} />
      ))}
      <Oval x={211} y={129} rx={17} ry={2.6} fill={pale} />
      <Oval x={211} y={128.6} rx={17} ry={2.6} stroke={gold} sw={0.8} />
      <Shape d="M198 136h5M219 136h5" stroke="#fff" sw={0.8} o={0.25} />

      {each(FLAMES, (flame) => (
        <FlickerFlame {...flame} c={c} />
      ))}
      {each(EMBERS, ({ drift, ...ember }, at) => (
        <Speck
          {...ember}
          fill={at % 2 ? red : pale}
          way={[
            [0, 0],
            [drift / 2, -14],
            [drift, -28],
          ]}
          dur={3.4}
        />
      ))}
      <DecorTwinkleStar x={188} y={64} s={3.4} fill="#fef9c3" dur={2.6} begin={0.3} />
      <DecorTwinkleStar x={236} y={66} s={3} fill="#fef9c3" dur={3.1} begin={1.4} />
      <DecorTwinkleStar x={211} y={116} s={2.4} dur={2.8} begin={2} />
    </g>
  )
}
