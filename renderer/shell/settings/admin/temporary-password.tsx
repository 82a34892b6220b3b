import { onSignOut } from '#core/session/steps.ts'
import { createStore } from '#core/state/store.ts'
import { copyText } from '#core/ui/controls/copy-text.ts'
import { openModal, showToast, useUi } from '#core/ui/store.ts'

interface TemporaryPassword {
  username: string
  password: string
}

// Not the panel's own state: the old password is dead already when the answer finds the panel closed.
const useLastPassword = createStore<{ last: TemporaryPassword | null }>(() => ({ last: null }))
const forget = () => useLastPassword.setState({ last: null })
onSignOut(forget)

export function keepPassword(last: TemporaryPassword): void {
  useLastPassword.setState({ last })
  if (useUi.getState().modals.some(({ kind }) => kind === 'settings')) return
  showToast(`A senha temporária de @${last.username} está pronta`, 'success', {
    label: 'Ver',
    run: () => openModal({ kind: 'settings', tab: 'admin' }),
  })
}

export function PasswordCard() {
  const last = useLastPassword((s) => s.last)
  if (!last) return null
  const { username, password } = last
  return (
    <div className="card" role="status">
      <p>
        Senha temporária de <b>@{username}</b>: <code className="platform-password">{password}</code>
      </p>
      <p className="small muted">
        Envie para a pessoa por uma conversa privada. Ela deve trocá-la em Minha conta depois de entrar. Esta
        senha não será exibida novamente.
      </p>
      <div className="settings-buttons">
        <button type="button" className="btn sm" onClick={() => copyText(password, 'Copiada')}>
          Copiar
        </button>
        <button type="button" className="btn ghost sm" onClick={forget}>
          Fechar
        </button>
      </div>
    </div>
  )
}
