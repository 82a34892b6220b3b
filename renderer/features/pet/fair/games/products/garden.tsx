/*
 * Holds the vector drawings of the flowers, toys and found objects, one function per key, in the
 * same form as the food drawings. Each gets a prefix p and starts the ids of its gradients with
 * it, so that drawings on one page don't take each other's colours. The three tables and Stem feed
 * the drawings that repeat a part. Shapes paint in the order written, so stems, ears and other
 * parts that lie behind come before what covers them.
 */
import { Box, Dot, each, fivePointStarPath, Line, Oval, Shape, times, url } from '#art/kit/index.ts'
import { Ball, type ProductDrawing, Shine, Tall } from './paint.tsx'

/**
 * The foot stays at y 59 and the leaves at a fixed height; from moves only the upper end. It has
 * to be painted before the flower, which hides that end. Its colours are flat, so it needs no id
 * prefix.
 */
const Stem = ({ from = 34 }: { from?: number }) => (
  <>
    <Line d={`M32 ${from}Q31 48 32 59`} stroke="#15803d" sw={3.4} />
    <Shape d="M32 52Q20 53 16 42Q28 41 32 52Z" fill="#22c55e" />
    <Shape d="M32 56Q45 56 48 45Q36 45 32 56Z" fill="#16a34a" />
    <Line d="M29 49.6Q23 46 19.6 44M35 53.4Q41 49.6 45 47.4" stroke="#14532d" sw={1} o={0.6} />
  </>
)

/**
 * Centre and radius of each floret, from the tip down. The order matters: each lower floret
 * overlaps the ones above it.
 */
const FLORETS = [
  [32, 6, 3.6],
  [28, 12, 4.2],
  [36, 12, 4.2],
  [32, 17, 4.6],
  [26, 21, 4.6],
  [38, 21, 4.6],
  [32, 26, 5],
  [26, 31, 4.6],
  [38, 31, 4.6],
  [32, 36, 4.4],
] as const

/**
 * Top left corner, colour and letter. Blocks are 25 wide and 23 high, so the upper one spans y 12
 * to 35 and rests on the two that start at 36; its x of 19.5 centres it on 32. The letter is also
 * part of a gradient id, so no two blocks may share one.
 */
const BLOCKS = [
  [6, 36, '#3b82f6', 'A'],
  [33, 36, '#22c55e', 'B'],
  [19.5, 12, '#f43f5e', 'C'],
] as const

