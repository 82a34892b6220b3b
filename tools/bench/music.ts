/** npm run bench -- music: how far apart two windows play, and what a long queue redraws meanwhile. */
import { startMediaServer } from '../../dev-server/media/index.ts'
import { channelNamed, testClient } from '../../dev-server/test-client.ts'
import { MUSIC_LIMITS } from '#shared/music.ts'
import { SONGS } from '../../dev-server/songs/songs.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { joinAndListen } from '../../test/e2e/listener.ts'
import { stopPages } from '../../test/e2e/pages.ts'
import { line } from '../bench-line.ts'

const ALLOWED = { value: 500, name: 'o tolerado' }

const server = await startServer({ media: await startMediaServer() })
const clients = [await startClient({ server, user: 'ana' }), await startClient({ server, user: 'bruno' })]
const listeners = await Promise.all(clients.map(({ page }) => joinAndListen(page)))
const { page } = clients[0]
const ana = await testClient(server, 'ana')
const ask = (path: string, body?: object) =>
  ana.call('POST', `/music/${channelNamed(server, 'Sala').id}/${path}`, body)

/** In milliseconds: the most of ten looks, once both play past `seconds`. */
async function apart(seconds: number): Promise<number> {
  for (const client of clients) await client.page.waitForFunction(`heard?.seconds > ${seconds}`)
  let most = 0
  for (let look = 0; look < 10; look++) {
    const heard = await Promise.all(listeners.map((listen) => listen()))
    const [one, other] = heard.map((last) => (last ? last.at - last.seconds * 1000 : NaN))
    most = Math.max(most, Math.abs(one - other))
    await page.waitForTimeout(250)
  }
  return most
}

await ask('start')
for (let queued = 0; queued < MUSIC_LIMITS.QUEUE_MAX; queued += SONGS.length)
  await ask('queue', { input: 'https://www.youtube.com/playlist?list=PL0123456789', noLog: true })
line('Duas janelas tocando, distância', await apart(1), 'ms', ALLOWED, 1)
await ask('control', { action: 'seek', position: 35 })
line('Depois de um salto', await apart(35), 'ms', ALLOWED, 1)

// A redraw that changes nothing leaves no trace in the page, but gives the element new properties.
const rows = await page.evaluate(`(async () => {
  const propsOf = (element) => element[Object.keys(element).find((key) => key.startsWith('__reactProps'))]
  const watched = [...document.querySelectorAll('.music-progress, .music-track')]
  const before = watched.map(propsOf)
  await new Promise((done) => setTimeout(done, 5000))
  return watched.map((element, at) => propsOf(element) !== before[at])
})()`)
const [progress, ...tracks] = rows as boolean[]
if (!progress) throw new Error('O progresso não foi redesenhado: a medição não vê nada')
line(
  'Linhas da fila redesenhadas em 5 s',
  tracks.filter(Boolean).length,
  '',
  { value: tracks.length, name: 'linhas' },
  0,
)

ana.close()
await Promise.all(clients.map((client) => client.close()))
await stopPages()
await server.close()
process.exit()
