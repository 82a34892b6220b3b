import { useMemo, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { displayName } from '#core/text/names.ts'
import { matcher } from '#core/text/search.ts'
import { SearchBox, Tabs } from '#core/ui/controls/controls.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import type { MascotMood } from '#core/ui/look/mascot.tsx'
import { useUi } from '#core/ui/store.ts'
import type { Presence, Relationship } from '#shared/protocol/records.ts'
import { AddFriendForm } from './add-friend-form.tsx'
import { useFriendRequests } from './friend-requests.ts'
import { FriendRow } from './friend-row.tsx'
import './friends-view.css'

type ListTab = 'online' | 'all' | 'pending' | 'blocked'

interface FriendTab {
  id: ListTab
  label: string
  holds: (relation: Relationship, presence: Presence | undefined) => boolean
  empty: { title: string; mascot?: MascotMood; art?: string }
}

const TABS: readonly FriendTab[] = [
  {
    id: 'online',
    label: 'Online',
    holds: ({ type }, presence) => type === 'friend' && (presence?.status ?? 'offline') !== 'offline',
    empty: { mascot: 'dormindo', title: 'Nenhum amigo online agora' },
  },
  {
    id: 'all',
    label: 'Todos',
    holds: ({ type }) => type === 'friend',
    empty: { mascot: 'acenando', title: 'Você ainda não tem amigos aqui' },
  },
  {
    id: 'pending',
    label: 'Pendentes',
    holds: ({ type }) => type === 'incoming' || type === 'outgoing',
    empty: { art: '📨', title: 'Nenhum pedido pendente' },
  },
  {
    id: 'blocked',
    label: 'Bloqueados',
    holds: ({ type }) => type === 'blocked',
    empty: { art: '🚫', title: 'Ninguém bloqueado' },
  },
]

const goTo = (tab: string) => useUi.getState().navigate({ kind: 'home', tab })
const byName = new Intl.Collator('pt-BR').compare

export function FriendsView({ tab }: { tab: string }) {
  const requests = useFriendRequests()
  const isAdding = tab === 'add'
  return (
    <>
      <header className="view-head friends-head">
        <Icon name="users" />
        <h1>Amigos</h1>
        <Tabs<string>
          label="Amigos"
          tabs={TABS.map(({ id, label }) => ({ id, label, badge: id === 'pending' ? requests : null }))}
          value={tab}
          onChange={goTo}
        />
        <button
          type="button"
          className={isAdding ? 'btn sm secondary' : 'btn sm'}
          aria-current={isAdding ? 'page' : undefined}
          onClick={() => goTo('add')}
        >
          Adicionar amigo
        </button>
      </header>
      <div className="friends-view">
        {isAdding ? (
          <AddFriendForm />
        ) : (
          <FriendList key={tab} tab={TABS.find(({ id }) => id === tab) ?? TABS[0]!} />
        )}
      </div>
    </>
  )
}

function FriendList({ tab }: { tab: FriendTab }) {
  const [text, setText] = useState('')
  const relationships = useEntities((s) => s.relationships)
  const presences = useEntities((s) => s.presences)
  const users = useEntities((s) => s.users)
  const people = useMemo(
    () =>
      Object.values(relationships)
        .filter((relation) => tab.holds(relation, presences[relation.id]))
        .map((relation) => ({ ...relation, user: users[relation.id] ?? relation.user }))
        .sort((a, b) => byName(displayName(a.user), displayName(b.user))),
    [tab, relationships, presences, users],
  )
  const fits = matcher(text)
  const found = people.filter(({ user }) => fits(user.username, displayName(user)))
  return (
    <>
      <SearchBox placeholder="Buscar" value={text} onChange={(event) => setText(event.currentTarget.value)} />
      <h2 className="friends-title">
        {tab.label} — {found.length}
      </h2>
      {people.length === 0 ? (
        <EmptyState {...tab.empty}>
          {tab.id !== 'blocked' && (
            <button type="button" className="btn sm secondary" onClick={() => goTo('add')}>
              Adicionar amigo
            </button>
          )}
        </EmptyState>
      ) : found.length === 0 ? (
        <EmptyState mascot="surpreso" title="Ninguém com esse nome por aqui" />
      ) : (
        found.map((relation) => <FriendRow key={`${relation.type}:${relation.id}`} r={relation} />)
      )}
    </>
  )
}
