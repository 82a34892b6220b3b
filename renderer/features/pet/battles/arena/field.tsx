import type { ReactNode } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import type { Pace } from '#art/kit/clock.ts'
import { cssVars } from '#core/ui/play/style.ts'
import './arena.css'

interface BattleFieldProps {
  /** The colour of the last skill. The pictures take it from the style sheet, so another one redraws none of them. */
  tint?: string
  children: ReactNode
}

/** The arena and the fighters on it, who keep their places in the picture however it is cut. It covers its stage. */
export const BattleField = ({ tint, children }: BattleFieldProps) => (
  <div className="battle-field" style={cssVars({ tint })}>
    {children}
  </div>
)

/** A layer of an arena, on a grid of 1000 × 560. */
export const ArenaPicture = ({ pace, children }: { pace?: Pace; children: ReactNode }) => (
  <ArtSvg className="arena-picture" viewBox="0 0 1000 560" pace={pace}>
    {children}
  </ArtSvg>
)
