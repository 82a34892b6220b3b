/*
 * Holds a drawing for each found thing, as a function that is called with a prefix for gradient
 * ids. Only the cracked stone has a gradient and uses the prefix; the others take no argument.
 * Within a drawing, later shapes cover earlier ones, so the order of the elements matters as much
 * as their numbers. Groups hand their paint down to the shapes inside them.
 */
import type { ReactNode } from 'react'
import type { ElementId } from '#shared/battle/elements.ts'
import type { FoundItemId } from '#shared/pet/found-items.ts'
import {
  At,
  BothSides,
  Box,
  Dot,
  each,
  GroundShadow,
  Line,
  Oval,
  Radial,
  Shape,
  times,
  url,
} from '../kit/index.ts'

/**
 * Drawn twice on the stone: a wide amber stroke at half opacity first, then a thin dark one over
 * it. Both must follow the same points, or the glow would no longer frame the crack.
 */
const CRACK = 'M31 12 27 22 34 28 28 37 33 45 30 54'
/**
 * Centres of the loose coins, in the order they are painted: the second overlaps the first and
 * lies on top.
 */
const COINS = [
  [44, 50],
  [50, 46],
  [12, 52],
] as const
/**
 * Places of the toes relative to the middle of a print, across and down. Negative `down` values
 * put them ahead of the pad, whose centre is at y = 4.
 */
const TOES = [
  [-7, -5],
  [-2.4, -8],
  [2.6, -8],
  [7.2, -5],
] as const
/**
 * For each print its x, its y and the degrees it is turned: the first leans 18 to the left, the
 * second 12 to the right.
 */
const PAW_PRINTS = [
  [20, 44, -18],
  [42, 22, 12],
] as const

/**
 * The record below must have a drawing for every id left here, so a new found item fails to
 * compile until it gets one or is excluded. Element stones are left out because one component
 * draws them all.
 */
type Thing = Exclude<FoundItemId, 'foto' | `pedra-${ElementId}`>

