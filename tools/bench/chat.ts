/**
 * npm run bench -- chat: what a letter typed and a message received cost in a channel with 30 and with 3,000 messages, and how
 * long a channel that was open before takes to show again, beside its bare rows.
 */
import { idAt } from '../../dev-server/core/ids.ts'
import type { StoredChannel } from '../../dev-server/servers/records.ts'
import { newChannel } from '../../dev-server/core/make.ts'
import { demoToken } from '../../dev-server/index.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { line } from '../bench-line.ts'
import { buildHost, buildUi } from '../build.ts'

const FEW = 30
const MANY = 3000
const TIMES = 20
const ROUNDS = 5

await Promise.all([buildHost(), buildUi()])
const server = await startServer()
const { data } = server
const geral = [...data.channels.values()].find(({ name }) => name === 'geral')!

/** A channel with that many messages, made of the real conversation. */
function addChannel(name: string, count: number): StoredChannel {
  const source = geral.messages.filter(({ type }) => type === 'default')
  const start = Date.now() - count * 60_000
  const messages = Array.from({ length: count }, (_, at) => ({
    ...source[at % source.length]!,
    id: idAt(start + at * 60_000, data.channels.size),
    createdAt: new Date(start + at * 60_000).toISOString(),
    replyToId: null,
  }))
  const channel = newChannel({
    type: 'text',
    name,
    serverId: geral.serverId,
    parentId: geral.parentId,
    messages,
  })
  data.channels.set(channel.id, channel)
  return channel
}
const few = addChannel('poucas', FEW)
const many = addChannel('muitas', MANY)

const { page, close } = await startClient({ server, user: 'ana', pages: null })
page.setDefaultTimeout(20_000)
await page
  .getByRole('button', { name: /^Turma/ })
  .first()
  .click()
const session = await page.context().newCDPSession(page)
// The thread's own time: other programs on the machine don't count.
await session.send('Performance.enable', { timeDomain: 'threadTicks' })

const median = (values: number[]) => values.toSorted((a, b) => a - b)[values.length >> 1]!

async function open({ name }: StoredChannel): Promise<void> {
  await page.locator('.sidebar').getByText(name, { exact: true }).click()
  await page.locator(`.message-list[aria-label="Mensagens em #${name}"]`).waitFor()
}

/** Reads upwards until everything is on screen, then goes back to the end. */
async function showAll(count: number): Promise<void> {
  const list = page.locator('.message-list')
  while ((await page.locator('.message').count()) < count) {
    await list.evaluate((element) => void (element.scrollTop = 0))
    await page.waitForTimeout(20)
  }
  await list.evaluate((element) => void (element.scrollTop = element.scrollHeight))
  await page.waitForTimeout(500)
}

async function busy(): Promise<number> {
  const { metrics } = await session.send('Performance.getMetrics')
  return metrics.find(({ name }) => name === 'TaskDuration')!.value * 1000
}

/** How much longer than idling the page's main thread works, in ms for each time; `settle` is the pause after an act. */
async function work(times: number, settle: number, act: () => Promise<unknown>): Promise<number> {
  const begin = await busy()
  for (let time = 0; time < times; time++) await page.waitForTimeout(settle)
  const middle = await busy()
  for (let time = 0; time < times; time++) {
    await act()
    await page.waitForTimeout(settle)
  }
  return ((await busy()) - middle - (middle - begin)) / times
}

let sent = 0
async function receive(channel: StoredChannel): Promise<void> {
  const response = await fetch(`${server.url}/api/v1/channels/${channel.id}/messages`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', authorization: `Bearer ${demoToken('bruno')}` },
    body: JSON.stringify({ content: `Mensagem nova ${++sent}` }),
  })
  if (!response.ok) throw new Error(await response.text())
}

/** Looking a text up among thousands of rows would be measured, too. */
async function checkReceived(): Promise<void> {
  const last = await page.evaluate(() => {
    const rows = document.getElementsByClassName('message-text')
    return rows[rows.length - 1]?.textContent
  })
  if (last !== `Mensagem nova ${sent}`) throw new Error(`The last message on screen is "${last}"`)
}

const type = () => page.keyboard.type('a')

async function measure(channel: StoredChannel, count: number) {
  await open(channel)
  await showAll(count)
  await page.locator('.composer textarea').focus()
  // The first ones warm up.
  await work(5, 40, type)
  const letters: number[] = []
  const messages: number[] = []
  for (let round = 0; round < ROUNDS; round++) letters.push(await work(TIMES, 40, type))
  // With the first one the list sheds its rows far above.
  await work(3, 60, () => receive(channel))
  for (let round = 0; round < ROUNDS; round++) {
    messages.push(await work(TIMES / 4, 60, () => receive(channel)))
    await checkReceived()
  }
  return { letter: median(letters), message: median(messages) }
}

/** Going back to a channel that was open before, and putting the same rows there as bare elements. */
async function measureReturn(channel: StoredChannel, elsewhere: StoredChannel) {
  await open(elsewhere)
  await open(channel)
  const rows = await page.locator('.message-list').evaluate((list) => list.outerHTML)
  const returns: number[] = []
  const bare: number[] = []
  for (let round = 0; round < ROUNDS * 2; round++) {
    await open(elsewhere)
    await page.waitForTimeout(150)
    returns.push(await work(1, 150, () => page.evaluate(goTo, channel.name)))
    await open(elsewhere)
    await page.waitForTimeout(150)
    bare.push(await work(1, 150, () => page.evaluate(showBare, rows)))
    await page.evaluate(hideBare)
  }
  return { returned: median(returns), bare: median(bare) }
}

function goTo(name: string): void {
  const entries = [...document.querySelectorAll<HTMLElement>('.sidebar button')]
  entries.find(({ textContent }) => textContent === name)!.click()
}
function showBare(rows: string): void {
  const list = document.querySelector<HTMLElement>('.message-list')!
  list.style.display = 'none'
  list.insertAdjacentHTML('beforebegin', rows)
  const shown = list.previousElementSibling!
  shown.scrollTop = shown.scrollHeight
}
function hideBare(): void {
  const [bare, list] = document.querySelectorAll<HTMLElement>('.message-list')
  bare!.remove()
  list!.style.display = ''
}

const small = await measure(few, FEW)
const large = await measure(many, MANY)
const { returned, bare } = await measureReturn(many, few)

const beside = (value: number) => ({ value, name: `com ${FEW}` })
line(`Uma letra com ${MANY} mensagens`, large.letter, 'ms', beside(small.letter), 2)
line(`Uma mensagem recebida com ${MANY}`, large.message, 'ms', beside(small.message), 2)
line(`Voltar a um canal com ${MANY}`, returned, 'ms', { value: bare, name: 'só as linhas' }, 2)
await close()
await server.close()
process.exit()
