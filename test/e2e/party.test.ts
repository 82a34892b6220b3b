import { afterAll, expect, onTestFinished, test } from 'vitest'
import { BOMBER_RULES } from '#shared/party/bomber-rules.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import type { Arena } from '../../dev-server/party/games/bomber/arena.ts'
import { startClient, startServer } from './client.ts'
import { stopPages } from './pages.ts'
import { openParty } from './party.ts'
import { holdTime } from './time.ts'

afterAll(stopPages)

test('a key reaches a game of the party, and who leaves has nothing left open', async () => {
  const server = await startServer({ media: await startMediaServer() })
  const { page, close } = await startClient({ server, user: 'ana', size: { width: 940, height: 560 } })
  onTestFinished(async () => {
    await close()
    await server.close()
  })
  const time = await holdTime(server, page)
  const party = await openParty(server, [page])
  await party.start(time, 'bomber')
  await time.play(BOMBER_RULES.READY_MS + 100, 250)
  await page.keyboard.press('Space')
  await time.play(50)
  const owners = () => (party.room.state.match!.state as Arena).bombs.map(({ owner }) => owner)
  await expect.poll(owners).toContain(server.userId('ana'))
  const [{ calls }] = await time.draw()
  expect(calls).toBeGreaterThan(0)

  await page.getByRole('button', { name: 'Sair da festa' }).click()
  await page.locator('.party-stage').waitFor({ state: 'detached' })
  await expect.poll(time.open).toEqual({ surfaces: 0, loops: 0 })
})
