/** npm run bench -- memory: what the page still holds of 10,000 received messages, beside their bare records. */
import { idAt } from '../../dev-server/core/ids.ts'
import type { StoredMessage } from '../../dev-server/chat/records.ts'
import { messageView } from '../../dev-server/servers/views.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { line } from '../bench-line.ts'
import { buildHost, buildUi } from '../build.ts'

const MESSAGES = 10_000
const AT_ONCE = 500

await Promise.all([buildHost(), buildUi()])
const server = await startServer()
const ana = server.userId('ana')
const geral = [...server.data.channels.values()].find(({ name }) => name === 'geral')!
const source = geral.messages.filter(({ type }) => type === 'default')
const begin = Date.now()
const received = Array.from({ length: MESSAGES }, (_, at): StoredMessage => {
  const [id, createdAt] = [idAt(begin + at, 0), new Date(begin + at).toISOString()]
  return { ...source[at % source.length]!, id, createdAt, content: `Mensagem ${at}`, replyToId: null }
}).map((message) => messageView(server.app, geral, message, ana))

const { page, close } = await startClient({ server, user: 'ana', pages: null })
page.setDefaultTimeout(60_000)
await page.getByRole('button', { name: 'Turma', exact: true }).click()
await page.locator('.sidebar').getByText('geral', { exact: true }).click()
await page.locator('.message').first().waitFor()

const session = await page.context().newCDPSession(page)
async function held(): Promise<number> {
  await page.waitForTimeout(1000)
  await session.send('HeapProfiler.collectGarbage')
  return (await session.send('Runtime.getHeapUsage')).usedSize / 1e6
}

const before = await held()
for (let at = 0; at < MESSAGES; at += AT_ONCE) {
  const some = received.slice(at, at + AT_ONCE)
  for (const message of some) server.app.gateway.send(ana, 'MESSAGE_CREATE', message)
  // Looking a text up among thousands of rows would hold up the page.
  await page.waitForFunction(
    (id) => [...document.querySelectorAll<HTMLElement>('.message[data-id]')].at(-1)?.dataset.id === id,
    some.at(-1)!.id,
    { polling: 100 },
  )
}
const after = await held()
await page.evaluate(
  (text) => void Object.assign(window, { bare: JSON.parse(text) }),
  JSON.stringify(received),
)
const bare = (await held()) - after
line(`Memória de ${MESSAGES} mensagens`, after - before, 'MB', { value: bare, name: 'só os registros' }, 3)
await close()
await server.close()
process.exit()
