import type { App } from './app.ts'

/** Clients send their logs here. Nobody reads them on this server, and no release waits on it. */
export function diagnostics({ routes }: App): void {
  routes.post('/diag/logs', () => undefined)
}
