import { mentionsToIds } from '#core/text/mentions.ts'
import { sendMessage } from '../delivery.ts'
import { clearDraft, setDraft, useDraftOf } from '../drafts.ts'

export interface ComposerProps {
  channelId: string
  /** What the user may do in the channel. */
  perms: bigint
  placeholder: string
  /** Why nobody can write here, whatever the rights say. */
  blockedReason?: string | null
}

/** Where messages are written. */
export function Composer({ channelId, placeholder }: ComposerProps) {
  const { text, labels } = useDraftOf(channelId)
  return (
    <form
      className="composer"
      onSubmit={(event) => {
        event.preventDefault()
        if (text.trim() && sendMessage(channelId, mentionsToIds(text.trim(), labels))) clearDraft(channelId)
      }}
    >
      <textarea
        aria-label={placeholder}
        placeholder={placeholder}
        value={text}
        onChange={({ currentTarget }) => setDraft(channelId, currentTarget.value)}
        onKeyDown={(event) => {
          if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return
          event.preventDefault()
          event.currentTarget.form?.requestSubmit()
        }}
      />
    </form>
  )
}
