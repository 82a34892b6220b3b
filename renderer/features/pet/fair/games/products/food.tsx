/*
 * Holds the vector drawings of the edible and sea products, one function per key. Each takes a
 * prefix p, defines its gradients through Ball or Tall under ids that begin with it, and then
 * refers to them with url. The caller has to give a different prefix to each drawing on a page,
 * since a repeated id could make one product take another's colours. The coordinates fit a square
 * of about 64 units with its middle at 32. Shapes paint in the order written, so parts that lie
 * behind come first and the Shine highlight last.
 */
import { At, Box, Dot, each, Line, Oval, Shape, times, url } from '#art/kit/index.ts'
import { Ball, type ProductDrawing, Shine, Tall } from './paint.tsx'

/**
 * Rows of three, two and one, listed from the top. The centres are about 12 apart and each grape
 * has a radius of 8, so they overlap and the lower rows lie in front.
 */
const GRAPES = [
  [20, 27],
  [32, 25],
  [44, 27],
  [26, 37],
  [38, 37],
  [32, 47],
] as const

/**
 * Positions on the flesh of the slice; the x also sets how far a seed leans.
 */
const SEEDS = [
  [19, 33],
  [27, 39],
  [32, 30],
  [37, 40],
  [45, 33],
] as const

/**
 * With satisfies, each entry is checked as a ProductDrawing and p gets its type from it, while the
 * object keeps its exact keys for code that looks them up.
 */
