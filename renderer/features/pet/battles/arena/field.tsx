import type { ReactNode } from 'react'
import { ArtSvg } from '#art/kit/art-svg.tsx'
import './arena.css'

/**
 * The arena and the fighters on it, which keep their places in the picture whatever its cut. It covers its stage, and
 * hands the colour of the last skill down as `--tint`: another colour redraws nothing in React.
 */
export const BattleField = ({ children }: { children: ReactNode }) => (
  <div className="battle-field">{children}</div>
)

/** A layer of an arena, on a grid of 1000 × 560. */
export const ArenaPicture = ({ children }: { children: ReactNode }) => (
  <ArtSvg className="arena-picture" viewBox="0 0 1000 560">
    {children}
  </ArtSvg>
)
