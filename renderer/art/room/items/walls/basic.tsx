/*
 * Draws five wall pieces as SVG groups laid out around the point (60, 40). Each component unpacks
 * three colours from c, mixes them with fixed accent colours and returns plain markup without
 * state. Later siblings paint over earlier ones, so the order runs from frame to backing to
 * detail.
 */
import { Box, Dot, each, Line, Shape } from '../../../kit/index.ts'
import type { RoomArtProps } from '../../drawer.ts'

/**
 * Doubles as a switch: a motif equal to this string selects the mountain scene. The comparison is
 * on exact text, so the same green in capitals would select the sea.
 */
const MOUNTAIN_GREEN = '#16a34a'

/**
 * Both scenes end on the lower edge of the sky box, y 24 + 30 = 54: the mountain path closes there
 * and the sea box covers 42 to 54. The sea's disc is centred on the waterline at y 42 and painted
 * after the water, so its lower half shows over it.
 */
export function QuadroPaisagemArt({ c: [sky, motif, frame] }: RoomArtProps) {
  return (
    <g>
      <Box x={34} y={20} w={52} h={38} r={2} fill={frame} />
      <Box x={38} y={24} w={44} h={30} fill={sky} />
      {motif === MOUNTAIN_GREEN ? (
        <g>
          <Shape d="M38 54L52 36L62 46L70 38L82 54Z" fill={motif} />
          <Shape d="M48 41L52 36L56 40Z" fill="#fff" />
          <Dot x={72} y={32} r={4} fill="#fde68a" />
        </g>
      ) : (
        <g>
          <Box x={38} y={42} w={44} h={12} fill="#0369a1" />
          <Dot x={60} y={42} r={6} fill={motif} />
          <Shape d="M38 46q11-3 22 0t22 0" stroke="#bae6fd" />
        </g>
      )}
    </g>
  )
}

/**
 * One tick, 8 to 11 units above the centre, is repeated by turning it about (60, 40). The hands
 * are drawn from (0, 0) and moved into place by the outer group, which keeps that translation
 * apart from the turning.
 */
export function RelogioArt({ c: [rim, face, ink] }: RoomArtProps) {
  return (
    <g>
      <Dot x={60} y={40} r={17} fill={rim} />
      <Dot x={60} y={40} r={13} fill={face} />
      {each([0, 90, 180, 270], (turn) => (
        <Shape d="M60 29v3" stroke={ink} sw={1.6} turn={[turn, 60, 40]} />
      ))}
      {/* The style sheet turns the hands about the origin. */}
      <g transform="translate(60 40)">
        <Line className="room-clock" d="M0 0V-8M0 0L6 3" stroke={ink} sw={1.8} />
      </g>
      <Dot x={60} y={40} r={1.6} fill={ink} />
    </g>
  )
}

/**
 * The tilt sits on the whole group, so the contents can be placed as if the sheet were upright.
 * The last path lays strips across the sheet's four corners and must stay last to cover them.
 */
export function PosterGamerArt({ c: [sheet, controller, print] }: RoomArtProps) {
  return (
    <g transform="rotate(-3 60 40)">
      <Box x={34} y={16} w={52} h={46} r={2} fill={sheet} />
      <Shape
        d="M44 44Q44 36 52 36H68Q76 36 76 44Q77 52 71 51L66 48H54L49 51Q43 52 44 44Z"
        fill={controller}
      />
      <Dot x={68} y={42} r={1.6} fill={print} />
      <Dot x={72} y={45} r={1.6} fill={print} />
      <Shape d="M51 41v6M48 44h6" stroke={print} sw={1.6} />
      <Box x={40} y={22} w={40} h={5} r={1} fill={print} o={0.8} />
      <Shape d="M33 15L39 18M87 15L81 18M33 63L39 60M87 63L81 60" stroke="#e5e7eb" sw={3} o={0.7} />
    </g>
  )
}

export function QuadroTortoArt({ c: [paper, crayon, frame] }: RoomArtProps) {
  return (
    <g transform="rotate(9 60 40)">
      <Box x={38} y={22} w={44} h={34} fill={frame} />
      <Box x={41} y={25} w={38} h={28} fill={paper} />
      <g fill="none">
        <Shape d="M44 48Q49 32 58 40T72 36M48 32q2-3 4 1t4 2" stroke={crayon} sw={1.6} />
        <Dot x={70} y={32} r={3} stroke="#1f2937" />
        <Shape d="M54 22L60 14L66 22" stroke="#6b7280" sw={0.8} />
      </g>
    </g>
  )
}

/**
 * The mat's corner radius of 20 is half its width of 40, so its ends are half circles, the lower
 * one centred on (60, 42). The shoulders start at (48, 58), which is 12 across and 16 down from
 * there, exactly 20 away, so their arc follows the mat's edge.
 */
export function RetratoDouradoArt({ c: [gold, mat, sitter] }: RoomArtProps) {
  return (
    <g>
      <Box x={36} y={14} w={48} h={52} r={4} fill={gold} />
      <Box x={40} y={18} w={40} h={44} r={20} fill={mat} />
      <Dot x={60} y={34} r={7} fill={sitter} />
      {/* Down to the mat's edge, or the shoulders would float over the frame. */}
      <Shape d="M48 58Q60 43 72 58A20 20 0 0 1 48 58Z" fill={sitter} />
      {each([14, 66], (y) => each([36, 84], (x) => <Dot x={x} y={y} r={3} fill={gold} stroke="#a16207" />))}
    </g>
  )
}
