/*
 * Draws the small clock, star and crate for the games' displays, each on a 24 by 24 grid that the
 * size prop scales.
 */
import { Box, Dot, fivePointStarPath, Line, Shape } from '#art/kit/index.ts'

interface IconProps {
  size?: number
}

/**
 * Hidden from screen readers, so whatever an icon stands for must also be said in text beside it.
 */
const icon = (size: number) => ({ 'aria-hidden': true, width: size, height: size, viewBox: '0 0 24 24' })

export const ClockIcon = ({ size = 18 }: IconProps) => (
  <svg {...icon(size)}>
    <Box x={10} y={1} w={4} h={4} r={1} fill="#8a5a2b" />
    <Line d="M18.6 5.4L20.4 3.6" stroke="#8a5a2b" sw={2.2} />
    <Dot x={12} y={13.4} r={9} fill="#fff7e0" stroke="#8a5a2b" sw={2.4} />
    <Line d="M12 8.4V13.6L15.4 15.6" stroke="#4a2b10" sw={2} />
  </svg>
)

export const StarIcon = ({ size = 18, filled = true }: IconProps & { filled?: boolean }) => (
  <svg {...icon(size)}>
    <Shape
      d={fivePointStarPath(12, 12.6, 10.6, 0.5)}
      fill={filled ? '#fbbf24' : 'rgb(120 72 30 / 0.22)'}
      stroke={filled ? '#b45309' : 'rgb(120 72 30 / 0.4)'}
      sw={1.6}
    />
  </svg>
)

/**
 * Three faces meet at (12, 12.4), shaded differently to give depth. The outline comes last to
 * cover their seams.
 */
export const CrateIcon = ({ size = 18 }: IconProps) => (
  <svg {...icon(size)}>
    <Shape d="M2 7.6L12 3L22 7.6L12 12.4Z" fill="#fcd34d" />
    <Shape d="M2 7.6L12 12.4V22L2 16.8Z" fill="#d97706" />
    <Shape d="M22 7.6L12 12.4V22L22 16.8Z" fill="#f59e0b" />
    <Line d="M2 12.2L12 17.2L22 12.2M7 5.4L17 10" stroke="#92400e" sw={1.3} />
    <Shape d="M2 7.6L12 3L22 7.6V16.8L12 22L2 16.8Z" stroke="#78350f" sw={1.4} />
  </svg>
)
