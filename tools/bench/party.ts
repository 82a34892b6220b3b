/** npm run bench -- party: what each game draws, and what the hub holds after a second pass through all of them. */
import { PARTY_GAME_INFO, PARTY_GAMES } from '#shared/party/games.ts'
import { mulberry32 } from '#shared/random.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { backToLobby } from '../../dev-server/party/frame.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { stopPages } from '../../test/e2e/pages.ts'
import { openParty } from '../../test/e2e/party.ts'
import { holdTime } from '../../test/e2e/time.ts'
import { line } from '../bench-line.ts'

/** Past every game's opening countdown. */
const PLAYED_MS = 8000

const server = await startServer({ media: await startMediaServer() })
const { page, close } = await startClient({ server, user: 'ana', size: { width: 940, height: 560 } })
page.setDefaultTimeout(120_000)
const time = await holdTime(server, page)
const party = await openParty(server, [page])

async function passThroughGames(report: boolean) {
  // What all scenes share stays on the graphics card once it was drawn: both passes must get to see the same things.
  server.app.random = mulberry32(1)
  for (const game of PARTY_GAMES) {
    await party.start(time, game)
    await time.play(PLAYED_MS, 500)
    const [{ calls, triangles, programs }] = await time.draw()
    if (report)
      console.log(
        `${PARTY_GAME_INFO[game].name}: ${calls} chamadas, ${triangles} triângulos, ${programs} programas`,
      )
    backToLobby(party.room)
    party.room.tell()
    await page.locator('.party-stage[data-mode=hub]').waitFor()
  }
  await time.play(2000)
  return (await time.draw())[0]
}

const first = await passThroughGames(true)
const second = await passThroughGames(false)
const name = 'após a primeira'
line('Party: geometrias após a segunda volta', second.geometries, '', { value: first.geometries, name }, 1)
line('Party: texturas após a segunda volta', second.textures, '', { value: first.textures, name }, 1)

await close()
await stopPages()
await server.close()
process.exit()
