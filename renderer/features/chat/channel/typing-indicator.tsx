import { useEntities } from '#core/entities/store.ts'
import { myId } from '#core/session/store.ts'
import { nameOfUser } from '../names.ts'
import './typing-indicator.css'

/** Who is writing in the channel now. Its line is always there, so that the list doesn't move. */
export function TypingIndicator({ channelId }: { channelId: string }) {
  const names = useEntities(({ typing, channels, relationships }) => {
    const serverId = channels[channelId]?.serverId
    const now = performance.now()
    return Object.entries(typing[channelId] ?? {})
      .filter(([userId, until]) => until > now && userId !== myId() && !relationships[`blocked:${userId}`])
      .map(([userId]) => nameOfUser(userId, serverId))
  })
  return (
    <div className="typing-indicator">
      {names.length > 0 && (
        <>
          <i />
          <i />
          <i />
          <span className="cut">{typingText(names)}</span>
        </>
      )}
    </div>
  )
}

export function typingText(names: readonly string[]): string {
  if (names.length > 3) return 'Várias pessoas estão digitando…'
  return `${names.join(', ')} ${names.length === 1 ? 'está' : 'estão'} digitando…`
}
