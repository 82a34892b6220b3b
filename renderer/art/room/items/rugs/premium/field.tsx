import { Shape } from '../../../../kit/index.ts'
import { scaleAbout, trapezoidPath } from '../../../blocks/outlines.ts'
import type { Paint } from '../../../../kit/shapes.tsx'

/** The outline of a fringed rug. */
export const RUG_OUTLINE = trapezoidPath([124, 78, 162], [146, 60, 180])

export const RugShadow = ({ o }: { o: number }) => (
  <Shape d={RUG_OUTLINE} transform="translate(0 1)" fill="#000" o={o} />
)

/** The outline drawn smaller about the rug's middle: a border or the field within it. */
export const RugField = ({ across, down, ...paint }: { across: number; down: number } & Paint) => (
  <Shape d={RUG_OUTLINE} transform={scaleAbout([120, 135], across, down)} {...paint} />
)
