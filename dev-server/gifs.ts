import type { App } from './app.ts'
import { Failure } from './failure.ts'

export function gifs({ routes }: App): void {
  routes.get('/gifs', () => {
    throw new Failure(503, 'A busca de GIFs não funciona no servidor local')
  })
}
