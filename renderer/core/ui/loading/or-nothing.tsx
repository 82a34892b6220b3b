import type { ReactNode } from 'react'
import { ErrorBoundary } from './error-boundary.tsx'
import { UntilLoaded } from './until-loaded.tsx'

const nothing = () => null

/** For a small thing without which the rest is still of use, such as a picture: where it fails, its place stays empty. */
export const OrNothing = ({ children }: { children: ReactNode }) => (
  <ErrorBoundary frame={nothing}>
    <UntilLoaded>{children}</UntilLoaded>
  </ErrorBoundary>
)
