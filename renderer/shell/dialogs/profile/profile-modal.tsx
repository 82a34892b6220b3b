import { type CSSProperties, useState } from 'react'
import { memberColor } from '#core/entities/member-color.ts'
import { useMembersOf } from '#core/entities/members.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { formatLongDate } from '#core/text/dates.ts'
import { colorFromId, colorToHex, displayName, statusLabel } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useUnsaved } from '#core/ui/controls/use-draft.ts'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { openModal } from '#core/ui/store.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { openDirectMessage } from '#features/chat/index.ts'
import type { User } from '#shared/protocol/records.ts'
import { CustomStatusEditor } from './custom-status-editor.tsx'
import { MemberProfileSection } from './member-profile-section.tsx'
import { ProfileActions } from './profile-actions.tsx'
import { ProfileMessageForm } from './profile-message-form.tsx'
import './profile.css'

export function ProfileModal({ userId, serverId }: { userId: string; serverId?: string }) {
  const user = useEntities((s) => s.users[userId])
  const load = useLoad(
    async (signal) => {
      const fresh = await api.get(`/users/${userId}`, signal)
      useEntities.getState().upsertUsers([fresh])
      return fresh
    },
    [userId],
  )
  if (user) return <ProfileCard user={user} serverId={serverId} />
  return (
    <Modal size="sm" title="Perfil">
      <Loaded from={load}>{() => null}</Loaded>
    </Modal>
  )
}

function ProfileCard({ user, serverId }: { user: User; serverId?: string }) {
  // Nickname and roles are known once the server's members are.
  useMembersOf(serverId)
  const selfId = useSession((s) => s.user?.id)
  const member = useEntities((s) => (serverId ? s.members[serverId]?.[user.id] : undefined))
  const roles = useEntities((s) => (serverId ? s.servers[serverId]?.roles : undefined))
  const isBlocked = useEntities((s) => `blocked:${user.id}` in s.relationships)
  const customStatus = useEntities((s) => s.presences[user.id]?.customStatus)
  const status = useUserStatus(user.id)
  const [message, setMessage] = useState('')
  useUnsaved(message.trim() !== '')
  const close = useCloseDialog()
  const write = () => openDirectMessage(user.id, message, close)
  const isSelf = user.id === selfId
  const maySend = !isSelf && !user.deleted && !isBlocked
  const name = displayName(user, member?.nickname)
  const color = colorToHex(member && roles && memberColor(roles, member.roleIds)) ?? colorFromId(user.id)
  return (
    <Modal size="sm" title="" label={`Perfil de ${name}`} className="profile">
      <div className="profile-banner" style={{ '--role': color } as CSSProperties}>
        {maySend && (
          <IconButton
            icon="message"
            label={`Enviar mensagem para ${displayName(user)}`}
            title="Enviar mensagem"
            onClick={write}
          />
        )}
      </div>
      <div className="profile-card">
        <UserAvatar user={user} size={88} status={status} />
        <div>
          <h2>{name}</h2>
          <span className="muted">@{user.username}</span>
          {customStatus?.text && status !== 'offline' && (
            <p className="profile-status">
              {customStatus.emoji} {customStatus.text}
            </p>
          )}
          <p className="muted small">{statusLabel(status)}</p>
        </div>
        {user.bio && (
          <section>
            <h3>Sobre mim</h3>
            <p className="profile-bio">{user.bio}</p>
          </section>
        )}
        <section>
          <h3>Membro desde</h3>
          <p>{formatLongDate(user.createdAt)}</p>
        </section>
        {isSelf && <CustomStatusEditor />}
        {serverId && member && selfId && (
          <MemberProfileSection serverId={serverId} member={member} selfId={selfId} />
        )}
        {maySend && <ProfileMessageForm user={user} text={message} setText={setMessage} onSend={write} />}
        {isSelf ? (
          <button
            type="button"
            className="btn"
            onClick={() => openModal({ kind: 'settings', tab: 'profile' })}
          >
            Editar perfil
          </button>
        ) : (
          <ProfileActions user={user} onWrite={write} />
        )}
      </div>
    </Modal>
  )
}
