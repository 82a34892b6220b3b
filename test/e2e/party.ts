import type { Page } from 'playwright-core'
import type { PartyGame } from '#shared/party/games.ts'
import { PARTY_RULES } from '#shared/party/rules.ts'
import { playAs } from '../../dev-server/house/players.ts'
import type { DevServer } from '../../dev-server/index.ts'
import { partyRooms } from '../../dev-server/party/routes.ts'
import { channelNamed } from '../../dev-server/test-client.ts'
import type { holdTime } from './time.ts'

type Time = Awaited<ReturnType<typeof holdTime>>

/** The pages join a call and open its party. The first one hosts. */
export async function openParty(server: DevServer, pages: Page[], channel: 'Varanda' | 'Sala' = 'Varanda') {
  for (const page of pages) {
    await page.getByRole('button', { name: 'Turma' }).first().click()
    await page.getByText(channel, { exact: true }).first().click()
    await page.getByText('Voz conectada').waitFor()
    await page.getByText(channel, { exact: true }).first().click()
    await page.getByRole('button', { name: 'Atividades' }).first().click()
    await page.getByRole('dialog').getByText('Bramblo Party').first().click()
    await page.getByText('Jogos na festa').waitFor()
  }
  const room = partyRooms(server.app).find(channelNamed(server, channel).id)!
  const send = (userId: string, method: string, suffix: string, body?: object) =>
    playAs(server.app, userId, method, `/party/${room.channelId}${suffix}`, body)

  return {
    /** The server's own: `room.state.match.state` is the game's, and `room.tell()` sends what was changed there. */
    room,
    /** A party of this one game, up to its first moment on every page. */
    async start(time: Time, game: PartyGame, rounds = 1): Promise<void> {
      send(room.hostId, 'PUT', '/config', { count: 1, games: [game], rounds: { [game]: rounds } })
      send(room.hostId, 'POST', '/start')
      for (const userId of room.people) send(userId, 'POST', '/ready')
      await time.skip(PARTY_RULES.INTRO_MIN_MS)
      for (const page of pages) await page.locator(`.party-stage[data-mode=${game}]`).waitFor()
    },
  }
}
