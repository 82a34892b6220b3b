import { type FormEvent, useState } from 'react'
import { COOKIE_SESSION, api } from '#core/net/api.ts'
import { networkError } from '#core/net/errors.ts'
import { signIn } from '#core/session/actions.ts'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import type { SignInAnswer } from '#shared/protocol/answers.ts'
import { loginSchema } from '#shared/protocol/requests/accounts.ts'
import type { AuthMode } from './auth-screen.tsx'
import { type FieldErrors, issuesToFieldErrors, loginDeviceName } from './fields.ts'

export function enter(answer: SignInAnswer | null): Promise<void> {
  // Something on the way answered in the server's place.
  if (!answer?.user) throw networkError()
  return signIn(answer.token ?? COOKIE_SESSION, answer.user)
}

export function LoginForm({ onSwitch }: { onSwitch: (mode: AuthMode) => void }) {
  const [login, setLogin] = useState('')
  const [password, setPassword] = useState('')
  const [fields, setFields] = useState<FieldErrors>({})
  const [forgotten, setForgotten] = useState(false)
  const { busy, submit, error } = useSubmit()

  const send = (event: FormEvent) => {
    event.preventDefault()
    void submit(async () => {
      const checked = loginSchema.safeParse({ login, password, deviceName: loginDeviceName() })
      setFields(checked.success ? {} : issuesToFieldErrors(checked.error))
      if (!checked.success) return
      await enter(await api.request<SignInAnswer>('POST', '/auth/login', checked.data, { auth: false }))
    })
  }
  return (
    <form noValidate onSubmit={send}>
      <h2>Bem-vindo(a) de volta!</h2>
      <Field label="Nome de usuário" error={fields.login}>
        <TextInput
          autoFocus
          autoComplete="username"
          autoCapitalize="none"
          spellCheck={false}
          value={login}
          invalid={Boolean(fields.login)}
          onChange={(event) => setLogin(event.currentTarget.value)}
        />
      </Field>
      <Field label="Senha" error={fields.password}>
        <TextInput
          type="password"
          autoComplete="current-password"
          value={password}
          invalid={Boolean(fields.password)}
          onChange={(event) => setPassword(event.currentTarget.value)}
        />
      </Field>
      <button
        type="button"
        className="link small"
        aria-expanded={forgotten}
        onClick={() => setForgotten(!forgotten)}
      >
        Esqueceu sua senha?
      </button>
      {forgotten && (
        <p className="auth-note">
          Peça ao administrador do grupo para gerar uma senha temporária (Configurações › Administração).
          Depois de entrar, troque-a em Minha conta.
        </p>
      )}
      {error && (
        <p className="error" role="alert">
          {error}
        </p>
      )}
      <button type="submit" className="btn wide" disabled={busy}>
        {busy ? 'Entrando…' : 'Entrar'}
      </button>
      <p className="auth-switch">
        Precisa de uma conta?{' '}
        <button type="button" className="link" onClick={() => onSwitch('register')}>
          Cadastre-se
        </button>
      </p>
    </form>
  )
}
