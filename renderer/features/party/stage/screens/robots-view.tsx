import { useEffect, useRef } from 'react'
import type { PartyCore } from '../../core/party-core.ts'

/** Empty: through it one sees the robots, which stand in its middle. */
export function RobotsView({ core }: { core: PartyCore | null }) {
  const place = useRef<HTMLDivElement>(null)
  useEffect(() => core?.showIn(place.current!), [core])
  return <div ref={place} className="party-robots" />
}
