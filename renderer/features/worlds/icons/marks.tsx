// Small signs that stand beside a number.
import { fivePointStarPath, Line, path, Shape } from '#art/kit/index.ts'
import { Drawing, LEAF, LEAF_LINE } from './drawing.tsx'

/** The farm's money. */
export const EspigaIcon = ({ size = 14 }: { size?: number }) => (
  <Drawing box={16} size={size}>
    <Line d="M8 11V15.2" stroke={LEAF_LINE} sw={1.6} />
    <Shape
      d="M8 .8C10.6 2 11.6 4.6 11.4 7.4C11.2 10.2 10 12.4 8 13C6 12.4 4.8 10.2 4.6 7.4C4.4 4.6 5.4 2 8 .8Z"
      fill="#ffd23f"
      stroke="#c99512"
      sw={1}
    />
    <Line d="M8 2.6V11M5.4 5.2H10.6M5.2 8H10.8" stroke="#c99512" sw={0.8} />
    <Shape
      d="M8 14.4C4.4 14.2 2.2 11.6 2.4 7.6C5 8.6 7.4 11 8 14.4ZM8 14.4C11.6 14.2 13.8 11.6 13.6 7.6C11 8.6 8.6 11 8 14.4Z"
      fill={LEAF}
      stroke={LEAF_LINE}
      sw={0.8}
    />
  </Drawing>
)

/** What work on the farm takes. */
export const EnergyIcon = ({ size = 12 }: { size?: number }) => (
  <Drawing box={12} size={size}>
    <Shape d="M7.2 .8L2 7H5.4L4.6 11.2L10 4.8H6.5Z" fill="#ffd23f" stroke="#a36b00" sw={0.8} />
  </Drawing>
)

/**
 * It has a role and a label, where icons inside Drawing are hidden from screen readers, so its
 * meaning is read out. The white stroke of 3 under the red one of 1.8 leaves a rim of 0.6 on both
 * sides, which parts the red from the bolt.
 */
export const NoPowerIcon = ({ size = 14 }: { size?: number }) => (
  <svg viewBox="0 0 16 16" width={size} height={size} role="img" aria-label="Sem energia">
    <Shape d="M4.6 .9H9.4L8.9 5.4H13L7.2 15.2L7.4 9.2H3.2Z" fill="#ffd23f" stroke="#4a3000" sw={1} />
    <Line d="M2 14L14 2" stroke="#fff" sw={3} />
    <Line d="M2 14L14 2" stroke="#e2352f" sw={1.8} />
  </svg>
)

/**
 * The index is the quality, and 0 holds null because a common harvest has no star. The name
 * becomes the spoken label.
 */
const STARS = [
  null,
  { name: 'prata', fill: '#d4dbe3', line: '#5f6b78' },
  { name: 'ouro', fill: '#ffc21a', line: '#8a5a00' },
]

/** Of a harvest: nothing for a common one. */
export function QualityStar({ q, size = 12 }: { q: number; size?: number }) {
  // Without this return, a quality of 0 would reach the null entry and fail when it is taken
  // apart.
  if (!q) return null
  // Only 2 gives gold, and other numbers fall back to silver: 1 gives 1, and 3 gives 1 as well.
  // The index is thus 1 or 2, which is why the null can be ruled out.
  const { name, fill, line } = STARS[q === 2 ? 2 : 1]!
  return (
    <svg viewBox="0 0 12 12" width={size} height={size} role="img" aria-label={name}>
      <Shape d={fivePointStarPath(6, 6.3, 5.3, 0.5)} fill={fill} stroke={line} sw={0.9} />
      <Line d={path`M4.4 5.4L6 3.1`} stroke="#fff" sw={0.8} o={0.7} />
    </svg>
  )
}
