import { useCallback, useEffect, useEffectEvent, useReducer, useState } from 'react'
import {
  type GraphicsChoice,
  type GraphicsLevel,
  resolveGraphicsQuality,
  SLOW,
  useGraphicsQuality,
} from '#core/graphics/quality.ts'
import { hasWebGL } from '#core/graphics/webgl.ts'
import { hasKeyboard } from '#core/ui/layers/keyboard.ts'
import { useElementSize } from '#core/ui/play/use-element-size.ts'
import { type BuiltWorld, startWorld, type WorldPlan, type WorldProgress } from './start-world.ts'

const FIRST = { world: null, isReady: false, step: null, trouble: null }

/** Builds a world in the element that gets `mount`, and again for every other level of the graphics. */
export function useWorldEngine<World extends BuiltWorld>(plan: WorldPlan<World>) {
  const { buildFlat } = plan
  const choice = useGraphicsQuality(({ choice }) => choice)
  const [lowered, setLowered] = useState<GraphicsLevel | null>(null)
  const [isFlat, setFlat] = useState(() => buildFlat !== undefined && !hasWebGL())
  // A level that the user picks, here or in the settings, holds however slow it is.
  const level = isFlat ? 'baixo' : (choice === 'auto' && lowered) || resolveGraphicsQuality(choice)

  const [measure, { width, height }] = useElementSize({ width: 0, height: 0 })
  const [place, setPlace] = useState<Element | null>(null)
  const [attempt, tryAgain] = useReducer((attempts: number) => attempts + 1, 0)
  const [progress, report] = useReducer(
    (held: WorldProgress<World>, news: Partial<WorldProgress<World>>) => ({ ...held, ...news }),
    FIRST,
  )
  const { world, isReady } = progress

  const start = useEffectEvent((element: Element) =>
    startWorld(element, level, { ...plan, build: (isFlat && buildFlat) || plan.build }, (news) => {
      if (news.trouble === 'failed' && buildFlat && !isFlat) setFlat(true)
      else report(news)
    }),
  )
  const canBuild = isFlat || hasWebGL()
  useEffect(() => {
    if (place && canBuild) return start(place)
  }, [place, canBuild, isFlat, level, attempt])

  useEffect(() => {
    if (width) world?.resize(width, height)
  }, [world, width, height])

  useEffect(() => {
    if (!isReady || !world || choice !== 'auto' || level === 'baixo') return
    let slow = 0
    const timer = setInterval(() => {
      slow = world.fps() < SLOW.fps ? slow + 1 : 0
      // With the old picture would go an open panel, and what is being written.
      if (slow >= SLOW.seconds && hasKeyboard(place)) setLowered(level === 'alto' ? 'medio' : 'baixo')
    }, 1000)
    return () => clearInterval(timer)
  }, [isReady, world, choice, level, place])

  return {
    ...progress,
    trouble: canBuild ? progress.trouble : 'noWebGL',
    /** The `ref` of an element that the world fills. */
    mount: useCallback(
      (element: HTMLElement | null) => {
        measure(element)
        setPlace(element)
      },
      [measure],
    ),
    tryAgain,
    level,
    choose: useCallback((next: GraphicsChoice) => {
      setLowered(null)
      useGraphicsQuality.getState().set(next)
    }, []),
  } as const
}

export type WorldEngine = ReturnType<typeof useWorldEngine>
