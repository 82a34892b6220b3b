import { useEntities } from '#core/entities/store.ts'
import {
  acceptFriendRequest,
  blockUser,
  deleteFriendRequest,
  removeFriend,
  sendFriendRequest,
  unblockUser,
} from '#core/people/actions.ts'
import { displayName } from '#core/text/names.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import type { User } from '#shared/protocol/records.ts'

const TYPES = ['blocked', 'friend', 'incoming', 'outgoing'] as const

interface ProfileActionsProps {
  user: User
  /** Leads into the conversation, with what is written on the profile. */
  onWrite: () => Promise<void>
}

/** What the user may do with somebody else, by how the two stand. */
export function ProfileActions({ user, onWrite }: ProfileActionsProps) {
  const { id } = user
  const relation = useEntities((s) => TYPES.find((type) => `${type}:${id}` in s.relationships))
  if (user.deleted) return null
  const name = displayName(user)
  const isBlocked = relation === 'blocked'
  return (
    <div className="profile-actions">
      {!isBlocked && <BusyButton onClick={onWrite}>Enviar mensagem</BusyButton>}
      {relation === 'friend' && (
        <button type="button" className="btn secondary" onClick={() => removeFriend(id, name)}>
          Remover amizade
        </button>
      )}
      {relation === 'incoming' && (
        <>
          <BusyButton className="btn secondary" onClick={() => acceptFriendRequest(id)}>
            Aceitar pedido
          </BusyButton>
          <BusyButton className="btn secondary" onClick={() => deleteFriendRequest(id)}>
            Recusar
          </BusyButton>
        </>
      )}
      {relation === 'outgoing' && (
        <BusyButton className="btn secondary" onClick={() => deleteFriendRequest(id)}>
          Cancelar pedido
        </BusyButton>
      )}
      {!relation && (
        <BusyButton className="btn secondary" onClick={() => sendFriendRequest(id)}>
          Adicionar amigo
        </BusyButton>
      )}
      {isBlocked ? (
        <BusyButton className="btn secondary" onClick={() => unblockUser(id)}>
          Desbloquear
        </BusyButton>
      ) : (
        <button type="button" className="btn ghost profile-block" onClick={() => blockUser(id, name)}>
          Bloquear
        </button>
      )}
    </div>
  )
}
