import type { CSSProperties } from 'react'
import { useStreamReactions } from './store.ts'
import './reactions.css'

/** The reactions to a stream float over its picture. */
export function StreamReactOverlay({ streamerId }: { streamerId: string }) {
  const bursts = useStreamReactions((s) => s.m[streamerId])
  if (!bursts?.length) return null
  return (
    <div className="react-overlay" aria-hidden="true">
      {bursts.map(({ k, e, name, x, t }) => {
        const drift = `${(x - 0.5) * (t ? 8 : 30)}px`
        const style = { '--drift': drift, right: t ? undefined : `${8 + 70 * x}%` } as CSSProperties
        return t ? (
          <p key={k} className="react-text" style={style}>
            <b>{name}</b>
            {e}
          </p>
        ) : (
          <span key={k} className="react-emoji" style={style}>
            {e}
            <small>{name}</small>
          </span>
        )
      })}
    </div>
  )
}
