/*
 * Lists the people in the board's call in a popover and lets the board's owner block or unblock
 * them. BoardPeople picks the user ids, and each Row then reads that person's name and standing
 * from the stores. Nothing is kept in local state: a click calls blockBoardUser, and the row
 * follows blockedSet.
 */
import { usePersonInCall } from '#core/call/person-in-call.ts'
import { callersIn } from '#core/entities/callers.ts'
import { useEntities } from '#core/entities/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Popover } from '#core/ui/layers/popover.tsx'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { blockBoardUser, useBoard } from './client.ts'

interface BoardPeopleProps {
  anchor: Element
  /** The user owns the board. */
  owner: boolean
  onClose: () => void
}

/** Everybody in the call; the owner blocks them here. */
export function BoardPeople({ anchor, owner, onClose }: BoardPeopleProps) {
  const channelId = useBoard(({ b }) => b?.channelId)
  const people = useEntities((s) => callersIn(s, channelId).map(({ userId }) => userId))
  // Moving a mouse or pen off the list closes it. Touch is left out because lifting the finger
  // also counts as leaving, so a tap on a button would close the list.
  return (
    <Popover anchor={anchor} onClose={onClose} align="end" className="board-people" label="Quem rabisca">
      <div onPointerLeave={({ pointerType }) => pointerType !== 'touch' && onClose()}>
        <h3>Quem rabisca</h3>
        <ul>
          {people.map((userId) => (
            <Row key={userId} userId={userId} canBlock={owner} />
          ))}
        </ul>
      </div>
    </Popover>
  )
}

/**
 * canBlock concerns the viewer, isOwner the person in the row. The owner gets a button on every
 * row but their own; other viewers see a tag on blocked people instead.
 */
function Row({ userId, canBlock }: { userId: string; canBlock: boolean }) {
  const { user, name } = usePersonInCall(userId)
  const isOwner = useBoard(({ b }) => b?.ownerId === userId)
  const isBlocked = useBoard(({ blockedSet }) => blockedSet.has(userId))
  // Undefined drops the attribute, whereas false would be written out as the text "false" and
  // still match a selector for its presence.
  return (
    <li data-blocked={isBlocked || undefined}>
      <UserAvatar user={user} size={26} />
      <span className="grow cut">{name}</span>
      {isOwner && <Tag tone="var(--gold)">dono</Tag>}
      {isBlocked && !canBlock && <Tag tone="var(--toy-red)">bloqueado</Tag>}
      {canBlock && !isOwner && (
        <BusyButton
          className={isBlocked ? 'btn secondary sm' : 'btn ghost sm'}
          title={
            isBlocked ? 'Deixar rabiscar de novo (os traços voltam)' : 'Bloquear (os traços somem para todos)'
          }
          onClick={() => blockBoardUser(userId, !isBlocked)}
        >
          <Icon name={isBlocked ? 'unlock' : 'ban'} size={15} />
          {isBlocked ? 'Desbloquear' : 'Bloquear'}
        </BusyButton>
      )}
    </li>
  )
}
