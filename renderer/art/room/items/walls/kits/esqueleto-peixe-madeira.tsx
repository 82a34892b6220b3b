/*
 * Draws a fish skeleton mounted on a wooden plaque, with an eye that pulses and a name plate
 * below. The bones are placed about the origin of one moved group, so the fish can be shifted as a
 * whole over the board.
 */
import { AnimAttr, At, Box, Dot, each, Fade, Line, seriesPath, Shape } from '../../../../kit/index.ts'
import { Lettering } from '../../../blocks/lettering.tsx'
import type { RoomArtProps } from '../../../drawer.ts'

const GRAIN = '#261005'
/**
 * Six chevrons start at x -27, -21 and so on to 3. Each has its point 5 further right on y 0, so
 * the points meet the spine, which runs from -28 to 12.
 */
const RIBS = seriesPath(6, (pair) => `M${6 * pair - 27} -8l5 8l-5 8`)
/**
 * Shared by the pupil's size and both fades; separate lengths would let the glow drift out of
 * step.
 */
const GLOW_SECONDS = 1.8

export function EsqueletoPeixeMadeiraArt({ c }: RoomArtProps) {
  // An empty string falls back to the default too, not just a missing entry. The array itself
  // still has to be there.
  const [board, bone, frame] = [c[0] || '#451a03', c[1] || '#f8fafc', c[2] || '#78350f']
  return (
    <g>
      <Box x={22} y={18} w={76} h={44} r={8} fill={board} stroke={frame} sw={3} />
      <Box x={25} y={21} w={70} h={38} r={6} stroke={GRAIN} o={0.6} />
      <Shape d="M26 30H94M28 42H92M27 52H93" stroke={GRAIN} sw={0.8} o={0.4} />
      {each([27, 93], (x) =>
        each([23, 57], (y) => <Dot x={x} y={y} r={1.5} fill="#facc15" stroke="#854d0e" sw={0.5} />),
      )}
      <At x={64} y={36.5}>
        <Line d="M-28 0H12" stroke={bone} sw={2.2} />
        <Shape d="M-28 0L-35-7.5L-32.5-2.5L-28 0L-32.5 2.5L-35 7.5Z" stroke={bone} sw={1.8} />
        <Line d={RIBS} stroke={bone} sw={1.4} />
        <Shape
          d="M12-6.4Q21.6-10.4 27 0Q23 9.4 12 6.2Q13.6 0 12-6.4Z"
          fill={bone}
          stroke="#94a3b8"
          sw={0.8}
        />
        <Dot x={19.5} y={-1.8} r={2.8} fill="#09090b" />
        <Dot x={20} y={-1.8} r={1.2} fill="#22c55e">
          <AnimAttr a="r" v={[1.2, 1.8, 1.2]} d={GLOW_SECONDS} />
          <Fade v={[0.08, 1, 0.08]} d={GLOW_SECONDS} />
        </Dot>
        <Dot x={20} y={-1.8} r={0.7} fill="#f0fdf4">
          <Fade v={[0.1, 1, 0.1]} d={GLOW_SECONDS} />
        </Dot>
        <Shape d="M21 2L23 3.8L25 2L26 3.8L27 .8" stroke="#475569" sw={0.8} />
      </At>
      <Box x={42} y={52} w={36} h={7} r={1.5} fill="#eab308" stroke="#a16207" sw={0.6} />
      <Lettering x={60} y={57} size={4} weight={700} fill="#451a03" letterSpacing={0.3}>
        LENDÁRIO
      </Lettering>
    </g>
  )
}
