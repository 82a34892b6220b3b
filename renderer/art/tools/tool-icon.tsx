import { memo, useState } from 'react'
import { clamp } from '#shared/numbers.ts'
import { MAX_TOOL_TIER, type FarmToolId } from '#shared/world/farm/tools.ts'
import { ArtSvg } from '../kit/art-svg.tsx'
import { HandTool } from './hand-tool.tsx'
import { WateringCan } from './watering-can.tsx'
import './tool-swing.css'

/** Below it nothing moves, so no timer need run. */
const FIRST_SPARKLING_TIER = 3

interface ToolProps {
  tool: FarmToolId
  tier?: number
}

export const ToolIcon = memo(function ToolIcon({ tool, tier = 0, size = 30 }: ToolProps & { size?: number }) {
  const shown = clamp(Math.floor(tier) || 0, 0, MAX_TOOL_TIER)
  return (
    <ArtSvg
      viewBox="0 0 32 32"
      width={size}
      height={size}
      overflow="visible"
      pace={shown >= FIRST_SPARKLING_TIER ? 15 : undefined}
    >
      {tool === 'regador' ? <WateringCan tier={shown} /> : <HandTool tool={tool} tier={shown} />}
    </ArtSvg>
  )
})

/** One stroke of a tool over the player's box. Give each use its own `key`. */
export function ToolSwing({ tool, tier, left, onEnd }: ToolProps & { left?: boolean; onEnd: () => void }) {
  // A pet that turns in the middle of a stroke doesn't flip it.
  const [facesLeft] = useState(left)
  return (
    <div className={facesLeft ? 'fm-swing is-left' : 'fm-swing'} aria-hidden="true" onAnimationEnd={onEnd}>
      <ToolIcon tool={tool} tier={tier} size={54} />
    </div>
  )
}