export const GARDEN_AND_TOYS = {
  // The petal folds are one path of three strokes, each starting further in than the last, which
  // makes the spiral. The green piece under the bloom is painted after the disc and hides where it
  // meets the stem at y 34.
  rosa: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#ff8da6', '#e11d48', '#9f1239']} />
      <Stem />
      <Shape
        d="M14 20Q10 34 24 38Q32 42 40 38Q54 34 50 20Q44 26 40 18Q32 24 24 18Q20 26 14 20Z"
        fill="#be123c"
      />
      <Dot x={32} y={20} r={15.5} fill={url(`${p}a`)} />
      <Line
        d="M20 16Q22 30 34 31Q46 28 43 15M25 10Q23 22 33 25Q42 22 39 11M29 13Q28 19 33 20Q37 18 35 13Q32 11 29 13"
        stroke="#881337"
        sw={1.9}
        o={0.75}
      />
      <Shape d="M23 36L32 33L41 36L36 41H28Z" fill="#16a34a" />
      <Shine d="M19 21Q19 12 25 8" />
    </>
  ),
  // Twelve petals stand 30 degrees apart about 32 23. The number has to stay even, or the first
  // and last petal would be neighbours of the same colour. Each petal starts just past the centre,
  // and the disc, painted next, covers the crowded bases and the stem's end at y 30. The eight
  // seeds circle the same point at a distance of 5.6, well inside the disc's 9.6.
  girassol: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#a16207', '#713f12', '#3f1d08']} />
      <Stem from={30} />
      {times(12, (petal) => (
        <Shape
          d="M32 24Q26 12 32 2Q38 12 32 24Z"
          turn={[30 * petal, 32, 23]}
          fill={petal % 2 ? '#eab308' : '#fde047'}
          stroke="#b7860b"
          sw={0.7}
        />
      ))}
      <Dot x={32} y={23} r={9.6} fill={url(`${p}a`)} />
      {times(8, (seed) => (
        <Dot x={32} y={17.4} r={1.1} turn={[45 * seed, 32, 23]} fill="#fbbf24" o={0.75} />
      ))}
      <Dot x={32} y={23} r={2} fill="#fbbf24" o={0.7} />
      <Shine d="M25.6 21Q27 17 31 16" o={0.35} />
    </>
  ),
  // The side petals mirror each other about x 32: an x on one side is 64 minus that on the other,
  // such as 14 and 50. A change to one needs the same change in the other. The middle petal comes
  // last and overlaps both.
  tulipa: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#fbcfe8', '#f472b6', '#be185d']} />
      <Stem />
      <Shape d="M14 8Q22 12 26 22L22 36Q12 30 14 8Z" fill="#db2777" />
      <Shape d="M50 8Q42 12 38 22L42 36Q52 30 50 8Z" fill="#db2777" />
      <Shape d="M32 4Q47 16 43 32Q40 39 32 39T21 32Q17 16 32 4Z" fill={url(`${p}a`)} />
      <Line d="M32 8Q35 22 32 36M24 18Q23 28 28 36M40 18Q41 28 36 36" stroke="#9d174d" sw={1.3} o={0.5} />
      <Shine d="M23 25Q23 17 29 11" />
    </>
  ),
  // The stem runs up to y 8 here, behind the whole spike, so that no gap opens between florets.
  // The tie at y 40 to 45 is painted over the stem just below the lowest floret.
  lavanda: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#ede9fe', '#a78bfa', '#6d28d9']} />
      <Stem from={8} />
      {each(FLORETS, ([x, y, r]) => (
        <>
          <Oval x={x} y={y} rx={r} ry={r * 1.12} fill={url(`${p}a`)} stroke="#6d28d9" sw={0.7} />
          <Dot x={x - 1} y={y - 1.4} r={1} fill="#fff" o={0.65} />
        </>
      ))}
      <Shape d="M24 40Q32 37 40 40L37 45H27Z" fill="#f9a8d4" stroke="#be185d" sw={1} />
    </>
  ),
  // Ears and feet come from one pass over 18 and 46, the ears' x on either side of the middle. The
  // feet move 3 inwards, to 21 and 43. Head and muzzle are painted after this pass, so the head
  // covers the inner part of the ears and the top of the body.
  ursinho: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#e2944d', '#b45309', '#78350f']} />
      <Oval x={32} y={47} rx={15} ry={12} fill={url(`${p}a`)} />
      <Oval x={17.6} y={44} rx={5} ry={7} turn={32} fill="#a34c0b" />
      <Oval x={46.4} y={44} rx={5} ry={7} turn={-32} fill="#a34c0b" />
      <Oval x={32} y={49} rx={8.6} ry={8} fill="#f3cf9b" />
      {each([18, 46], (x) => (
        <>
          <Dot x={x} y={10.6} r={6.6} fill="#a34c0b" />
          <Dot x={x} y={11} r={3.5} fill="#f3cf9b" />
          <Oval x={x + (x < 32 ? 3 : -3)} y={56} rx={6.6} ry={4.6} fill="#a34c0b" />
          <Dot x={x + (x < 32 ? 3 : -3)} y={56} r={2.3} fill="#f3cf9b" />
        </>
      ))}
      <Dot x={32} y={21} r={16} fill={url(`${p}a`)} />
      <Oval x={32} y={26} rx={7.6} ry={6} fill="#f3cf9b" />
      <Dot x={25.4} y={18.6} r={2.2} fill="#27150a" />
      <Dot x={38.6} y={18.6} r={2.2} fill="#27150a" />
      <Oval x={32} y={23.6} rx={2.6} ry={1.9} fill="#27150a" />
      <Line d="M32 25V27.4M28.6 28Q32 30.6 35.4 28" stroke="#27150a" sw={1.4} />
      <Shape d="M32 38L23 34V42ZM32 38L41 34V42Z" fill="#e11d48" />
      <Dot x={32} y={38} r={2.3} fill="#9f1239" />
      <Shine d="M19 19Q20 11 27 8.6" o={0.4} />
    </>
  ),
  // The peg goes down to y 17 and is painted before the body, whose top at 14 hides its end. The
  // yellow and blue bands repeat the slant of the body's sides, so a new body outline needs new
  // bands. The metal tip covers the body's flat bottom at 57, and the grey arcs lie outside the
  // body to suggest spinning.
  piao: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#fca5a5', '#ef4444', '#991b1b']} />
      <Box x={29.4} y={3} w={5.2} h={14} r={2.4} fill="#d9a066" stroke="#7a4a1f" sw={1} />
      <Shape d="M6 24Q9 14 32 14T58 24Q56 42 34 57H30Q8 42 6 24Z" fill={url(`${p}a`)} />
      <Shape
        d="M6.4 27Q20 34 32 34T57.6 27Q56.6 32 53.6 36.6Q43 41 32 41T10.4 36.6Q7.4 32 6.4 27Z"
        fill="#fde047"
      />
      <Shape d="M17 44.6Q25 47 32 47T47 44.6L41.6 50.6Q37 52 32 52T22.4 50.6Z" fill="#38bdf8" />
      <Oval x={32} y={18} rx={11} ry={3} fill="#7f1d1d" o={0.5} />
      <Shape d="M29.6 55H34.4L32 61Z" fill="#94a3b8" stroke="#475569" sw={0.9} />
      <Line d="M3 42Q5 50 12 54M61 42Q59 50 52 54" stroke="#94a3b8" sw={1.8} o={0.8} />
      <Shine d="M11 24Q15 19 23 18" />
    </>
  ),
  // Each block defines its own gradient, from white to its colour, for the strip along its top.
  // The letter is anchored by its middle at x + 12.5, half the block's width, so it stays centred
  // whatever its shape.
  blocos: (p) => (
    <>
      {each(BLOCKS, ([x, y, color, letter]) => (
        <>
          <Tall id={`${p}${letter}`} stops={['#fff', color]} />
          <Box x={x} y={y} w={25} h={23} r={3.4} fill={color} stroke="#1e293b" sw={1.3} />
          <Box x={x + 1.4} y={y + 1.4} w={22.2} h={7} r={2.4} fill={url(`${p}${letter}`)} o={0.45} />
          <Box x={x + 4} y={y + 3.6} w={17} h={16} r={2} fill="#fffbeb" o={0.94} />
          <text x={x + 12.5} y={y + 17} textAnchor="middle" fontSize={15} fontWeight={900} fill={color}>
            {letter}
          </text>
        </>
      ))}
      <Shape d={fivePointStarPath(53, 17, 6)} fill="#facc15" stroke="#a16207" sw={1} />
    </>
  ),
  // Body and head share one gradient. The beak starts at x 50, inside the head's edge at 52.6, and
  // is painted later so that no gap shows. The pupil lies 1 to the right of the eye's white, which
  // makes it look the way the beak points.
  patinho: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#fef9a8', '#facc15', '#c98a04']} />
      <Shape
        d="M4 34Q9 38 17 36Q24 34 29 36H51Q60 38 56 48Q51 58 33 58T8 50Q3 43 4 34Z"
        fill={url(`${p}a`)}
      />
      <Dot x={38} y={21} r={14.6} fill={url(`${p}a`)} />
      <Shape d="M50 19Q61 17 61 22Q60 27 50 27Q47 23 50 19Z" fill="#fb923c" stroke="#c2410c" sw={1} />
      <Line d="M51 23H59" stroke="#c2410c" sw={1.1} />
      <Dot x={43} y={17.6} r={3} fill="#fff" />
      <Dot x={44} y={17.8} r={1.9} fill="#1f2937" />
      <Shape d="M18 42Q31 38 39 43Q37 54 25 53Q18 50 18 42Z" fill="#eab308" stroke="#b7860b" sw={1.2} />
      <Line d="M22 46Q27 48 33 46M24 50Q28 51 32 50" stroke="#b7860b" sw={1.2} />
      <Line d="M36 7Q35 3 39 2" stroke="#eab308" sw={2.6} />
      <Dot x={48} y={26.6} r={2} fill="#fb7185" o={0.6} />
      <Shine d="M27 19Q28 12 34 9.6" o={0.7} />
    </>
  ),
  // The cuff and the sole are painted over the top and bottom of the leather and hide its edges at
  // y 8 and 53. The sole's outline rises from 59.6 to 57 between x 29 and 44, which sets the heel
  // apart from the front.
  bota: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#8a5a36', '#4b2c17']} />
      <Shape
        d="M15 8H37L36 33Q46 36 55 41Q60 45 58 53H15Q13 30 15 8Z"
        fill={url(`${p}a`)}
        stroke="#2c180b"
        sw={1.5}
      />
      <Box x={12.6} y={5.6} w={27} h={7.4} r={2.6} fill="#a97348" stroke="#2c180b" sw={1.2} />
      <Shape d="M13 52H59V57Q59 59.6 56 59.6H44V57H29V59.6H13Z" fill="#1f130b" />
      <Line d="M36 20L27 23M36 26L27 29M37 32L29 35" stroke="#e7c9a2" sw={1.8} />
      <Shape d="M44 39L53 43L50 49L42 47Z" fill="#6b7f3a" stroke="#2c180b" sw={1} />
      <Line d="M44 42L46 41M47 48L49 46" stroke="#e7c9a2" sw={1.1} />
      <Line d="M17 40Q20 44 17 49" stroke="#2c180b" sw={1.4} />
      <Shine d="M19 17V30" o={0.3} />
    </>
  ),
  // The facets reuse corners of the outline, such as 22 16 and 59 40, and meet each other at 30 28
  // and 45 33. A corner that moves has to move in every path that names it, or slits appear. The
  // facets are partly see-through, so the gradient still shades them.
  pedra: (p) => (
    <>
      <Ball id={`${p}a`} stops={['#d1d5db', '#8b93a0', '#4b5563']} />
      <Shape
        d="M6 44L10 28L22 16L38 12L52 22L59 40L54 54L34 59L13 56Z"
        fill={url(`${p}a`)}
        stroke="#374151"
        sw={1.6}
      />
      <Shape d="M10 28L22 16L30 28L18 36Z" fill="#e5e7eb" o={0.7} />
      <Shape d="M38 12L52 22L45 33L30 28Z" fill="#b6bcc6" o={0.8} />
      <Shape d="M45 33L59 40L54 54L40 46Z" fill="#4b5563" o={0.6} />
      <Line d="M30 28L34 40L28 47M34 40L40 46" stroke="#374151" sw={1.5} />
      <Oval x={17} y={49} rx={5} ry={2.6} fill="#65a30d" o={0.8} />
      <Oval x={23} y={53} rx={4} ry={2} fill="#84cc16" o={0.7} />
    </>
  ),
  // The dents are corners in the outline, at 48 31 and 51 36 on the right and 17 38 and 13 33 on
  // the left. The label's path repeats them so that it bends with the metal. The rim covers the
  // straight top edge at y 15, the dark oval on it makes the opening, and the lifted lid comes
  // later so that it stands in front of both.
  lata: (p) => (
    <>
      <Tall id={`${p}a`} stops={['#e2e8f0', '#94a3b8']} />
      <Shape
        d="M14 15H50L48 31L51 36L49 55Q32 61 15 55L17 38L13 33Z"
        fill={url(`${p}a`)}
        stroke="#475569"
        sw={1.5}
      />
      <Shape d="M14.4 24H49L48 31L51 36L50 45H16L17 38L13 33Z" fill="#b4543a" />
      <Line d="M22 30H41M22 35H36M22 40H39" stroke="#fde7c8" sw={2.2} o={0.8} />
      <Oval x={32} y={15} rx={18} ry={5.4} fill="#475569" />
      <Oval x={32} y={16} rx={14.6} ry={3.6} fill="#1e293b" />
      <Shape d="M45 13Q56 0 60 8Q62 17 49 17Z" fill="#cbd5e1" stroke="#475569" sw={1.3} />
      <Line d="M18 50L21 52M42 50L45 48" stroke="#7c4a2d" sw={2} />
      <Shine d="M19 20V23M19 47V53" />
    </>
  ),
} satisfies Record<string, ProductDrawing>
