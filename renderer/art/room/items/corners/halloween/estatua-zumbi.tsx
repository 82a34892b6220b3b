/*
 * Draws a mossy stone zombie on a plinth whose eyes light up for a moment in every cycle. Body and
 * arms are painted first, then the tilted head, and cracks and moss go last so that they lie on
 * the finished stone. The palette gives stone, glow and moss by position, while the carved lines
 * keep fixed greys.
 */
import { At, Box, Dot, each, Fade, GroundShadow, Line, Oval, Shape } from '../../../../kit/index.ts'
import type { RoomArtProps } from '../../../drawer.ts'

const WEATHERED = '#6b7280'
const CARVED = '#4b5563'
/**
 * Read twice, once for the carved sockets and once for the glow, so the light stays aligned with
 * the sockets. The glow ovals are smaller, 1.6 by 1.2 against 2 by 1.6, which leaves a dark rim.
 */
const EYES = [
  [208.6, 80],
  [215.4, 80.6],
] as const
const MOSS_PATCHES =
  'M201 116q3-3 6 0q-3 2.4-6 0ZM216 91.4q3.4-2 5 1.4q-3.2 1.6-5-1.4ZM190 97q2-2.4 4 0q-2 2-4 0Z'

/**
 * The glow sits inside the same turn as the head, so it tilts with the sockets. It begins at
 * opacity 0, rises at 0.6 of the 6 seconds, is full from 3.84 s to 4.8 s and is gone by 5.04 s.
 * The faint dot of radius 8 spreads some of that light over the face.
 */
export function EstatuaZumbiArt({ c: [stone, glow, moss] }: RoomArtProps) {
  return (
    <g>
      <GroundShadow cx={211} cy={145.5} rx={20} />
      <Box x={195} y={136} w={32} h={10} fill="#78716c" />
      <Box x={193} y={133} w={36} h={3} fill="#a8a29e" />
      <Shape d="M200 136V146M222 136V146" stroke="#57534e" sw={0.5} />
      <Shape d="M196 146q2.6-4 6.6-1.8q4.4-2 7.4 1.8Z" fill={moss} o={0.8} />
      <Shape d="M204 115H210L209.4 133H204.6ZM213 115H220L219.4 133H214Z" fill={stone} />
      <Shape d="M205 130L207 128L208 130L209 128" stroke={WEATHERED} sw={0.5} />
      <Shape d="M202 116C201 102 200.6 90 212 90S223.6 102 222 116Z" fill={stone} />
      <Shape d="M202 116L205 113l2.5 3l2.5-3l2.5 3l2.5-3l2.5 3l2.5-3l2 3" stroke={WEATHERED} sw={0.6} />
      <Shape d="M206 94L205 110" stroke="#fff" sw={1.2} o={0.15} />
      <Line d="M206 96Q196.5 98 187 96" stroke={stone} sw={5} />
      <Line d="M186 98L183 96M186 99.6H182.6M186 101L183 102.6M186.4 97V100.8" stroke={stone} sw={1.4} />
      <Line d="M220 96Q226 103 222 112" stroke={stone} sw={4.4} />
      <At turn={[-12, 212, 82]}>
        <Oval x={212} y={80} rx={9} ry={10} fill={stone} />
        <Shape d="M204 76Q205.6 68 216 70L213 73L211.6 71.8L209 75L207.6 73.6Z" fill={WEATHERED} />
        <Shape d="M206 87Q212 88.8 218 86" stroke={CARVED} />
        <Shape d="M208 87v1.6M211 87.6v1.6M214 87.4v1.6" stroke={CARVED} sw={0.6} />
        {each(EYES, ([x, y]) => (
          <Oval x={x} y={y} rx={2} ry={1.6} fill={CARVED} />
        ))}
        <g fill={glow} opacity={0}>
          <Fade v={[0, 0, 1, 1, 0, 0]} k={[0, 0.6, 0.64, 0.8, 0.84, 1]} d={6} />
          {each(EYES, ([x, y]) => (
            <Oval x={x} y={y} rx={1.6} ry={1.2} />
          ))}
          <Dot x={212} y={80} r={8} o={0.2} />
        </g>
      </At>
      <Shape d="M214 98L212 102L214 105L213 109M207 120L209 124" stroke={CARVED} sw={0.6} />
      <Shape d={MOSS_PATCHES} fill={moss} />
      <Dot x={218} y={110} r={1.4} fill={moss} o={0.8} />
    </g>
  )
}
