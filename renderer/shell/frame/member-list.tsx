import { type CSSProperties, memo, useMemo } from 'react'
import { memberColor } from '#core/entities/member-color.ts'
import { useMembersOf } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { formatAmount } from '#core/text/amounts.ts'
import { colorToHex } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { LongList } from '#core/ui/controls/long-list.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Place } from '#core/ui/places.tsx'
import { openModal } from '#core/ui/store.ts'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { CASINO_GAME_NAMES, type CasinoGame } from '#shared/casino/games.ts'
import type { Member, Presence } from '#shared/protocol/records.ts'
import { memberMenuItems } from '../dialogs/member-menu.ts'
import { groupMembers, membersWhoSee, nameOf } from './member-groups.ts'
import { rowKeys } from './row-keys.ts'
import './member-list.css'

const STATUS_SHOWN = 30
const NOBODY: Record<string, Member> = {}

interface MemberListProps {
  serverId: string
  channelId: string
}

export function MemberList({ serverId, channelId }: MemberListProps) {
  const server = useEntities((s) => s.servers[serverId])
  const channel = useEntities((s) => s.channels[channelId])
  const category = useEntities((s) => (channel?.parentId ? s.channels[channel.parentId] : undefined))
  const members = useEntities((s) => s.members[serverId] ?? NOBODY)
  const isLoaded = useMembersOf(serverId)
  const presences = useEntities((s) => s.presences)
  const myId = useSession((s) => s.user?.id ?? '')
  const invisible = useSession((s) => s.user?.status === 'invisible')

  const overwrites = channel?.overwrites
  const audience = useMemo(
    () => (server ? membersWhoSee({ server, members: Object.values(members), channel, category }) : []),
    // eslint-disable-next-line react/exhaustive-deps -- a new message changes the channel, but not who sees it
    [server, members, channelId, overwrites, category],
  )
  const groups = useMemo(
    () => (server ? groupMembers({ server, members: audience, presences, me: { id: myId, invisible } }) : []),
    [server, audience, presences, myId, invisible],
  )
  if (!server) return null
  return (
    <>
      <div className="member-list" role="group" aria-label="Membros" onKeyDown={rowKeys}>
        {!isLoaded && members === NOBODY && <p className="sidebar-note">Carregando membros…</p>}
        {groups.map(({ id, label, items }) => (
          <section key={id}>
            <h2 className="member-list-title">
              {label} — {items.length}
            </h2>
            <LongList items={items} rowHeight={46}>
              {(member) => (
                <MemberRow
                  key={member.user.id}
                  member={member}
                  serverId={serverId}
                  color={colorToHex(memberColor(server.roles, member.roleIds))}
                  isOwner={member.user.id === server.ownerId}
                />
              )}
            </LongList>
          </section>
        ))}
      </div>
      <ErrorBoundary label="mascote">
        <Place name="petDock" />
      </ErrorBoundary>
    </>
  )
}

interface MemberRowProps {
  member: Member
  serverId: string
  color?: string
  isOwner: boolean
}

const MemberRow = memo(function MemberRow({ member, serverId, color, isOwner }: MemberRowProps) {
  const userId = member.user.id
  const user = useEntities((s) => s.users[userId] ?? member.user)
  const presence = useEntities((s) => s.presences[userId])
  const status = useUserStatus(userId)
  const isOffline = status === 'offline'
  return (
    <button
      type="button"
      className="member-row"
      data-offline={isOffline || undefined}
      style={color && !isOffline ? ({ '--role': color } as CSSProperties) : undefined}
      onClick={() => openModal({ kind: 'profile', userId, serverId })}
      onContextMenu={(event) => menuAt(event, memberMenuItems(serverId, member))}
    >
      <UserAvatar user={user} size={32} status={status} lazy />
      <span className="grow">
        <b>
          <span className={color && !isOffline ? 'role cut' : 'cut'}>{nameOf({ ...member, user })}</span>
          {isOwner && <Icon name="crown" size={13} aria-hidden={false} aria-label="Dono(a) do servidor" />}
          {presence?.activity && <Place name="personMarks" userId={userId} />}
        </b>
        {!isOffline && presence && <StatusLine {...presence} />}
      </span>
    </button>
  )
})

function StatusLine({ customStatus, gambling }: Presence) {
  const { emoji, text } = customStatus ?? {}
  return (
    <>
      {(emoji || text) && (
        <small className="cut" title={`${emoji ?? ''} ${text ?? ''}`.trim()}>
          {emoji} {text?.slice(0, STATUS_SHOWN)}
        </small>
      )}
      {gambling && <CasinoLine {...gambling} />}
    </>
  )
}

/** How the day goes for somebody who plays in the casino. */
function CasinoLine({ game, net }: NonNullable<Presence['gambling']>) {
  const name = game && CASINO_GAME_NAMES[game as CasinoGame]
  const result = `${net > 0 ? '▲ ' : net < 0 ? '▼ ' : ''}${formatAmount(Math.abs(net))}`
  const hint = name ? `Apostando em ${name}. Resultado de hoje no cassino.` : 'Resultado de hoje no cassino'
  return (
    <small className="cut" title={hint}>
      {name}{' '}
      <span className="member-result" data-result={Math.sign(net)}>
        {result}
      </span>
    </small>
  )
}
