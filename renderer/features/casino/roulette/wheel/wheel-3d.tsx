import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { watchContext } from '#core/graphics/context-loss.ts'
import { openWheel, type WheelView } from './open-wheel.ts'
import { RouletteWheel2D } from './wheel-2d.tsx'
import './wheel.css'

/** The wheel of a table. Without WebGL it is drawn flat. */
export function RouletteWheel3D(view: WheelView) {
  const [isFlat, setFlat] = useState(false)
  return isFlat ? <RouletteWheel2D {...view} /> : <Wheel {...view} onFailed={() => setFlat(true)} />
}

function Wheel({ onFailed, ...view }: WheelView & { onFailed: () => void }) {
  const canvas = useRef<HTMLCanvasElement>(null)
  const area = useRef<HTMLDivElement>(null)
  const wheel = useRef<ReturnType<typeof openWheel>>(null)
  const [isTurned, setTurned] = useState(false)
  const [isLost, setLost] = useState(false)
  const read = useEffectEvent(() => view)
  const failed = useEffectEvent(onFailed)

  useEffect(() => {
    try {
      wheel.current = openWheel({
        canvas: canvas.current!,
        area: area.current!,
        read: () => read(),
        onTurned: setTurned,
      })
    } catch {
      failed()
    }
    const unwatch = watchContext(canvas.current!, setLost)
    return () => {
      unwatch()
      wheel.current?.close()
      wheel.current = null
    }
  }, [])
  const isRunning = view.table.phase === 'running'
  useEffect(() => {
    if (isRunning) wheel.current?.returnCamera()
  }, [isRunning])

  return (
    <div ref={area} className="roulette-wheel">
      <canvas
        ref={canvas}
        role="img"
        aria-label="Cilindro da roleta em 3D: arraste para girar a câmera e use a rodinha para aproximar"
      />
      {isLost && <RouletteWheel2D {...view} />}
      {!isLost && isTurned && (
        <button type="button" className="btn sm secondary" onClick={() => wheel.current?.returnCamera()}>
          Câmera padrão
        </button>
      )}
      {!isLost && !isTurned && <small>Arraste para girar a câmera</small>}
    </div>
  )
}
