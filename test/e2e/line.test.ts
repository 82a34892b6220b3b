import { afterAll, expect, test } from 'vitest'
import { startMediaServer } from '../../dev-server/media/index.ts'
import { findPet } from '../../dev-server/pets/pet.ts'
import { channelNamed, testClient } from '../../dev-server/test-client.ts'
import { purseOf } from '../../dev-server/wallet/wallet.ts'
import { findBattleItem } from '#shared/battle/items.ts'
import { openLine } from '../../tools/line.ts'
import { startClient, startServer, type Client } from './client.ts'
import { stopPages } from './pages.ts'

afterAll(stopPages)

const NAMES = ['ana', 'bruno']
const TIMES = ['slow', 'silent', 'cut']

/** Somebody at a running client, in the chat between two times. */
function person({ page }: Client, at: number) {
  const press = (place: string, name: string | RegExp) =>
    page.locator(place).getByRole('button', { name, exact: true }).press('Enter')
  const go = (channel: string) => press('.channel-sidebar', channel)
  return {
    page,
    press,
    go,
    enter: async () => {
      // Still pictures leave the processor to the test, and on a slow machine no request is given up.
      await page.emulateMedia({ reducedMotion: 'reduce' })
      await page.evaluate(() => void (AbortSignal.timeout = () => new AbortController().signal))
      await press('.server-rail', 'Turma')
      await page.locator('.message').last().waitFor()
      await go('Sala')
      await page.getByText('Voz conectada').waitFor()
      await go('Sala')
    },
    buy: async () => {
      await page.locator('.pet-scene').press('Enter')
      await page.getByRole('tab', { name: 'Loja' }).press('Enter')
      await press('.modal', /^Consumíveis/)
      await page.locator('.battle-shop button').first().press('Enter')
      await page.keyboard.press('Escape')
    },
    share: async (time: string) => {
      await page.locator('.composer textarea').fill(`${NAMES[at]}: ${time}`)
      await page.keyboard.press('Enter')
      const vote = page.locator('.message', { hasText: `Vote: ${time}` })
      await vote.getByRole('button', { name: /^👍/ }).press('Enter')
      await go('Sala')
      const board = (await page.locator('.board-canvas').boundingBox())!
      const x = board.x + 100 * (1 + NAMES.length * TIMES.indexOf(time) + at)
      await page.mouse.move(x, board.y + 150)
      await page.mouse.down()
      await page.mouse.move(x, board.y + 300, { steps: 5 })
      await page.mouse.up()
    },
    /** How many lines stand side by side on the board. */
    lines: () =>
      page.locator('.board-canvas canvas').evaluate((element) => {
        const { width, height } = element as HTMLCanvasElement
        const { data } = (element as HTMLCanvasElement).getContext('2d')!.getImageData(0, 0, width, height)
        const inked = new Set<number>()
        data.forEach((value, at) => value && inked.add((at >> 2) % width))
        return [...inked].filter((column) => !inked.has(column - 1)).length
      }),
    chat: async () => ({
      texts: await page.locator('.message-text').allTextContents(),
      votes: await page.getByRole('button', { name: '👍 3 reações' }).count(),
    }),
  }
}

test('on a slow line that falls silent and is cut, everything arrives everywhere, and each thing is paid once', async () => {
  const server = await startServer({ media: await startMediaServer() })
  const { app, userId } = server
  app.clock.hold()
  const chat = channelNamed(server, 'geral')
  chat.messages = chat.messages.slice(-TIMES.length).map((message, at) => ({
    ...message,
    content: `Vote: ${TIMES[at]}`,
    reactions: [{ emoji: '👍', userIds: [userId('caio')] }],
  }))
  const purses = () =>
    NAMES.map(userId).map((id) => ({
      coins: purseOf(app, id)!.coins,
      potions: findPet(app, id)!.bag.potion_s ?? 0,
    }))
  const before = purses()
  const { price } = findBattleItem('potion_s')!
  const reader = await testClient(server, 'ana')

  const line = await openLine(server.url)
  const env = { TALVIO_API_URL: line.url }
  const clients = await Promise.all(NAMES.map((user) => startClient({ server, user, env })))
  const people = clients.map(person)
  const everybody = <T>(work: (one: (typeof people)[number]) => Promise<T>) => Promise.all(people.map(work))

  /** Both windows and the server tell the same, after so many times. */
  async function agree(times: number) {
    const call = channelNamed(server, 'Sala').id
    const strokes = async () => (await reader.call('GET', `/board/${call}`)).body.board.strokes.length
    await expect.poll(strokes).toBe(2 * times)
    await expect.poll(() => everybody(({ lines }) => lines())).toEqual([2 * times, 2 * times])
    await everybody(({ go }) => go('geral'))
    await expect.poll(() => chat.messages.length).toBe(TIMES.length + 2 * times)
    const told = { texts: chat.messages.map(({ content }) => content), votes: times }
    await expect.poll(() => everybody((one) => one.chat())).toEqual([told, told])
    const potions = () => purses().map((purse) => purse.potions)
    await expect.poll(() => potions().every((count, at) => count >= before[at]!.potions + times)).toBe(true)
    expect(purses()).toEqual(
      before.map((purse) => ({ coins: purse.coins - times * price, potions: purse.potions + times })),
    )
  }
  try {
    await everybody(({ enter }) => enter())
    const [ana, bruno] = people
    await ana!.press('.call-controls', 'Atividades')
    await ana!.page.locator('.activity-card[data-kind=board]').press('Enter')
    await bruno!.page.getByTitle('Entrar: Quadro').press('Enter')
    await everybody(({ page }) => page.locator('.board-canvas').waitFor())
    await everybody(({ go }) => go('geral'))

    Object.assign(line, { rtt: 250, kbps: 1_000 })
    await everybody(({ buy }) => buy())
    await everybody(({ share }) => share('slow'))
    await agree(1)

    line.dead = true
    await everybody(({ buy }) => buy())
    await everybody(({ share }) => share('silent'))
    await everybody(({ page }) => page.getByText('Sem conexão').waitFor())
    line.dead = false
    await agree(2)

    // The server has been paid, and its answers never arrive.
    const answers = NAMES.map(() => server.hold('POST', '/battle/shop/buy', 'answer'))
    await everybody(({ buy }) => buy())
    await Promise.all(answers.map(({ arrived }) => arrived))
    line.cut()
    for (const { release } of answers) release()
    await everybody(({ share }) => share('cut'))
    await agree(3)
  } finally {
    reader.close()
    await Promise.all(clients.map(({ close }) => close()))
    line.close()
    await server.close()
  }
})
