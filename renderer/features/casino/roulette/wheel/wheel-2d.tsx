import { useEffect, useEffectEvent, useRef } from 'react'
import { createFrameLoop, frameTime, wallTime } from '#core/graphics/frames.ts'
import { watchSize } from '#core/graphics/surface.ts'
import { pocketColor } from '#shared/casino/roulette-wheel.ts'
import { drawWheel2D, rotorImage2D } from './draw-2d.ts'
import type { WheelView } from './open-wheel.ts'
import { createReplayer, wheelStateAt } from './replay.ts'
import './wheel.css'

const WIN_COLORS = { red: '#ff4d5e', green: '#4dff9a', black: '#ffe066' }

/** Stands in for the wheel where there is no WebGL. */
export function RouletteWheel2D(view: WheelView) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const read = useEffectEvent(() => view)
  useEffect(() => {
    const element = canvas.current!
    const context = element.getContext('2d')
    if (!context) return
    // A new size empties the canvas, so it waits for the frame that fills it again.
    let fit: (() => void) | null = null
    const stopWatching = watchSize(element, (width, height) => {
      const ratio = Math.min(2, window.devicePixelRatio)
      fit = () => Object.assign(element, { width: width * ratio, height: height * ratio })
    })
    const rotor = rotorImage2D()
    const replay = createReplayer()
    const openedAt = frameTime()
    const frames = createFrameLoop((_, time) => {
      fit?.()
      fit = null
      const { table, offset } = read()
      const { phase, result, history } = table
      const seconds = (time - openedAt) / 1000
      const state = wheelStateAt(replay(table), wallTime() + offset, history[0] ?? null, seconds)
      const color = result && phase !== 'betting' ? WIN_COLORS[pocketColor(result.number)] : undefined
      drawWheel2D(context, element.width, element.height, rotor, state, phase, seconds, color)
    })
    frames.start()
    return () => {
      frames.stop()
      stopWatching()
    }
  }, [])
  return (
    <div className="roulette-wheel">
      <canvas ref={canvas} role="img" aria-label="Cilindro da roleta" />
    </div>
  )
}
