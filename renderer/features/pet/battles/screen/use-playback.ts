import { useEffect, useLayoutEffect, useReducer } from 'react'
import { frameTime } from '#core/graphics/frames.ts'
import type { BattleView } from '#shared/battle/records.ts'
import { later } from '../../state/timers.ts'
import { shiftEvent, useBattle } from '../store.ts'
import {
  awaitEvents,
  endEvent,
  nextEnd,
  openPlayback,
  passTo,
  type Playback,
  playEvent,
  showView,
} from './playback.ts'

interface Played extends Playback {
  isPlaying: boolean
  /** Playing, or about to. */
  isBusy: boolean
  /** Ends the event being played. */
  advance: () => void
  /** Call it when the user acts. */
  awaitEvents: () => void
}

type Step = (played: Playback) => Playback
const apply = (played: Playback, step: Step) => step(played)

/** Takes the events off the queue one by one, each in its time. */
export function usePlayback(view: BattleView): Played {
  const queue = useBattle(({ queue }) => queue)
  const [playback, change] = useReducer(apply, view, openPlayback)
  const isPlaying = playback.holdsUntil !== null
  const isBusy = isPlaying || queue.length > 0
  if (!isBusy && playback.waitsUntil === null && playback.sides !== view.sides)
    change((played) => showView(played, view))

  const { you } = view
  useLayoutEffect(() => {
    const [event] = queue
    // React's strict mode comes here twice, and would skip an event.
    if (isPlaying || !event || useBattle.getState().queue[0] !== event) return
    shiftEvent()
    change((before) => playEvent(before, event, { now: frameTime(), waiting: queue.length - 1, you }))
  }, [isPlaying, queue, you])

  const end = nextEnd(playback)
  useEffect(
    () =>
      end === Infinity ? undefined : later(end - frameTime(), () => change((played) => passTo(played, end))),
    [end],
  )
  return {
    ...playback,
    isPlaying,
    isBusy,
    advance: () => change(endEvent),
    awaitEvents: () => change((played) => awaitEvents(played, frameTime())),
  }
}
