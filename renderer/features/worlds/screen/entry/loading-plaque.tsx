import { useEffect, useState } from 'react'
import { Meter } from '#core/ui/play/meter.tsx'
import type { LoadStep } from '../../stage/world-controller.ts'
import './loading-plaque.css'

const TIP_MS = 4200

/** One after the other, from a random one on. */
function useTip(tips: readonly string[]): string {
  const [at, setAt] = useState(() => Math.floor(Math.random() * tips.length))
  useEffect(() => {
    const timer = setInterval(() => setAt((at) => (at + 1) % tips.length), TIP_MS)
    return () => clearInterval(timer)
  }, [tips.length])
  return tips[at]
}

interface LoadingPlaqueProps {
  /** What a screen reader says: "Carregando a fazenda". */
  label: string
  /** Small, over the title. */
  kicker?: string
  title: string
  step: LoadStep
  tips: readonly string[]
  withPercent?: boolean
}

/** Tells how far the building of a world has come. */
export function LoadingPlaque({ label, kicker, title, step, tips, withPercent }: LoadingPlaqueProps) {
  const { i, n, part } = step
  const percent = Math.round(Math.min(100, ((i - 1 + part) / n) * 100))
  const tip = useTip(tips)
  return (
    <div className="loading-plaque" role="status" aria-label={label}>
      {kicker && <p>{kicker}</p>}
      <h3>{title}</h3>
      <p className="loading-plaque-step">
        {step.label}
        <small>
          {Math.min(i, n)}/{n}
          {withPercent && ` · ${percent}%`}
        </small>
      </p>
      <Meter label="Progresso" value={Math.max(3, percent)} max={100} />
      <p className="loading-plaque-tip">{tip}</p>
    </div>
  )
}
