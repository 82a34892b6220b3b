/*
 * Sends a friend request to a typed username or ID and reports the outcome below the field.
 * `useSubmit` supplies the busy state and the error, while the success message is kept here; an
 * error is shown in preference to it. The field is read-only while busy, so the text named in the
 * message is the one that was sent.
 */
import { type FormEvent, useState } from 'react'
import { requestFriendship } from '#core/people/actions.ts'
import { useSession } from '#core/session/store.ts'
import { BusyButton, TextInput } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { useIsHere } from '#core/ui/loading/use-is-here.ts'
import { showToast } from '#core/ui/store.ts'

export function AddFriendForm() {
  const username = useSession((s) => s.user?.username)
  const [text, setText] = useState('')
  const [done, setDone] = useState<string | null>(null)
  const { busy, submit, error } = useSubmit()
  const isHere = useIsHere()
  // Names are shown with the sign, and so they get copied.
  const target = text.trim().replace(/^@/, '')

  const send = (event: FormEvent) => {
    event.preventDefault()
    // Input such as " @ " has nothing left once trimmed and stripped of its sign.
    if (!target) return
    void submit(async () => {
      // An earlier success must not stay on screen while the next request runs.
      setDone(null)
      const answer = await requestFriendship(target)
      const news =
        answer?.status === 'accepted' ? `Agora você e ${text} são amigos!` : `Pedido enviado para ${text}.`
      // Whoever has left the form meanwhile still learns the result, from a toast.
      if (!isHere()) return showToast(news, 'success')
      setDone(news)
      setText('')
    })
  }
  return (
    <form
      className="add-friend-form"
      data-result={error ? 'failed' : done ? 'done' : undefined}
      onSubmit={send}
    >
      <h2>Adicionar amigo</h2>
      <p>
        Adicione pelo nome de usuário ou ID. Seu nome de usuário é <b>{username}</b>.
      </p>
      <div className="add-friend-fields">
        <TextInput
          autoFocus
          placeholder="nome_de_usuario"
          aria-label="Nome de usuário ou ID"
          maxLength={64}
          autoComplete="off"
          spellCheck={false}
          value={text}
          readOnly={busy}
          invalid={Boolean(error)}
          onChange={(event) => setText(event.currentTarget.value)}
        />
        <BusyButton type="submit" busy={busy} disabled={!target}>
          Enviar pedido de amizade
        </BusyButton>
      </div>
      <p className={error ? 'error' : 'add-friend-done'} role="status">
        {error ?? done}
      </p>
    </form>
  )
}
