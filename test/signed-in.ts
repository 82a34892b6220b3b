/** For tests of screens: Ana in a server of Bruno's with Caio, and an API that the test answers. */
import { onTestFailed, vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { FullServer, Member } from '#shared/protocol/records.ts'
import { ana, bruno, caio, server } from './records.ts'

/** `more` changes the server. */
export function enter({ members = [], ...more }: Partial<FullServer> & { members?: Member[] } = {}): void {
  const { reset, upsertServer, setMembers, upsertUsers } = useEntities.getState()
  reset()
  useUi.setState({ modals: [], toasts: [], view: { kind: 'home', tab: 'online' } })
  useSession.setState({ user: ana, unreadNotifications: 0, gateway: 'connected' })
  const myRoleIds = members.find(({ user }) => user === ana)?.roleIds ?? []
  upsertServer(server({ myRoleIds, ...more }))
  setMembers('9', members)
  upsertUsers([ana, bruno, caio])
}

/** And has it back at once: `runReadySteps` follows. */
export function loseConnection(): void {
  for (const gateway of ['connected', 'reconnecting', 'connected'] as const) useSession.setState({ gateway })
}

type Answer = (body: any, path: string) => unknown

/** Answers by "METHOD /path"; anything else never gets an answer, and a test that fails names it. Gives the list of what was asked. */
export function answer(answers: Record<string, Answer>): string[] {
  const asked: string[] = []
  onTestFailed(() => {
    const open = asked.filter((key) => !answers[key])
    if (open.length) console.log(`Nobody answered: ${[...new Set(open)].join(', ')}`)
  })
  vi.spyOn(api, 'request').mockImplementation((method, path, body) => {
    const key = `${method} ${path}`
    asked.push(key)
    const reply = answers[key]
    return reply ? (Promise.resolve().then(() => reply(body, path)) as Promise<any>) : new Promise(() => {})
  })
  return asked
}
