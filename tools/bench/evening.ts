/**
 * npm run bench -- evening: what the page still holds after a second round through all games and worlds, beside the first.
 * It takes minutes, and says on the way where it is.
 */
import type { Locator } from 'playwright-core'
import { PARTY_GAMES } from '#shared/party/games.ts'
import { mulberry32 } from '#shared/random.ts'
import { VILLAGE_TO_CAVE } from '#shared/world/village.ts'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { backToLobby } from '../../dev-server/party/frame.ts'
import { moveWithin, placeOf } from '../../dev-server/worlds/rooms.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { openParty } from '../../test/e2e/party.ts'
import { holdTime } from '../../test/e2e/time.ts'
import { line } from '../bench-line.ts'
import { buildUi } from '../build.ts'

const STAGES = ['Bramblo Letras', 'Bramblo Art', 'Cidade Dorme', 'Bramblo Karaoke']
const TABLES = ['Blackjack', 'Aviator', 'Mines', 'Roleta', 'Corrida', 'Esportes']
const TO_THE_VILLAGE = [
  'Ir à Feira de Barracas',
  'Lago e Fazenda',
  'Vale dos Lagos',
  'Voltar ao campo',
  'Sua fazenda',
  'Ir à Vila',
]
const HOME_FROM_THE_CAVE = ['Voltar à Vila', 'Voltar ao campo', 'Voltar ao cômodo']

await buildUi()
const server = await startServer({ media: await startMediaServer() })
const ana = server.userId('ana')
const size = { width: 940, height: 560 }
const { page, close } = await startClient({ server, user: 'ana', size, pages: null })
await page.evaluate(() => void (localStorage['kiv.gfx'] = 'baixo'))
const time = await holdTime(server, page)
const panel = page.locator('.pet-panel')

async function playParty(): Promise<void> {
  const party = await openParty(server, [page])
  for (const game of PARTY_GAMES) {
    console.error(game)
    await party.start(time, game)
    await time.play(5000, 500)
    await time.draw()
    backToLobby(party.room)
    party.room.tell()
    await page.locator('.party-stage[data-mode=hub]').waitFor()
  }
  await page.getByRole('button', { name: 'Sair da festa' }).click()
  await page.locator('.party-stage').waitFor({ state: 'detached' })
}

async function openStages(): Promise<void> {
  for (const name of STAGES) {
    console.error(name)
    await page.getByRole('button', { name: 'Atividades' }).first().click()
    await page.getByRole('dialog').getByText(name, { exact: true }).first().click()
    const stage = page.locator(`.play-stage[aria-label="${name}"]`)
    await stage.waitFor()
    await time.play(1000)
    await stage.getByRole('button', { name: 'Sair', exact: true }).click()
    await stage.waitFor({ state: 'detached' })
  }
  await page.getByRole('button', { name: 'Desconectar' }).first().click()
}

async function openTables(): Promise<void> {
  const back = panel.getByRole('button', { name: 'Voltar' })
  for (const name of TABLES) {
    console.error(name)
    await panel.getByRole('button', { name: new RegExp(`^(Jogar|Abrir) ${name}`) }).press('Enter')
    if (name === 'Roleta') {
      await panel.getByRole('button', { name: /^Roleta Neon/ }).press('Enter')
      await panel.locator('.roulette-wheel canvas').waitFor()
      await time.draw()
      await back.press('Enter')
    }
    await back.waitFor()
    await time.play(2000)
    await back.press('Enter')
  }
}

/** A way's sign shows once the world around it has opened. */
async function findSign(way: string): Promise<Locator> {
  const sign = panel.getByRole('button', { name: way }).first()
  while (!(await sign.count())) await time.play(500)
  await time.draw()
  return sign
}

async function go(way: string): Promise<void> {
  console.error(way)
  await (await findSign(way)).press('Enter')
}

async function walkWorlds(): Promise<void> {
  for (const way of TO_THE_VILLAGE) await go(way)
  while (placeOf(server.app, ana)?.area !== 'vila') await time.play(500)
  await findSign('Sua fazenda')
  // The cave's sign shows only from near by.
  moveWithin(server.app, ana, { x: VILLAGE_TO_CAVE.x - 60, y: VILLAGE_TO_CAVE.y + 40 })
  await go('Caverna')
  for (const way of HOME_FROM_THE_CAVE) await go(way)
  await panel.getByRole('button', { name: TO_THE_VILLAGE[0] }).waitFor()
}

const session = await page.context().newCDPSession(page)
/** Without the compiled code, of which the engine makes more the longer the program runs. */
async function held(): Promise<number> {
  await page.waitForTimeout(2000)
  const parts: string[] = []
  const take = ({ chunk }: { chunk: string }) => void parts.push(chunk)
  session.on('HeapProfiler.addHeapSnapshotChunk', take)
  await session.send('HeapProfiler.takeHeapSnapshot')
  session.off('HeapProfiler.addHeapSnapshotChunk', take)
  const { snapshot, nodes } = JSON.parse(parts.join(''))
  const { node_fields: fields, node_types: types } = snapshot.meta
  const [type, size] = [fields.indexOf('type'), fields.indexOf('self_size')]
  const code = types[type].indexOf('code')
  let bytes = 0
  for (let at = 0; at < nodes.length; at += fields.length)
    if (nodes[at + type] !== code) bytes += nodes[at + size]
  return bytes / 1e6
}

async function spendEvening(): Promise<number> {
  server.app.random = mulberry32(1)
  await playParty()
  await openStages()
  await page.getByRole('button', { name: 'Mensagens privadas' }).first().click()
  await page.locator('.pet-home-buttons').getByRole('button', { name: 'Apostar' }).press('Enter')
  await openTables()
  await panel.getByRole('tab', { name: 'Cuidar' }).press('Enter')
  await walkWorlds()
  await panel.getByRole('button', { name: 'Fechar' }).first().press('Enter')
  return held()
}

const first = await spendEvening()
const second = await spendEvening()
line('Memória após a segunda volta', second, 'MB', { value: first, name: 'após a primeira' }, 1.1)
await close()
await server.close()
process.exit()
