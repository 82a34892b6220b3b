import { useState } from 'react'
import { LIMITS } from '#shared/protocol/limits.ts'
import { EmojiPicker } from '../emoji/emoji-picker.tsx'
import { TextInput } from '../ui/controls/controls.tsx'
import { Icon } from '../ui/controls/icon.tsx'
import './status-fields.css'

interface StatusFieldsProps {
  /** Of the text field, for its label. */
  id?: string
  text: string
  /** Empty for none. */
  emoji: string
  onChange: (change: { text?: string; emoji?: string }) => void
}

/** What a person writes under their name: an emoji and a few words. */
export function StatusFields({ id, text, emoji, onChange }: StatusFieldsProps) {
  const [anchor, setAnchor] = useState<Element | null>(null)
  return (
    <div className="status-fields">
      <button
        type="button"
        className="btn secondary"
        title="Emoji do status"
        aria-label="Emoji do status"
        aria-expanded={anchor !== null}
        onClick={(event) => setAnchor(anchor ? null : event.currentTarget)}
      >
        {emoji || <Icon name="smile" />}
      </button>
      <TextInput
        id={id}
        value={text}
        maxLength={LIMITS.CUSTOM_STATUS_MAX}
        placeholder="O que está rolando?"
        onChange={(event) => onChange({ text: event.currentTarget.value })}
      />
      {anchor && (
        <EmojiPicker
          anchor={anchor}
          side="bottom"
          align="start"
          onClose={() => setAnchor(null)}
          onPick={(picked) => {
            onChange({ emoji: picked })
            setAnchor(null)
          }}
        />
      )}
    </div>
  )
}
