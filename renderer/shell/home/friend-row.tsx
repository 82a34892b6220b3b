import type { MouseEvent } from 'react'
import { useCall } from '#core/call/store.ts'
import { useEntities } from '#core/entities/store.ts'
import {
  acceptFriendRequest,
  blockUser,
  deleteFriendRequest,
  removeFriend,
  unblockUser,
} from '#core/people/actions.ts'
import { displayName, statusLabel } from '#core/text/names.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { menuAt } from '#core/ui/layers/open-menu.ts'
import { PersonRow } from '#core/ui/people/person-row.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal } from '#core/ui/store.ts'
import { useUserStatus } from '#core/ui/people/user-status.ts'
import { startCall } from '#features/call/index.ts'
import { conversationWith, openDirectMessage } from '#features/chat/index.ts'
import type { Relationship } from '#shared/protocol/records.ts'

const DETAILS = {
  incoming: 'Pedido de amizade recebido',
  outgoing: 'Pedido de amizade enviado',
  blocked: 'Bloqueado',
}

/** Somebody the user has to do with, and what can be done about it. */
export function FriendRow({ r }: { r: Relationship }) {
  const { id: userId, type, user } = r
  const isFriend = type === 'friend'
  const status = useUserStatus(userId)
  const custom = useEntities((s) => s.presences[userId]?.customStatus)
  const friendDetail =
    custom?.text && status !== 'offline' ? `${custom.emoji ?? ''} ${custom.text}`.trim() : statusLabel(status)
  return (
    <PersonRow
      user={user}
      showUsername
      status={isFriend ? status : undefined}
      detail={isFriend ? friendDetail : DETAILS[type]}
      onClick={() => openModal({ kind: 'profile', userId })}
    >
      <Actions {...r} />
    </PersonRow>
  )
}

function Actions({ id: userId, type, user }: Relationship) {
  const name = displayName(user)
  const menu = (event: MouseEvent) =>
    menuAt(event, [
      { label: 'Remover amizade', danger: true, onClick: () => removeFriend(userId, name) },
      { label: 'Bloquear', danger: true, onClick: () => blockUser(userId, name) },
    ])
  switch (type) {
    case 'friend':
      return (
        <>
          <IconButton icon="message" label="Mensagem" onClick={() => openDirectMessage(userId)} />
          <IconButton icon="phone" label="Chamada de voz" onClick={() => callUser(userId)} />
          <IconButton icon="more" label="Mais" onClick={menu} />
        </>
      )
    case 'incoming':
      return (
        <>
          <IconButton
            icon="check"
            label="Aceitar"
            quick={false}
            onClick={() => acceptFriendRequest(userId)}
          />
          <IconButton icon="x" label="Recusar" onClick={() => deleteFriendRequest(userId)} />
        </>
      )
    case 'outgoing':
      return (
        <IconButton
          icon="x"
          label="Cancelar pedido"
          quick={false}
          onClick={() => deleteFriendRequest(userId)}
        />
      )
    case 'blocked':
      return (
        <BusyButton className="btn sm secondary" onClick={() => unblockUser(userId)}>
          Desbloquear
        </BusyButton>
      )
  }
}

/** The view stays: the call shows itself. */
async function callUser(userId: string): Promise<void> {
  const { channelId: before } = useCall.getState()
  try {
    const { id } = await conversationWith(userId)
    const { channelId: now } = useCall.getState()
    // Who has entered another call meanwhile stays there.
    if (!now || now === before) void startCall(id, false)
  } catch (error) {
    reportError(error)
  }
}
