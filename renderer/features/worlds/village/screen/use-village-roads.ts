import { useEffect, useEffectEvent, useRef } from 'react'
import { petAreas } from '#features/pet/index.ts'
import { distance } from '#shared/world/geometry.ts'
import { idsOf } from '#shared/tables.ts'
import type { VillageRoadId } from '#shared/world/village.ts'
import { armedWatch } from '../../screen/entry/armed-watch.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { forgetWay, goOnWalking, walkThere } from '../../screen/walks/walk-there.ts'
import { VILLAGE_EXITS } from './places.ts'

const CHECK_MS = 120
const ARMS = 32
const EXIT_REACH = 24

const exits = () => ({
  campo: armedWatch(ARMS, EXIT_REACH),
  fazenda: armedWatch(ARMS, EXIT_REACH),
  caverna: armedWatch(ARMS, EXIT_REACH),
})

interface VillageRoadsOptions {
  isLive: boolean
  isCaveOpen: boolean
  /** The pet is at the end of a road. */
  take: (road: VillageRoadId) => void
}

/** Walks the pet down a road, and sees when it leaves the village. */
export function useVillageRoads({ isLive, isCaveOpen, take }: VillageRoadsOptions) {
  const watches = useRef(exits())
  const isOpen = useEffectEvent(
    (road: VillageRoadId) => petAreas.has(road) && (road !== 'caverna' || isCaveOpen),
  )
  const onEnd = useEffectEvent(take)

  useEffect(() => {
    if (!isLive) return
    const timer = setInterval(() => {
      const me = walkerNow('vila')
      if (!me) return
      goOnWalking()
      const road = idsOf(VILLAGE_EXITS).find(
        (road) => isOpen(road) && watches.current[road].reached(distance(me, VILLAGE_EXITS[road].at)),
      )
      if (road) onEnd(road)
    }, CHECK_MS)
    return () => {
      clearInterval(timer)
      forgetWay()
      // Not before: a road may be chosen while the village still opens.
      watches.current = exits()
    }
  }, [isLive])

  return function walkRoad(road: VillageRoadId): void {
    // Who has just come stands nearer to the road's end than counts.
    watches.current[road].arm()
    walkThere('vila', VILLAGE_EXITS[road].at, 'Não há caminho até lá.')
  }
}
