import { useEffect, useEffectEvent, useRef } from 'react'
import { CAVE_EXIT } from '#shared/world/cave/map.ts'
import { caveFloorRocks, caveRockPos } from '#shared/world/cave/rocks.ts'
import { closestOnSegment, distance, type Point } from '#shared/world/geometry.ts'
import { armedWatch } from '../../screen/entry/armed-watch.ts'
import { walkerNow } from '../../screen/entry/start-world.ts'
import { forgetWay, goOnWalking, walkThere } from '../../screen/walks/walk-there.ts'
import { useFarm } from '../../stores/farm.ts'
import { AREA, useCaveScene } from './scene.ts'
import { travel } from './travel.ts'

const CHECK_MS = 80
const ARMS = 26
const REACH = { exit: 16, ladder: 9 }

/** Where the way down has been found. */
export function ladderPoint(): Point | null {
  const { s, cv } = useFarm.getState()
  return caveRockPos(caveFloorRocks(cv.floor, cv.day), s?.cave.ladder ?? -1)
}

export const walkInCave = (to: Point): void =>
  walkThere(AREA, to, 'Tem pedra no caminho: dê a volta ou quebre.')

const watches = () => ({ exit: armedWatch(ARMS, REACH.exit), ladder: armedWatch(ARMS, REACH.ladder) })

/** Takes the pet down where it walks over the ladder, and `leave`s at the foot of the one that leads up. */
export function useCaveWays(isLive: boolean, leave: () => void) {
  const watched = useRef(watches())
  const onExit = useEffectEvent(leave)
  useEffect(() => {
    if (!isLive) return
    const { exit, ladder } = watched.current
    let last: Point | undefined
    // The way from the old floor to where one arrives is no walk.
    const forget = useCaveScene.subscribe(({ trip }) => {
      if (trip) last = undefined
    })
    const timer = setInterval(() => {
      const me = walkerNow(AREA)
      if (!me || useCaveScene.getState().trip) return
      goOnWalking()
      const from = last ?? me
      last = me
      if (exit.reached(distance(me, CAVE_EXIT))) return onExit()
      const down = ladderPoint()
      if (!down) ladder.arm()
      else if (ladder.reached(distance(down, closestOnSegment(down, from, me)))) void travel()
    }, CHECK_MS)
    return () => {
      forget()
      clearInterval(timer)
      forgetWay()
      watched.current = watches()
    }
  }, [isLive])

  return function walkOut(): void {
    // Who has just failed to leave stands nearer to it than counts.
    watched.current.exit.arm()
    walkInCave(CAVE_EXIT)
  }
}
