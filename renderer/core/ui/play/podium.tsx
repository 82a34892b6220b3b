import { Children, type ReactNode, useState } from 'react'
import { Icon } from '../controls/icon.tsx'
import { NameTag } from './seats.tsx'
import { cssVars } from './style.ts'
import './play.css'

/** Give it the spots best first: it shows second, first, third. */
export function Podium({ children }: { children: ReactNode }) {
  const [first, second, third] = Children.toArray(children)
  return <div className="podium">{[second, first, third]}</div>
}

interface PodiumSpotProps {
  place: number
  name: ReactNode
  /** On the cup, under the place: "340 pts". */
  points?: ReactNode
  isMe?: boolean
  /** Who stands in the cup. */
  children?: ReactNode
}

export function PodiumSpot({ place, name, points, isMe, children }: PodiumSpotProps) {
  return (
    <div className="podium-spot" data-place={place}>
      {place === 1 && <Icon name="crown" className="podium-crown" size={46} strokeWidth={1.4} />}
      {children}
      <div className="podium-cup">
        <b>{place}º</b>
        {points}
      </div>
      <NameTag name={name} isMe={isMe} />
    </div>
  )
}

const SPRINKLES = 24

/** Confetti that falls once over its positioned parent. */
export function Sprinkles() {
  const [areDown, setAreDown] = useState(false)
  // Chromium draws a stage in which they stay without its round corners.
  if (areDown) return null
  return (
    <div
      className="play-sprinkles"
      aria-hidden="true"
      onAnimationEnd={({ target, currentTarget }) => setAreDown(target === currentTarget.lastChild)}
    >
      {Array.from({ length: SPRINKLES }, (_, index) => (
        <i key={index} style={cssVars({ i: index, x: ((index * 37) % 100) / 100 })} />
      ))}
    </div>
  )
}