/** Each in a box of 64 by 64. `g` goes before the gradients' ids. */
export const FOUND_THINGS: Record<Thing, (g: string) => ReactNode> = {
  'pedra-rachada': (g) => (
    <>
      <Radial id={`${g}-rock`} cx={0.4} cy={0.35} r={0.7} stops={['#b8b2a7', '#6b655c']} />
      <GroundShadow cx={32} cy={57} rx={20} ry={3.4} />
      <Shape
        d="M12 38C7 24 18 11 32 11S57 23 53 35 44 54 30 54 14 46 12 38Z"
        fill={url(`${g}-rock`)}
        stroke="#4a453e"
        sw={1.4}
      />
      <g className="mail-art-glow">
        <Shape d={CRACK} stroke="#fbbf24" sw={3.2} o={0.5} />
      </g>
      <Shape d={CRACK} stroke="#2b2722" sw={1.6} />
      <Oval x={22} y={24} rx={5} ry={3} turn={-30} fill="#fff" o={0.2} />
    </>
  ),
  // The two rolls are drawn after the sheet and hide its upper and lower edges: the sheet spans y
  // 14 to 52, the rolls 9 to 17 and 48 to 56. Each roll juts out 4 on either side.
  pergaminho: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={24} o={0.2} />
      <At stroke="#a17a3c" sw={1.3}>
        <Box x={12} y={14} w={40} h={38} r={2} fill="#f3dfae" />
        {each([9, 48], (y) => (
          <Box x={8} y={y} w={48} h={8} r={4} fill="#e2c27c" />
        ))}
      </At>
      <Line d="M18 23h22M18 28h26M18 33h18M18 38h24M18 43h14" stroke="#8a6a3a" sw={1.3} o={0.7} />
      <Dot x={44} y={42} r={5.5} fill="#b91c1c" stroke="#7f1d1d" sw={1} />
      <Shape d="M41.5 42h5M44 39.5v5" stroke="#fecaca" sw={1.2} />
      <Shape d="M41 47 39 55l3-2 2-6ZM47 47l2 8-3-2-2-6Z" fill="#b91c1c" />
    </>
  ),
  // Lid and chest meet at y = 30, where a thick line covers the seam and the lock straddles it. In
  // the lid's path, `T` mirrors the first curve's control point from (8, 12) to (56, 12), which
  // keeps both shoulders alike.
  bau: () => (
    <>
      <GroundShadow cx={32} cy={57} rx={25} ry={3.4} o={0.24} />
      <Shape d="M8 30V26Q8 12 32 12T56 26V30Z" fill="#9a5b2a" stroke="#4a2a12" sw={1.4} />
      <Box x={8} y={30} w={48} h={25} r={2} fill="#80461d" stroke="#4a2a12" sw={1.4} />
      <Shape d="M8 30H56" stroke="#4a2a12" sw={2.4} />
      <At fill="#c9a227" stroke="#6b5212" sw={0.8}>
        {each([14, 46], (x) => (
          <Box x={x} y={13.5} w={4} h={41.5} />
        ))}
        <Box x={27} y={26} w={10} h={11} r={1.5} />
      </At>
      <Dot x={32} y={31} r={1.6} fill="#1c1208" />
      <Shape d="M32 32v3" stroke="#1c1208" sw={1.2} />
      <g className="mail-art-blink">
        {each([24, 40], (x) => (
          <Dot x={x} y={30.2} r={1.2} fill="#fde047" />
        ))}
      </g>
    </>
  ),
  // Only the right loop of the bow is written out. Mirroring about 32 sends x to 64 − x, so its
  // far edge at 46 comes out at 18 on the left.
  presente: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={20} />
      <Box x={12} y={26} w={40} h={29} r={2} fill="#ec4899" stroke="#9d174d" sw={1.3} />
      <Box x={9} y={20} w={46} h={9} r={2} fill="#f472b6" stroke="#9d174d" sw={1.3} />
      <Box x={28.5} y={20} w={7} h={35} fill="#fde047" stroke="#a16207" sw={0.8} />
      <BothSides x={32}>
        <Shape d="M32 20C36 10 46 10 46 16S38 20 32 20Z" fill="#fde047" stroke="#a16207" sw={1} />
      </BothSides>
      <Line d="M15 30V50" stroke="#fff" sw={2} o={0.35} />
    </>
  ),
  'caixote-gelo': () => (
    <>
      <GroundShadow cx={32} cy={58} rx={24} o={0.2} />
      <Box x={15} y={22} w={34} h={30} fill="#a16a35" stroke="#5c3a17" sw={1.2} />
      <Shape d="M15 32H49M15 42H49M22 22V52M42 22V52" stroke="#5c3a17" sw={1} o={0.6} />
      <Box x={9} y={14} w={46} h={43} r={5} fill="#bae6fd" fillOpacity={0.55} stroke="#7dd3fc" sw={1.6} />
      <Line d="M13 20 21 17M13 26 17 24.5M47 50 52 48" stroke="#fff" sw={2} o={0.85} />
      <Shape d="M9 22q3 4 5.7 0t5.6 0T26 22" stroke="#e0f2fe" sw={2} />
      {times(4, (arm) => (
        <Line d="M44 16h8" turn={[arm * 45, 48, 16]} stroke="#fff" sw={1.2} />
      ))}
    </>
  ),
  // The near corner is at (32, 32), and the top edges fall or rise by about 22.6 degrees from
  // there. The label is turned −21 and the question mark 22, so that each seems to lie on its own
  // side of the parcel. The `text` is plain SVG and has to spell out its own transform.
  encomenda: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={23} />
      <Shape d="M8 22 32 12 56 22V48L32 56 8 48Z" fill="#c8995f" stroke="#7a5426" sw={1.3} />
      <Shape d="M8 22 32 32 56 22M32 32V56" stroke="#7a5426" sw={1.3} />
      <Shape d="M20 17 44 27V36" stroke="#e7d3a8" sw={2.6} />
      <Shape d="M8 35 32 45 56 35" stroke="#e7d3a8" sw={2} o={0.8} />
      <At turn={[-21, 43, 40]} stroke="#b45309" sw={0.8}>
        <Box x={37} y={36} w={12} h={9} r={1} fill="#fff7ed" />
        <Line d="M39 39h8M39 42h5" />
      </At>
      <text
        x={17}
        y={44}
        transform="rotate(22 20 42)"
        fill="#7a2a0a"
        fontSize={6}
        fontWeight={800}
        fontFamily="serif"
      >
        ?
      </text>
    </>
  ),
  'kit-treino': () => (
    <>
      <GroundShadow cx={32} cy={58} rx={24} o={0.2} />
      <Shape d="M12 52V30Q12 20 32 20T52 30V52Z" fill="#16a34a" stroke="#14532d" sw={1.3} />
      <Shape d="M24 20Q24 12 32 12T40 20" stroke="#14532d" sw={2.4} />
      <Box x={12} y={33} w={40} h={5} fill="#fde047" />
      <Box x={17} y={41} w={30} h={4} r={2} fill="#94a3b8" stroke="#334155" sw={0.8} />
      {each([13, 45], (x) => (
        <Box x={x} y={37} w={6} h={12} r={1.5} fill="#475569" stroke="#1e293b" sw={0.8} />
      ))}
      <Dot x={47} y={17} r={5} fill="#e2e8f0" stroke="#475569" sw={1.2} />
      <Line d="M42 17H36L33 14" stroke="#ef4444" sw={1.6} />
    </>
  ),
  // The light cord at y = 22 goes on after sack and neck, to cover the place where they join. A
  // coin's inner ring has a stroke and no fill, so the coin's own colour shows through it.
  moedas: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={24} />
      <Shape d="M20 22C5 38 8 56 32 56S59 38 44 22Z" fill="#a1773f" stroke="#5c3d17" sw={1.3} />
      <Shape d="M25 22 22 14l6 2 4-2 4 2 6-2-3 8Z" fill="#8a6230" stroke="#5c3d17" sw={1.2} />
      <Line d="M21 22H43" stroke="#fde68a" sw={2} />
      {each(COINS, ([x, y]) => (
        <>
          <Oval x={x} y={y} rx={6.5} ry={5} fill="#fbbf24" stroke="#a16207" sw={1} />
          <Oval x={x} y={y} rx={3.5} ry={2.6} stroke="#a16207" sw={0.8} />
        </>
      ))}
      <text x={27} y={44} fill="#fde68a" fontSize={13} fontWeight={900} fontFamily="serif">
        $
      </text>
    </>
  ),
  'selo-honra': () => (
    <>
      <BothSides x={32}>
        <Shape d="M40 40l7 19-7-1-4 5-5-19Z" fill="#2563eb" stroke="#1e3a8a" sw={1} />
      </BothSides>
      <Dot x={32} y={28} r={20} fill="#b91c1c" stroke="#7f1d1d" sw={1.4} />
      <Dot x={32} y={28} r={15} stroke="#fecaca" sw={1} strokeDasharray="2 2" o={0.8} />
      <Line d="M24 22l3 3M40 22l-3 3M25 26C25 39 39 39 39 26M31 31l1 1.5 1-1.5" stroke="#fee2e2" sw={1.5} />
      {each([29, 35], (x) => (
        <Dot x={x} y={27} r={2.2} stroke="#fee2e2" sw={1.5} />
      ))}
    </>
  ),
  // The sheet's outline cuts the corner from (46, 12) to (54, 20), and the grey triangle fills the
  // inner side of that cut as the fold. Each number in the list is the x at which a line of
  // writing ends.
  bilhete: () => (
    <>
      <GroundShadow cx={32} cy={57} rx={20} ry={2.5} o={0.18} />
      <Shape d="M10 12H46L54 20V54H10Z" fill="#fefce8" stroke="#a8a29e" sw={1.2} />
      <Shape d="M46 12V20H54Z" fill="#e7e5e4" />
      {each([38, 30, 40, 25], (end, row) => {
        // A line starts at x = 16 and has four equal arcs, so an end at 38 gives arcs 5.5 wide.
        const wave = (end - 16) / 4
        // Each `t` mirrors the control point before it, so the arcs bulge up and down in turn. The
        // first row becomes M16 24q2.75 -2.5 5.5 0 and three times t5.5 0, which ends at 38; the
        // fourth row lies at y = 45.
        const d = `M16 ${24 + 7 * row}q${wave / 2} -2.5 ${wave} 0${`t${wave} 0`.repeat(3)}`
        return <Line d={d} stroke="#2563eb" sw={1.3} o={0.75} />
      })}
      <Box x={24} y={6} w={16} h={8} turn={-6} fill="#fde68a" o={0.75} />
    </>
  ),
  // The cuff comes after the glove and hides its straight lower edge at y = 50. It reaches 2 past
  // the wrist on both sides, 16 to 44 against 18 to 42.
  luvas: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={20} />
      <Shape
        d="M18 50V39C9 36 9 26 16 25 16 15 22 11 31 11S46 17 46 27c0 6-4 9-4 13V50Z"
        fill="#dc2626"
        stroke="#7f1d1d"
        sw={1.4}
      />
      <Line d="M18 34Q24 38 29 34" stroke="#7f1d1d" sw={1.3} />
      <Box x={16} y={48} w={28} h={9} r={2} fill="#f8fafc" stroke="#64748b" sw={1.2} />
      <Line d="M24 18Q29.5 14 35 18" stroke="#fff" sw={2.2} o={0.5} />
    </>
  ),
  // One mark at the top is repeated in steps of 45 degrees about the chip's centre. The pivot (32,
  // 31) has to be given, since a box otherwise turns about its own middle. The marks lie 16.5 to
  // 23.5 from the centre, between the inner ring at 15 and the edge at 24.
  ficha: () => (
    <>
      <GroundShadow cx={32} cy={57} rx={22} />
      <Dot x={32} y={31} r={24} fill="#b91c1c" stroke="#450a0a" sw={1.3} />
      {times(8, (mark) => (
        <Box x={29} y={7.5} w={6} h={7} r={1} turn={[mark * 45, 32, 31]} fill="#f8fafc" />
      ))}
      <Dot x={32} y={31} r={15} fill="#ef4444" stroke="#fef2f2" sw={1.4} strokeDasharray="3 2" />
      <Shape d="M32 22l2.4 6.2 6.6.400-5.1 4.2 1.7 6L32 35.3l-5.6 3.5 1.7-6L23 28.6l6.6-.4Z" fill="#fde047" />
    </>
  ),
  // The hammer is laid out upright and turned as a whole, so its parts keep simple coordinates.
  // The head overlaps the handle by 1, and the bands straddle the head's ends at 20 and 47.
  martelo: () => (
    <>
      <GroundShadow cx={32} cy={57} rx={22} />
      <Box x={10} y={50} w={26} h={6} r={1.5} fill="#7c4a1e" stroke="#3f230b" sw={1} />
      <At turn={[-38, 34, 28]}>
        <Box x={31} y={22} w={5} h={34} r={2} fill="#a0612b" stroke="#4a2a10" sw={1} />
        <Box x={20} y={10} w={27} h={13} r={3} fill="#8a4f1f" stroke="#4a2a10" sw={1.2} />
        {each([18, 45], (x) => (
          <Box x={x} y={12} w={4} h={9} r={1} fill="#c9a227" />
        ))}
      </At>
    </>
  ),
  // Opacity is set on the group, so the two middle toes, which overlap slightly, do not darken
  // where they meet.
  pegada: () =>
    each(PAW_PRINTS, ([x, y, turn]) => (
      <At x={x} y={y} turn={turn} fill="#5b3a1a" o={0.85}>
        <Oval y={4} rx={7} ry={6} />
        {each(TOES, ([across, down]) => (
          <Oval x={across} y={down} rx={2.6} ry={3.4} />
        ))}
      </At>
    )),
  // One number serves as both x and y, which puts the three crosses on the falling diagonal. For
  // 32, the strokes run from (29, 29) to (35, 35) and from (35, 29) to (29, 35).
  controle: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={22} o={0.2} />
      <Box x={9} y={9} w={46} h={46} r={5} fill="#f5e6c8" stroke="#8a6b3f" sw={1.4} />
      <Line d="M24.3 14V50M39.7 14V50M14 24.3H50M14 39.7H50" stroke="#8a6b3f" sw={1.8} />
      {each([17.5, 32, 46.5], (at) => (
        <Line d={`M${at - 3} ${at - 3}l6 6m0-6-6 6`} stroke="#dc2626" sw={2.6} />
      ))}
      <Dot x={47} y={17.5} r={3.6} stroke="#2563eb" sw={2.4} />
      <Dot x={17.5} y={47} r={3.6} stroke="#2563eb" sw={2.4} />
    </>
  ),
  // The aerial is drawn before the case, which covers the round end of its foot at y = 22.
  radio: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={24} o={0.2} />
      <Line d="M40 22 52 6" stroke="#64748b" sw={1.8} />
      <Dot x={52} y={6} r={2} fill="#94a3b8" />
      <Box x={8} y={22} w={48} h={32} r={6} fill="#0f766e" stroke="#134e4a" sw={1.4} />
      <Dot x={22} y={38} r={10} fill="#134e4a" />
      <Shape d="M15 32h14M14 35h16M14 38h16M14 41h16M15 44h14" stroke="#5eead4" sw={1.2} o={0.7} />
      <Box x={36} y={28} w={15} h={8} r={1.5} fill="#fef3c7" stroke="#134e4a" sw={1} />
      <Shape d="M40 28.5v7" stroke="#dc2626" sw={1.2} />
      {each([39, 48], (x) => (
        <Dot x={x} y={45} r={3.4} fill="#fde68a" stroke="#134e4a" sw={1} />
      ))}
    </>
  ),
  // Nine petals at 40 degrees make the full turn. Each is the same oval turned about (32, 27),
  // where its lower end lies, and the yellow disc comes last to hide the point where they meet.
  flor: () => (
    <>
      <Line d="M32 34Q28 47 32 60" stroke="#4d7c0f" sw={2} />
      <Shape d="M31 50Q22 51 19 44 28 43 31 50ZM32 55Q41 56 44 49 35 48 32 55Z" fill="#65a30d" />
      {times(9, (petal) => (
        <Oval
          x={32}
          y={17}
          rx={4}
          ry={10}
          turn={[petal * 40, 32, 27]}
          fill="#faf5ff"
          stroke="#c4b5fd"
          sw={0.8}
        />
      ))}
      <Dot x={32} y={27} r={5.5} fill="#facc15" stroke="#ca8a04" sw={1} />
    </>
  ),
  // The handle is one line drawn twice, 7 and then 4.5 wide, which leaves a dark edge of 1.25. It
  // starts where the rim runs, 17 from the lens's centre, and the rim is painted over its end.
  // `fillOpacity` thins the glass alone and leaves the rim solid.
  lupa: () => (
    <>
      <GroundShadow cx={32} cy={58} rx={20} o={0.2} />
      <Line d="M38 38 53 53" stroke="#6b4423" sw={7} />
      <Line d="M38 38 53 53" stroke="#8b5a2b" sw={4.5} />
      <Dot x={26} y={26} r={17} fill="#dbeafe" fillOpacity={0.55} stroke="#b08d57" sw={4} />
      <Line d="M16 20Q19 13 27 12" stroke="#fff" sw={2.4} o={0.85} />
    </>
  ),
}
