import { useState } from 'react'
import { api } from '#core/net/api.ts'
import { setSessionUser } from '#core/session/own-user.ts'
import { useSession } from '#core/session/store.ts'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { showToast } from '#core/ui/store.ts'
import { PlatformPanel } from './platform-panel.tsx'
import { FormCard } from '../form-card.tsx'

const TOKEN_MIN = 20

/** For whoever runs the whole installation, not one community on it. */
export function PlatformAdminSettings() {
  const isAdmin = useSession((s) => s.user?.isPlatformAdmin)
  return isAdmin ? <PlatformPanel /> : <ClaimForm />
}

function ClaimForm() {
  const [token, setToken] = useState('')
  const setupToken = token.trim()
  const claim = async () => {
    const { user } = await api.post('/setup/claim-admin', { setupToken })
    setSessionUser(user)
    showToast('Você agora é administrador da plataforma', 'success')
  }
  return (
    <FormCard button="Reivindicar administração" ready={setupToken.length >= TOKEN_MIN} onSend={claim}>
      <p>
        No primeiro acesso, o servidor gera um token de configuração de uso único (exibido no console do
        servidor e salvo em <code>setup-token.txt</code> na pasta de dados). Informe-o para tornar esta conta
        administradora da instância.
      </p>
      <Field label="Token de configuração">
        <TextInput
          value={token}
          autoComplete="off"
          spellCheck={false}
          onChange={(event) => setToken(event.currentTarget.value)}
        />
      </Field>
    </FormCard>
  )
}
