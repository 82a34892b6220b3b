import { api } from '#core/net/api.ts'
import { StatusFields } from '#core/people/status-fields.tsx'
import { setSessionUser } from '#core/session/own-user.ts'
import { useSession } from '#core/session/store.ts'
import { BusyButton, Field } from '#core/ui/controls/controls.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { LIMITS } from '#shared/protocol/limits.ts'

const MAX = LIMITS.CUSTOM_STATUS_MAX

/** The user's own status, on their own profile. */
export function CustomStatusEditor() {
  const saved = useSession((s) => s.user?.customStatus)
  const { draft, edit, settle } = useDraft({
    text: saved?.text?.slice(0, MAX) ?? '',
    emoji: saved?.emoji ?? '',
  })
  const text = draft.text.trim()
  const hasChanged = text !== (saved?.text ?? '') || draft.emoji !== (saved?.emoji ?? '')

  const save = async (next: { text: string; emoji: string }) => {
    const isEmpty = !next.text && !next.emoji
    edit(next)
    try {
      const customStatus = isEmpty ? null : { text: next.text || null, emoji: next.emoji || null }
      setSessionUser(await api.patch('/users/@me', { customStatus }))
      settle(next)
      showToast(isEmpty ? 'Status apagado' : 'Status atualizado', 'success')
    } catch (error) {
      reportError(error)
    }
  }
  return (
    <form onSubmit={(event) => event.preventDefault()}>
      <Field
        label={
          <>
            Status{' '}
            <span className="hint">
              {draft.text.length}/{MAX}
            </span>
          </>
        }
      >
        <StatusFields text={draft.text} emoji={draft.emoji} onChange={edit} />
        {hasChanged ? (
          <BusyButton
            type="submit"
            className="btn sm secondary"
            onClick={() => save({ text, emoji: draft.emoji })}
          >
            Salvar
          </BusyButton>
        ) : (
          (text || draft.emoji) && (
            <BusyButton
              className="btn sm ghost"
              // It takes the place of the button that has just saved.
              onClick={() => save({ text: '', emoji: '' })}
            >
              Limpar
            </BusyButton>
          )
        )}
      </Field>
    </form>
  )
}
