import { afterAll, expect, onTestFinished, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { SONGS } from '../../dev-server/songs/songs.ts'
import { channelNamed, testClient } from '../../dev-server/test-client.ts'
import { startClient, startServer } from './client.ts'
import { joinAndListen } from './listener.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

test("a song asked for by name plays in the host's hidden player, until it is paused", async () => {
  const server = await startServer({ media: await startMediaServer() })
  const { page, close } = await startClient({ server, user: 'ana' })
  const ana = await testClient(server, 'ana')
  onTestFinished(async () => {
    ana.close()
    await close()
    await server.close()
  })
  const heard = await joinAndListen(page)
  await ana.call('POST', `/music/${channelNamed(server, 'Sala').id}/start`)
  // However slow the machine is, the song is still on.
  await page.getByRole('button', { name: 'Repetir a fila' }).click()
  await page.getByLabel('Adicionar música').fill(SONGS[2].title)
  await page.keyboard.press('Enter')
  await expect.poll(heard).toMatchObject({ id: SONGS[2].videos.original })
  await page.getByRole('button', { name: 'Pausar' }).click()
  await expect.poll(heard).toBeNull()
})
