import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { goThroughDoor, stopWalking } from '#features/pet/world/index.ts'
import { buildDoor } from '#shared/world/farm/land/footprints.ts'
import { BARN_EXIT, HOUSE_EXIT } from '#shared/world/farm/land/interiors.ts'
import { FARM_EXIT, HOUSE_DOOR } from '#shared/world/farm/land/map.ts'
import { distance, type Point } from '#shared/world/geometry.ts'
import { armedWatch } from '../../screen/entry/armed-watch.ts'
import { pause, walkerNow } from '../../screen/entry/start-world.ts'
import { forgetWay, goOnWalking } from '../../screen/walks/walk-there.ts'
import { useFarm } from '../../stores/farm.ts'

const CHECK_MS = 120
const DARKENS_MS = 220
const AGAIN_AFTER_MS = 450
const LIGHTENS_MS = 260

function barnDoor(): Point | undefined {
  const barn = useFarm.getState().l.builds.find(({ k }) => k === 'celeiro')
  return barn && buildDoor(barn)?.at
}

const door = (at: () => Point | undefined) => ({ at, ...armedWatch(24, 14) })

/** By their names on the server; the gate is the way out of the farm. */
const passages = () => ({
  gate: { at: () => FARM_EXIT, ...armedWatch(32, 24) },
  celeiro: door(barnDoor),
  sair: door(() => BARN_EXIT),
  casa: door(() => HOUSE_DOOR),
  casa_sair: door(() => HOUSE_EXIT),
})
type Passage = keyof ReturnType<typeof passages>

/** Takes the pet through the doors and the gate when it reaches them. */
export function useFarmDoors(isLive: boolean, leave: () => void) {
  const [isDark, setDark] = useState(false)
  const isInDoor = useRef(false)
  const watches = useRef(passages())
  const onLeave = useEffectEvent(leave)

  useEffect(() => {
    if (!isLive) return
    const gone = new AbortController()
    const { signal } = gone

    async function enter(id: string): Promise<void> {
      isInDoor.current = true
      setDark(true)
      stopWalking()
      await pause(DARKENS_MS)
      if (!signal.aborted && !(await goThroughDoor(id))) {
        await pause(AGAIN_AFTER_MS)
        if (!signal.aborted) await goThroughDoor(id)
      }
      await pause(LIGHTENS_MS)
      setDark(false)
      isInDoor.current = false
    }

    const timer = setInterval(() => {
      const me = walkerNow('fazenda')
      if (!me || isInDoor.current) return
      goOnWalking()
      for (const [id, { at, reached }] of Object.entries(watches.current)) {
        const point = at()
        if (!point || !reached(distance(me, point))) continue
        forgetWay()
        if (id === 'gate') onLeave()
        else void enter(id)
        return
      }
    }, CHECK_MS)
    return () => {
      gone.abort()
      clearInterval(timer)
      forgetWay()
      // Not before: who asks to go out while the farm still opens will be standing in the gate.
      watches.current = passages()
    }
  }, [isLive])

  return {
    /** The picture is dark while the pet is in a door. */
    isDark,
    /** For who asks to go through while standing in it. */
    arm: (passage: Passage) => watches.current[passage].arm(),
  }
}
