import { useState } from 'react'
import { loadMeta } from '#core/session/meta.ts'
import { isInBrowser, useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Logo } from '#core/ui/look/logo.tsx'
import { Mascot } from '#core/ui/look/mascot.tsx'
import { LoginForm } from './login-form.tsx'
import { RegisterForm } from './register-form.tsx'
import { ServerAddressForm } from './server-address-form.tsx'
import './auth-screen.css'

export type AuthMode = 'login' | 'register' | 'server'

interface AuthScreenProps {
  startWith?: AuthMode
  /** After a look at the server's address that led to no other one. */
  onServerKept?: () => void
}

export function AuthScreen({ startWith = 'login', onServerKept }: AuthScreenProps) {
  const [mode, setMode] = useState(startWith)
  const meta = useSession((s) => s.meta)
  const metaError = useSession((s) => s.metaError)
  const apiUrl = useSession((s) => s.device?.apiUrl)
  const isWeb = useSession(isInBrowser)
  const leaveServer = () => {
    setMode('login')
    onServerKept?.()
  }
  return (
    <main className="auth-screen">
      <Mascot mood={mode === 'register' ? 'acenando' : 'feliz'} size={150} />
      <div className="auth-card">
        <div className="auth-brand">
          <Logo size={44} />
          <h1>Bramblo</h1>
          <p>Converse, jogue e compartilhe com a sua turma</p>
        </div>
        {metaError && mode !== 'server' && (
          <div className="auth-alert" role="alert">
            Não foi possível conectar a <b>{apiUrl}</b>. {metaError}{' '}
            <span className="auth-alert-actions">
              <button type="button" className="link" onClick={() => setMode('server')}>
                Alterar servidor
              </button>
              {' · '}
              <BusyButton className="link" onClick={loadMeta}>
                Tentar novamente
              </BusyButton>
            </span>
          </div>
        )}
        {mode === 'login' && <LoginForm onSwitch={setMode} />}
        {mode === 'register' && (
          <RegisterForm onSwitch={setMode} registrationOpen={meta?.registrationOpen ?? true} />
        )}
        {mode === 'server' && <ServerAddressForm onDone={leaveServer} />}
      </div>
      {mode !== 'server' && !isWeb && (
        <p className="auth-server">
          Servidor: <span className="auth-server-address">{apiUrl}</span> ·{' '}
          <button type="button" className="link" onClick={() => setMode('server')}>
            alterar
          </button>
        </p>
      )}
    </main>
  )
}
