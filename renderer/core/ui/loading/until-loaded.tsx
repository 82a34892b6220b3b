import { type ReactNode, Suspense, useEffect, useReducer } from 'react'
import { onLazyLoad } from './lazily.ts'

/**
 * A `Suspense` that shows its content as soon as the code is here. React alone draws it in its spare time, and starts
 * over at every change of a store: on a slow computer, while people talk in a call, a large screen would never come.
 */
export function UntilLoaded({ fallback, children }: { fallback?: ReactNode; children: ReactNode }) {
  const [, tryAgain] = useReducer((tries: number) => tries + 1, 0)
  return <Suspense fallback={<Waits onLoad={tryAgain}>{fallback}</Waits>}>{children}</Suspense>
}

function Waits({ onLoad, children }: { onLoad: () => void; children: ReactNode }) {
  useEffect(() => onLazyLoad(onLoad), [onLoad])
  return children
}
