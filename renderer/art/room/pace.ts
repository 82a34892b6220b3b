import { type RefObject, useEffect, useState } from 'react'
import type { FurnitureId } from '#shared/pet/furniture/catalog.ts'
import type { Pace } from '../kit/clock.ts'

/** Their blurs are painted anew at every step, and cost more than all the furniture. */
export const BLURRED_COVERINGS: ReadonlySet<string> = new Set<FurnitureId>([
  'piso-neon',
  'piso-lava',
  'piso-galaxia',
  'parede-aurora',
  'parede-cyberpunk',
  'parede-fogo-gelo',
])

/** Under this width, in pixels, nobody sees the steps of the slow pace. */
const SMALL_ROOM = 300

export function useRoomPace(scene: RefObject<SVGSVGElement | null>, coverings: (string | undefined)[]): Pace {
  const [small, setSmall] = useState(false)
  useEffect(() => {
    const observer = new ResizeObserver(([{ contentRect }]) => setSmall(contentRect.width < SMALL_ROOM))
    observer.observe(scene.current!)
    return () => observer.disconnect()
  }, [scene])
  return small || coverings.some((item) => item && BLURRED_COVERINGS.has(item)) ? 15 : 30
}
