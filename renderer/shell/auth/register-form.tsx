import { type FormEvent, useState } from 'react'
import { api } from '#core/net/api.ts'
import { saveDevice } from '#core/session/settings.ts'
import { useSession } from '#core/session/store.ts'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { openModal } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { CUSTOM_AUDIO_DEFAULTS } from '#features/call/index.ts'
import type { SignInAnswer } from '#shared/protocol/answers.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { registerSchema } from '#shared/protocol/requests/accounts.ts'
import type { AuthMode } from './auth-screen.tsx'
import { type FieldErrors, issuesToFieldErrors, loginDeviceName } from './fields.ts'
import { enter } from './login-form.tsx'

const OWN_FIELDS = ['username', 'displayName', 'password']

interface RegisterFormProps {
  onSwitch: (mode: AuthMode) => void
  registrationOpen: boolean
}

export function RegisterForm({ onSwitch, registrationOpen }: RegisterFormProps) {
  const [form, setForm] = useState({ username: '', displayName: '', password: '', confirm: '' })
  const [checks, setChecks] = useState<FieldErrors>({})
  const { busy, submit, error, fields: refused } = useSubmit()

  if (!registrationOpen) {
    return (
      <div>
        <h2>Cadastro fechado</h2>
        <p className="auth-note">
          Esta instância não está aceitando novos cadastros. Peça um convite ao administrador.
        </p>
        <button type="button" className="btn wide" onClick={() => onSwitch('login')}>
          Voltar
        </button>
      </div>
    )
  }

  const send = (event: FormEvent) => {
    event.preventDefault()
    void submit(register)
  }
  async function register() {
    const { username, password, displayName, confirm } = form
    const checked = registerSchema.safeParse({
      username,
      password,
      displayName: displayName || undefined,
      deviceName: loginDeviceName(),
    })
    const errors = checked.success ? {} : issuesToFieldErrors(checked.error)
    if (password !== confirm) errors.confirm = 'As senhas não coincidem'
    setChecks(errors)
    if (!checked.success || errors.confirm) return
    await enter(await api.request<SignInAnswer>('POST', '/auth/register', checked.data, { auth: false }))
    openModal({ kind: 'welcome' })
    const audio = useSession.getState().device?.audio
    if (audio) await saveDevice({ audio: { ...audio, ...CUSTOM_AUDIO_DEFAULTS } }).catch(() => {})
  }

  const errors = { ...refused, ...checks }
  const field = (name: keyof typeof form) => ({
    value: form[name],
    invalid: Boolean(errors[name]),
    onChange: (event: { currentTarget: { value: string } }) => {
      const { value } = event.currentTarget
      setForm((now) => ({ ...now, [name]: value }))
    },
  })
  const shownBelow = OWN_FIELDS.some((name) => refused[name])
  return (
    <form noValidate onSubmit={send}>
      <h2>Criar uma conta</h2>
      <Field label="Nome de usuário" hint="letras minúsculas, números, _ e ." error={errors.username}>
        <TextInput
          autoFocus
          autoComplete="username"
          autoCapitalize="none"
          spellCheck={false}
          maxLength={LIMITS.USERNAME_MAX}
          {...field('username')}
        />
      </Field>
      <Field label="Nome de exibição" hint="opcional — como seus amigos te veem" error={errors.displayName}>
        <TextInput maxLength={LIMITS.DISPLAY_NAME_MAX} autoComplete="nickname" {...field('displayName')} />
      </Field>
      <Field label="Senha" hint={`mínimo de ${LIMITS.PASSWORD_MIN} caracteres`} error={errors.password}>
        <TextInput type="password" autoComplete="new-password" {...field('password')} />
      </Field>
      <Field label="Confirmar senha" error={errors.confirm}>
        <TextInput type="password" autoComplete="new-password" {...field('confirm')} />
      </Field>
      {(checks.form || (error && !shownBelow)) && (
        <p className="error" role="alert">
          {checks.form ?? error}
        </p>
      )}
      <button type="submit" className="btn wide" disabled={busy}>
        {busy ? 'Criando…' : 'Continuar'}
      </button>
      <p className="auth-switch">
        Já tem uma conta?{' '}
        <button type="button" className="link" onClick={() => onSwitch('login')}>
          Entrar
        </button>
      </p>
    </form>
  )
}
