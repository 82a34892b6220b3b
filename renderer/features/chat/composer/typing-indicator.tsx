import { useEntities } from '#core/entities/store.ts'
import { myId } from '#core/session/store.ts'
import { nameOfUser } from '../names.ts'
import './typing-indicator.css'

function typingText(names: readonly string[]): string {
  if (names.length === 1) return `${names[0]} está digitando…`
  return names.length < 4 ? `${names.join(', ')} estão digitando…` : 'Várias pessoas estão digitando…'
}

/** Who else is writing in the channel. Keeps its place while nobody is, or the messages above would jump. */
export function TypingIndicator({ channelId }: { channelId: string }) {
  const names = useEntities(({ typing, channels }) => {
    const marks = Object.entries(typing[channelId] ?? {})
    const others = marks.filter(([userId, expiresAt]) => userId !== myId() && expiresAt > Date.now())
    return others.map(([userId]) => nameOfUser(userId, channels[channelId]?.serverId))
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
