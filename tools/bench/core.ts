/**
 * npm run bench -- core: how long the page takes to apply a READY with 100 servers, 20,000 channels and 1,000 conversations,
 * beside the parsing of its JSON, and to draw it, beside a small account; and how often a burst of 2,000 events redraws the page.
 */
import type { Page } from 'playwright-core'
import { MEMBER_PERMISSIONS } from '#shared/protocol/permissions.ts'
import { idAt } from '../../dev-server/core/ids.ts'
import type { StoredChannel } from '../../dev-server/servers/records.ts'
import type { StoredMessage } from '../../dev-server/chat/records.ts'
import { newAccount, newChannel, newRole, newServer } from '../../dev-server/core/make.ts'
import { messageView } from '../../dev-server/servers/views.ts'
import { startClient, startServer } from '../../test/e2e/client.ts'
import { line } from '../bench-line.ts'
import { buildHost, buildUi } from '../build.ts'

const SERVERS = 100
const CHANNELS = 200
const CONVERSATIONS = 1000
const EVENTS = 2000
const ROUNDS = 7

/** What the page notes about itself. */
interface Notes {
  /** For each READY, in ms: its JSON parsed, the stores changed after that, the page redrawn after that. */
  ready: { parsed: number; applied: number; drawn: number }[]
  redraws: number
  frames: number
}
declare global {
  var notes: Notes
}

await Promise.all([buildHost(), buildUi()])
const server = await startServer()
const { data, app } = server
const ana = server.userId('ana')
const bruno = server.userId('bruno')

const { page, close } = await startClient({ server, user: 'ana', pages: null })
page.setDefaultTimeout(60_000)
// The tool that runs this file marks functions with a helper, which the page needs as well.
await page.addInitScript('globalThis.__name = (work) => work')
await page.addInitScript(takeNotes)

const notesOf = (from: Page) => from.evaluate(() => globalThis.notes)

/** The quickest of several starts: other programs on the machine only add time. */
async function measureReady(): Promise<Notes['ready'][0]> {
  const rounds: Notes['ready'] = []
  for (let round = 0; round < ROUNDS; round++) {
    await page.reload()
    await page.locator('.app').waitFor()
    await page.waitForTimeout(500)
    rounds.push((await notesOf(page)).ready[0]!)
  }
  const best = (part: keyof (typeof rounds)[0]) => Math.min(...rounds.map((round) => round[part]))
  return { parsed: best('parsed'), applied: best('applied'), drawn: best('drawn') }
}
const small = await measureReady()

let lastMessage = Date.now() - 365 * 86_400_000
const message = (): StoredMessage => ({
  id: idAt((lastMessage += 1000), 0),
  authorId: bruno,
  type: 'default',
  content: 'Oi!',
  createdAt: new Date(lastMessage).toISOString(),
  pinned: false,
  mentions: [],
  mentionEveryone: false,
  fileIds: [],
  reactions: [],
})
// Who is in a hundred servers lets only mentions sound.
data.accounts.get(ana)!.settings.notifications.allMessages = false
const reads = data.reads.get(ana)!
/** Every tenth one holds something new. */
function add(channel: StoredChannel): void {
  data.channels.set(channel.id, channel)
  if (data.channels.size % 10) reads.set(channel.id, channel.messages[0]!.id)
}

for (let at = 0; at < SERVERS; at++) {
  const made = newServer({ name: `Servidor ${at}`, ownerId: bruno })
  made.roles.push(newRole(made, 'todos', MEMBER_PERMISSIONS))
  for (const userId of [ana, bruno])
    made.members.set(userId, { userId, nickname: null, roleIds: [], joinedAt: new Date().toISOString() })
  data.servers.set(made.id, made)
  for (let position = 0; position < CHANNELS; position++)
    add(
      newChannel({
        type: 'text',
        name: `canal-${position}`,
        serverId: made.id,
        position,
        messages: [message()],
      }),
    )
}
for (let at = 0; at < CONVERSATIONS; at++) {
  const other = newAccount({ username: `pessoa${at}`, password: '' })
  data.accounts.set(other.id, other)
  const people = [ana, other.id]
  add(newChannel({ type: 'dm', name: '', people, openFor: new Set(people), messages: [message()] }))
}

/** Runs in the page, before its own scripts. */
function takeNotes(): void {
  const notes: Notes = (globalThis.notes = { ready: [], redraws: 0, frames: 0 })
  // React tells its developer tools of each redraw, in release builds, too.
  Object.assign(globalThis, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: {
      supportsFiber: true,
      inject: () => 1,
      onCommitFiberRoot: () => {
        notes.redraws++
      },
      onCommitFiberUnmount: () => {},
    },
  })
  const countFrame = () => {
    notes.frames++
    requestAnimationFrame(countFrame)
  }
  countFrame()

  const { parse } = JSON
  JSON.parse = (text: string) => {
    const begin = performance.now()
    const value = parse(text)
    if (value?.t !== 'READY') return value
    const end = performance.now()
    const times = { parsed: end - begin, applied: 0, drawn: 0 }
    notes.ready.push(times)
    // The first one's turn comes before React's own, which redraws after the stores have changed; the second one's comes
    // after it. A timer would also wait while the browser reports the whole message to Playwright.
    queueMicrotask(() => {
      times.applied = performance.now() - end
      queueMicrotask(() => void (times.drawn = performance.now() - end))
    })
    return value
  }
}

const large = await measureReady()

const channels = [...data.channels.values()].filter(({ type, serverId }) => type === 'text' && serverId)
const before = await notesOf(page)
const begin = performance.now()
for (let at = 0; at < EVENTS; at++) {
  const channel = channels[(at * 7) % channels.length]!
  app.gateway.send(ana, 'MESSAGE_CREATE', messageView(app, channel, message(), ana))
}
const request = { id: '1', type: 'friend_request', data: { userId: bruno }, readAt: null } as const
app.gateway.send(ana, 'NOTIFICATION_CREATE', { ...request, createdAt: new Date().toISOString() })
await page.locator('.toast').waitFor()
const took = performance.now() - begin
const after = await notesOf(page)

line('READY de conta enorme, aplicado', large.applied, 'ms', { value: large.parsed, name: 'ler o JSON' }, 3)
line('READY de conta enorme, desenhado', large.drawn, 'ms', { value: small.drawn, name: 'conta pequena' }, 10)
const frames = { value: after.frames - before.frames, name: `quadros em ${took.toFixed(0)} ms` }
line(`${EVENTS} eventos de uma vez, redesenhos`, after.redraws - before.redraws, '', frames, 1)
await close()
await server.close()
process.exit()
