import { vi } from 'vitest'
import { openDemo } from '../test-client.ts'
import { worldNow } from './rooms.ts'

/** The demo at this time of the worlds, which moves by `app.clock.advance` alone. */
export async function openWorlds(time: string) {
  const demo = await openDemo()
  const { app } = demo.server
  app.clock.hold()
  vi.stubEnv('DEV_WORLD_TIME', time)
  worldNow(app)
  vi.unstubAllEnvs()
  app.random = () => 0.5
  return { ...demo, app }
}
