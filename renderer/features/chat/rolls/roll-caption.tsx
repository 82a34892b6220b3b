import type { ReactNode } from 'react'

/** Keeps its place while the result is awaited, so that nothing moves when it comes. */
export function RollCaption({ show = true, children }: { show?: boolean; children: ReactNode }) {
  return (
    <p className="roll-caption" data-shown={show}>
      {children}
    </p>
  )
}