export const FOOD = {
  // The outline begins and ends in the dip at 32 21. The dark oval shades that dip and the stem
  // rises from the same point, so the three have to move together.
  maca: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#ff8a7d', '#ef4444', '#b91c1c']} />
      <Shape
        d="M32 21C24 13 8 17 8 34C8 48 18 59 27 58Q32 56 37 58C46 59 56 48 56 34C56 17 40 13 32 21Z"
        fill={url(`${p}a`)}
      />
      <Oval x={32} y={21.5} rx={7} ry={2.4} fill="#991b1b" o={0.55} />
      <Line d="M32 21Q31 13 35 7" stroke="#78350f" sw={3.2} />
      <Shape d="M34 15Q41 4 52 8Q48 19 34 15Z" fill="#22c55e" />
      <Line d="M37 14Q43 11 48 9.6" stroke="#15803d" sw={1.2} />
      <Shine d="M15 34Q16 25 22 22" />
    </>
  ),
  // Two fruits share one stalk. The rear one is painted first in a flat colour, the front one over
  // it with the gradient, and the brown cap comes after both to hide where their top ends meet.
  banana: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#fef08a', '#facc15', '#ca8a04']} />
      <Shape d="M22 9C34 22 47 27 58 20Q61 19 60 23C55 41 28 42 16 12Z" fill="#eab308" />
      <Shape
        d="M11 11Q17 6 20 10C19 30 33 45 56 43Q60 44 57 48C42 62 8 56 11 11Z"
        fill={url(`${p}a`)}
        stroke="#b98005"
        sw={1.2}
      />
      <Line d="M15 15C16 34 28 48 50 48" stroke="#ca8a04" sw={1.6} o={0.7} />
      <Shape d="M10 13L9 5Q14 2 18 5L21 11Q15 15 10 13Z" fill="#7c5a12" />
      <Dot x={57} y={45.6} r={2.4} fill="#5b3d0c" />
      <Shine d="M14 26Q17 39 25 46" />
    </>
  ),
  // One gradient serves all six grapes. Grape and highlight are painted as a pair, so the next
  // grape covers both where it overlaps. The stem and leaf come first and end up behind the top
  // row.
  uva: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#dcb3ff', '#a855f7', '#6b21a8']} />
      <Line d="M32 20Q31 12 36 6" stroke="#78350f" sw={3} />
      <Shape d="M34 14Q38 4 50 6Q54 12 49 19Q40 20 34 14Z" fill="#4ade80" />
      <Line d="M38 13Q44 11 49 11" stroke="#15803d" sw={1.2} />
      {each(GRAPES, ([x, y]) => (
        <>
          <Dot x={x} y={y} r={8} fill={url(`${p}a`)} stroke="#581c87" sw={0.9} />
          <Dot x={x - 2.6} y={y - 3} r={1.7} fill="#fff" o={0.7} />
        </>
      ))}
    </>
  ),
  // The rind is made of nested shapes, each smaller than the one before. Their lowest points are
  // at 57, 54, 50.5 and 47, so the part left uncovered shows as a band 3 to 3.5 thick. Painted in
  // another order, the bigger ones would hide the rest. A seed turns by its distance from the
  // middle in degrees: -13 at x 19, 0 at x 32 and 13 at x 45, so they fan out.
  melancia: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#ff7d86', '#e11d48']} />
      <Shape d="M4 24H60C60 44 48 57 32 57S4 44 4 24Z" fill="#15803d" />
      <Shape d="M6.5 24H57.5C57 42 46 54 32 54S7 42 6.5 24Z" fill="#22c55e" />
      <Shape d="M9.5 24H54.5C54 40 44 50.5 32 50.5S10 40 9.5 24Z" fill="#dcfce7" />
      <Shape d="M12 23H52C51.6 38 43 47 32 47S12.4 38 12 23Z" fill={url(`${p}a`)} />
      {each(SEEDS, ([x, y]) => (
        <Oval x={x} y={y} rx={1.5} ry={2.5} turn={x - 32} fill="#3b0a14" />
      ))}
      <Line d="M11 40L15 44M23 52L24 55M41 52L40 55M53 40L49 44" stroke="#166534" sw={1.6} />
      <Shine d="M16 27Q17 34 21 39" o={0.45} />
    </>
  ),
  // The stick starts at y 38, above the disc's lower edge at 43, and is painted first so that the
  // disc hides its end. The swirl is one blade turned six times by 60 degrees about 32 24, the
  // disc's centre. Its tip just reaches the radius of 19, and the outline is drawn afterwards to
  // cover the tips.
  pirulito: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#ff9aac', '#f43f5e', '#be123c']} />
      <Line d="M32 38V59" stroke="#cbd5e1" sw={5} />
      <Line d="M31 40V58" stroke="#fff" sw={2} />
      <Dot x={32} y={24} r={19} fill={url(`${p}a`)} />
      {times(6, (turn) => (
        <Shape
          d="M32 24Q38 12 33 5Q42 5 46.6 11.6Q44 22 32 24Z"
          turn={[60 * turn, 32, 24]}
          fill="#fff1f2"
          o={0.9}
        />
      ))}
      <Dot x={32} y={24} r={19} stroke="#9f1239" sw={1.4} />
      <Shape d="M32 44Q22 38 21 45Q21 51 32 46Q43 51 43 45Q42 38 32 44Z" fill="#fbbf24" />
      <Dot x={32} y={45} r={2.6} fill="#d97706" />
      <Shine d="M17 20Q19 12 26 9" o={0.7} />
    </>
  ),
  // The frosting needs its own gradient and comes after the cup, because its wavy lower edge hangs
  // over the cup's top at y 36. A sprinkle's angle is 30 times its x, which scatters them without
  // extra data: x 29 gives 870, the same as 150 degrees. Moving a sprinkle sideways by 1 therefore
  // also turns it by 30.
  cupcake: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#fbd5ea', '#f472b6']} />
      <Tall id={`${p}b`} stops={['#fcd34d', '#d97706']} />
      <Shape d="M13 36H51L46 58H18Z" fill={url(`${p}b`)} />
      <Line d="M20 38L23 57M28 38L29 57M36 38L35 57M44 38L41 57" stroke="#92400e" sw={1.4} o={0.6} />
      <Shape
        d="M10 38Q6 30 14 27Q13 18 22 18Q24 9 32 9Q40 9 42 18Q51 18 50 27Q58 30 54 38Q48 42 43 38Q38 43 32 38Q26 43 21 38Q16 42 10 38Z"
        fill={url(`${p}a`)}
      />
      <Line d="M16 28Q30 34 48 27M23 19Q32 24 42 18" stroke="#db2777" sw={1.6} o={0.45} />
      {each(
        [
          [18, 32, '#38bdf8'],
          [29, 28, '#facc15'],
          [40, 31, '#4ade80'],
          [34, 20, '#a78bfa'],
          [46, 34, '#fff'],
        ] as const,
        ([x, y, color]) => (
          <Box x={x} y={y} w={4.6} h={1.9} r={0.9} turn={30 * x} fill={color} />
        ),
      )}
      <Dot x={32} y={8.6} r={4.8} fill="#e11d48" />
      <Line d="M33 5Q35 2 39 2" stroke="#15803d" sw={1.6} />
      <Shine d="M16 29Q17 24 21 23" />
    </>
  ),
  // The twisted ends reach in to x 20 and 44, while the sweet covers 15 to 49. Painting it after
  // them hides their points and the inner ends of the creases.
  bala: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#fde68a', '#f59e0b', '#b45309']} />
      <Shape d="M20 32L4 20Q8 28 4 32Q8 37 4 45Z" fill="#fbbf24" stroke="#b45309" sw={1.2} />
      <Shape d="M44 32L60 20Q56 28 60 32Q56 37 60 45Z" fill="#fbbf24" stroke="#b45309" sw={1.2} />
      <Line d="M18 32L8 27M18 33L8 38M46 32L56 27M46 33L56 38" stroke="#d97706" sw={1.2} />
      <Oval x={32} y={32.5} rx={17} ry={15} fill={url(`${p}a`)} />
      <Line d="M24 20Q19 32 24 45M32 18V47M40 20Q45 32 40 45" stroke="#fff7ed" sw={2} o={0.5} />
      <Shape d="M32 24L38.5 28V36L32 40L25.5 36V28Z" fill="#fcd34d" stroke="#92400e" sw={1.6} />
      <Shine d="M19 29Q21 22 27 20" />
    </>
  ),
  // Six pieces in two rows of three: the remainder by 3 gives the column and the whole part the
  // row. Piece 4 is column 1, row 1, so it sits at x 27, y 24. Steps of 12 and 13 leave gaps of
  // 1.6 between pieces. The wrapper comes later, and its torn edge covers the bar's bottom at y
  // 40.
  chocolate: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#a9582a', '#6b2f0c']} />
      <Shape d="M13 8H42L45 12L48 10L51 14V40H13Z" fill="#5a260a" />
      {times(6, (at) => (
        <>
          <Box
            x={15 + 12 * (at % 3)}
            y={11 + 13 * Math.floor(at / 3)}
            w={10.4}
            h={11.4}
            r={1.6}
            fill={url(`${p}a`)}
          />
          <Line
            d={`M${17 + 12 * (at % 3)} ${20 + 13 * Math.floor(at / 3)}V${13 + 13 * Math.floor(at / 3)}H${23 + 12 * (at % 3)}`}
            stroke="#d38a57"
            sw={1.1}
            o={0.8}
          />
        </>
      ))}
      <Shape
        d="M10 36L15 39L20 35L26 39L32 35L38 39L44 35L49 39L54 36V56Q54 59 51 59H13Q10 59 10 56Z"
        fill="#e2e8f0"
      />
      <Shape d="M10 42H54V56Q54 59 51 59H13Q10 59 10 56Z" fill="#dc2626" />
      <Box x={10} y={47} w={44} h={6} fill="#fde68a" />
      <Shine d="M14 45V56" o={0.4} />
    </>
  ),
  // Tail and fins come before the body, which covers their roots; the pale patches, gill line and
  // scales have to follow it to be seen. The three scales repeat one relative curve from different
  // starting points, so a scale can be moved by its first pair of numbers alone.
  carpa: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#fde3a7', '#f59e0b', '#c2570c']} />
      <Shape d="M45 34Q54 18 61 20Q57 32 60 46Q52 48 45 36Z" fill="#f97316" />
      <Line d="M49 33L57 24M50 35L57 41" stroke="#fed7aa" sw={1.2} />
      <Shape d="M22 21Q31 10 42 23Z" fill="#ea580c" />
      <Shape d="M25 45Q30 55 38 44Z" fill="#fb923c" />
      <Shape d="M3 34Q14 18 30 19Q44 22 50 34.5Q42 47 28 48Q12 47 3 34Z" fill={url(`${p}a`)} />
      <Shape d="M20 20Q31 17 37 22Q33 31 24 29Q18 26 20 20Z" fill="#fffbeb" />
      <Shape d="M34 40Q40 34 46 38Q41 46 34 46Z" fill="#fffbeb" />
      <Line d="M17 25Q21 34 17 43" stroke="#9a3412" sw={1.5} />
      <Line d="M27 33q3 2 0 5M33 31q3 2 0 5M39 30q3 2 0 5" stroke="#c2410c" sw={1.2} />
      <Dot x={11} y={31} r={2.7} fill="#fff" />
      <Dot x={10.6} y={31} r={1.6} fill="#1f2937" />
      <Line d="M5 37Q4 41 1.6 42" stroke="#c2570c" sw={1.2} />
      <Shine d="M22 24Q29 21 35 24" o={0.4} />
    </>
  ),
  // Built in the same order as carpa, with the tail and fins under the body. The spots keep to y
  // 26 to 31, on the darker back, and the pupil sits 0.4 left of the eye's white so that it looks
  // ahead.
  salmao: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#94a3b8', '#fb7185', '#ffe4e6']} />
      <Shape d="M46 33L61 20Q56 33 61 46Z" fill="#be5568" />
      <Line d="M50 33L57 26M50 34L57 41" stroke="#fecdd3" sw={1.2} />
      <Shape d="M24 22L34 13L38 23Z" fill="#64748b" />
      <Shape d="M30 43L36 52L41 41Z" fill="#e26c80" />
      <Shape d="M3 36Q9 21 27 21Q42 22 52 33Q41 45 26 45Q9 46 3 36Z" fill={url(`${p}a`)} />
      <Line d="M17 25Q21 34 16 43" stroke="#9f3a4d" sw={1.6} />
      <Line d="M3.4 37Q8 39 12 37" stroke="#7f1d2d" sw={1.4} />
      {each(
        [
          [24, 26],
          [30, 28],
          [36, 27],
          [41, 30],
          [27, 31],
        ] as const,
        ([x, y]) => (
          <Dot x={x} y={y} r={1.1} fill="#475569" />
        ),
      )}
      <Dot x={11} y={31} r={2.8} fill="#fff" />
      <Dot x={10.6} y={31} r={1.7} fill="#1f2937" />
      <Shine d="M22 41Q32 42 41 37" />
    </>
  ),
  // Uses three gradients: upper shell, lower shell and pearl. The lower shell is painted over the
  // bottom of the upper one, which closes the hinge. The pearl spans y 23 to 45 and crosses the
  // lower shell's rim at about 44, so it has to come after both shells.
  perola: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#a78bca', '#6d5a8f']} />
      <Tall id={`${p}b`} stops={['#cbb4e3', '#8b6fb0']} />
      <Ball id={`${p}c`} stops={['#fff', '#e0f2fe', '#8fb8d8']} />
      <Shape d="M8 36Q5 9 32 7Q59 9 56 36Q44 42 32 41Q20 42 8 36Z" fill={url(`${p}a`)} />
      <Shape d="M13 35Q12 14 32 12Q52 14 51 35Q40 40 32 39Q24 40 13 35Z" fill="#f5e9ff" />
      <Line d="M32 13V34M22 16L27 34M42 16L37 34M15 24L23 35M49 24L41 35" stroke="#cbb4e3" sw={1.4} />
      <Shape d="M6 39Q18 45 32 44Q46 45 58 39Q55 58 32 58Q9 58 6 39Z" fill={url(`${p}b`)} />
      <Line d="M20 45L23 56M32 45.6V57M44 45L41 56" stroke="#6d5a8f" sw={1.3} />
      <Dot x={32} y={34} r={11} fill={url(`${p}c`)} />
      <Dot x={28} y={30} r={3} fill="#fff" />
      <Shine d="M11 45Q13 51 19 54" />
    </>
  ),
  // The ribs spread from almost one point near 32 51 up to the rim. The base piece is painted
  // after them and covers the spot where they meet; it is drawn around its own origin and put in
  // place by At.
  concha: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#fff1e0', '#fdba74', '#ea8a4b']} />
      <Shape
        d="M27 52L12 44Q4 36 6 26Q8 22 12 23Q12 13 20 12Q23 6 32 7Q41 6 44 12Q52 13 52 23Q56 22 58 26Q60 36 52 44L37 52Z"
        fill={url(`${p}a`)}
        stroke="#c2612a"
        sw={1.4}
      />
      <Line d="M31 51L13 24M31 51L21 13M32 51V8M33 51L43 13M33 51L51 24" stroke="#d9743a" sw={1.8} o={0.7} />
      <Line d="M12 34Q32 22 52 34M18 43Q32 34 46 43" stroke="#fff7ed" sw={1.5} o={0.7} />
      <At x={32} y={54}>
        <Shape d="M-11-4H11Q10 4 0 4.4Q-10 4-11-4Z" fill="#f08c4e" stroke="#c2612a" sw={1.2} />
      </At>
      <Shine d="M11 31Q12 20 19 17" />
    </>
  ),
} satisfies Record<string, ProductDrawing>
