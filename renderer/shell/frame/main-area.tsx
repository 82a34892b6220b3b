import type { ReactNode } from 'react'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'

/** The sheet in the middle. What fails on it gets a new chance with the next thing that is shown. */
export function MainArea({ about, children }: { about: string; children: ReactNode }) {
  return (
    <main className="main">
      <ErrorBoundary label="conteúdo" about={about}>
        {children}
      </ErrorBoundary>
    </main>
  )
}
