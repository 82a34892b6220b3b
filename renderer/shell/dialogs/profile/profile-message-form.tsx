import type { FormEvent } from 'react'
import { displayName } from '#core/text/names.ts'
import { TextInput } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { User } from '#shared/protocol/records.ts'

interface ProfileMessageFormProps {
  user: User
  text: string
  setText: (text: string) => void
  onSend: () => Promise<void>
}

/** The first message of a conversation, written on the profile. */
export function ProfileMessageForm({ user, text, setText, onSend }: ProfileMessageFormProps) {
  const { busy, submit } = useSubmit()
  const send = (event: FormEvent) => {
    event.preventDefault()
    if (text.trim()) void submit(onSend)
  }
  return (
    <form onSubmit={send}>
      <TextInput
        placeholder={`Enviar mensagem para @${user.username}`}
        aria-label={`Mensagem para ${displayName(user)}`}
        maxLength={LIMITS.MESSAGE_MAX}
        autoComplete="off"
        value={text}
        readOnly={busy}
        onChange={(event) => setText(event.currentTarget.value)}
      />
    </form>
  )
}
