/** For tests: Ana (id 1) in a server of Bruno's (id 2) with Caio (id 3), an API that the test answers, and hands. */
import { act } from 'react'
import { vi } from 'vitest'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { useUi } from '#core/ui/store.ts'
import type { FullServer, Member, Role, User } from '#shared/protocol/records.ts'

export const person = (id: string, username: string): User => ({
  id,
  username,
  displayName: null,
  avatarUrl: null,
  frame: null,
  customStatus: null,
  bio: null,
  createdAt: '2026-01-01T00:00:00Z',
})
export const [ana, bruno, caio] = [person('1', 'ana'), person('2', 'bruno'), person('3', 'caio')]

export const role = (id: string, position: number, permissions = 0n): Role => ({
  id,
  serverId: '9',
  name: `cargo ${id}`,
  color: null,
  permissions: String(permissions),
  position,
  isDefault: position === 0,
  hoist: false,
  mentionable: false,
})
export const member = (user: User, ...roleIds: string[]): Member => ({
  serverId: '9',
  user,
  nickname: null,
  roleIds,
  joinedAt: '2026-01-01T00:00:00Z',
})

interface Given {
  roles?: Role[]
  members?: Member[]
  server?: Partial<FullServer>
}

export function enter({ roles = [role('10', 0)], members = [], server }: Given = {}) {
  const { reset, upsertServer, setMembers, upsertUsers } = useEntities.getState()
  reset()
  useUi.setState({ modals: [], toasts: [], view: { kind: 'home', tab: 'online' } })
  useSession.setState({ user: ana, unreadNotifications: 0 })
  const myRoleIds = members.find(({ user }) => user === ana)?.roleIds ?? []
  upsertServer({
    id: '9',
    name: 'Turma',
    description: null,
    iconUrl: null,
    ownerId: bruno.id,
    roles,
    myRoleIds,
    memberCount: 3,
    channels: [],
    ...server,
  })
  setMembers('9', members)
  upsertUsers([ana, bruno, caio])
}

type Answer = (body: any, path: string) => unknown

/** Answers by "METHOD /path"; anything else never gets an answer. Gives the list of what was asked. */
export function answer(answers: Record<string, Answer>): string[] {
  const asked: string[] = []
  vi.spyOn(api, 'request').mockImplementation((method, path, body) => {
    const key = `${method} ${path}`
    asked.push(key)
    const reply = answers[key]
    return reply ? (Promise.resolve().then(() => reply(body, path)) as Promise<any>) : new Promise(() => {})
  })
  return asked
}

export const settle = (ms = 0) => act(() => new Promise((done) => setTimeout(done, ms)))

const named = (element: Element) =>
  element.getAttribute('aria-label') ?? (element.textContent || element.getAttribute('title') || '')
export const buttons = (selector = 'button') => [...document.querySelectorAll(selector)].map(named)

export async function click(name: string, nth = 0): Promise<void> {
  const found = [...document.querySelectorAll<HTMLElement>('button, [role=button], input[type=checkbox]')]
  const matches = found.filter((one) => named(one) === name || one.title === name)
  if (!matches[nth]) throw new Error(`No button "${name}" among ${found.map(named).join(' | ')}`)
  await act(async () => matches[nth]!.click())
}

export async function type(selector: string, text: string): Promise<void> {
  const field = document.querySelector<HTMLInputElement>(selector)!
  await act(async () => {
    Object.getOwnPropertyDescriptor(HTMLInputElement.prototype, 'value')!.set!.call(field, text)
    field.dispatchEvent(new Event('input', { bubbles: true }))
  })
}
