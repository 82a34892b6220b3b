import { onTestFinished } from 'vitest'
import { openCall } from '../activities/test-call.ts'
import type { TestClient } from '../test-client.ts'

/** For tests: the lobby of a game with these people inside, the first as its host. It closes with the test. */
export async function openGame<View>(kind: string, ...where: Parameters<typeof openCall>) {
  const call = await openCall(...where)
  onTestFinished(async () => {
    await call.close()
  })
  const base = `/${kind}/${call.channelId}`
  const post = (who: TestClient, path: string, body: object = {}) => who.call('POST', base + path, body)
  const view = async (who: TestClient): Promise<View> => (await who.call('GET', base)).body.view
  const [, ...names] = where
  for (const name of names) await post(call[name], '/open')
  return { ...call, base, post, view }
}
