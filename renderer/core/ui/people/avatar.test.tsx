import { act } from 'react'
import { expect, test, vi } from 'vitest'
import { render } from '../../../../test/dom.tsx'
import { useEntities } from '../../entities/store.ts'
import { useSession } from '../../session/store.ts'
import { UserAvatar } from './avatar.tsx'
import { useUserStatus } from './user-status.ts'

const bia = { id: '1', username: 'bia', displayName: 'Bia Nogueira', frame: 'realeza' as const }

test('initials, ring and crown', async () => {
  const page = await render(
    <>
      <UserAvatar user={null} />
      <UserAvatar user={bia} size={20} status="dnd" />
      <UserAvatar user={{ ...bia, avatarUrl: 'data:,' }} size={24} />
    </>,
  )
  const [unknown, small, large] = page.querySelectorAll('.avatar')
  expect([unknown, small, large].map((avatar) => avatar!.textContent)).toEqual(['D', 'BN', ''])
  expect(small!.querySelector('.avatar-frame')).not.toBeNull()
  expect(small!.querySelector('[role=img]')?.getAttribute('aria-label')).toBe('Não perturbe')
  expect([small, large].map((avatar) => avatar!.querySelector('.avatar-crown') !== null)).toEqual([
    false,
    true,
  ])
  // A picture that the server didn't give has another chance.
  vi.useFakeTimers()
  await act(async () => void large!.querySelector('img')!.dispatchEvent(new Event('error')))
  expect(large!.textContent).toBe('BN')
  await act(async () => void vi.advanceTimersByTime(300_000))
  expect(large!.querySelector('img')).not.toBeNull()
})

test.each([
  ['invisible', 'offline'],
  // Not every server says it.
  [undefined, 'idle'],
])('who chose "%s" looks %s to oneself', async (status, own) => {
  useSession.setState({ user: { ...bia, status } as never })
  const presence = (userId: string) => ({ userId, status: 'idle' as const, activity: null })
  useEntities.setState({ presences: { 1: presence('1'), 2: presence('2') } })
  const Status = ({ id }: { id?: string }) => <i>{useUserStatus(id)}</i>
  const page = await render(
    <>
      <Status id="1" />
      <Status id="2" />
      <Status id="3" />
      <Status />
    </>,
  )
  expect([...page.querySelectorAll('i')].map((status) => status.textContent)).toEqual([
    own,
    'idle',
    'offline',
    'offline',
  ])
})
