import { useState } from 'react'
import { api } from '#core/net/api.ts'
import { ApiError, errorText } from '#core/net/errors.ts'
import { signOut } from '#core/session/actions.ts'
import { setSessionUser } from '#core/session/own-user.ts'
import { useSession } from '#core/session/store.ts'
import { plural } from '#core/text/amounts.ts'
import { displayName } from '#core/text/names.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { User } from '#shared/protocol/records.ts'
import { FormCard } from './form-card.tsx'

export function AccountSettings() {
  const user = useSession((s) => s.user)
  if (!user) return null
  return (
    <>
      <div className="card settings-person">
        <UserAvatar user={user} size={56} />
        <span className="grow">
          <b>{displayName(user)}</b>
          <span className="muted">@{user.username}</span>
        </span>
      </div>
      <UsernameForm user={user} />
      <PasswordForm />
      <DeleteForm />
    </>
  )
}

const refusal = (error: unknown) =>
  (error instanceof ApiError && Object.values(error.fieldErrors())[0]) || errorText(error)

function UsernameForm({ user: { username } }: { user: User }) {
  const { draft, changed, edit, settle } = useDraft({ username })
  const [password, setPassword] = useState('')
  const save = async () => {
    const user = await api.post('/users/@me/username', { username: draft.username, password })
    setSessionUser(user)
    settle(draft)
    setPassword('')
    showToast('Conta atualizada', 'success')
  }
  return (
    <FormCard
      title="Alterar nome de usuário"
      button="Salvar"
      ready={changed && password !== ''}
      onSend={save}
      explain={refusal}
    >
      <Field label="Nome de usuário">
        <TextInput
          value={draft.username}
          maxLength={LIMITS.USERNAME_MAX}
          autoComplete="username"
          autoCapitalize="none"
          spellCheck={false}
          onChange={(event) => edit({ username: event.currentTarget.value })}
        />
      </Field>
      <Field label="Senha atual (obrigatória para confirmar)">
        <TextInput
          type="password"
          autoComplete="current-password"
          value={password}
          onChange={(event) => setPassword(event.currentTarget.value)}
        />
      </Field>
    </FormCard>
  )
}

const NO_PASSWORDS = { current: '', next: '', again: '' }

function PasswordForm() {
  const [form, setForm] = useState(NO_PASSWORDS)
  const { current, next, again } = form
  const save = async () => {
    const { revokedSessions } = await api.post('/auth/password/change', {
      currentPassword: current,
      newPassword: next,
      revokeOtherSessions: true,
    })
    setForm(NO_PASSWORDS)
    showToast(
      `Senha alterada. ${plural(revokedSessions, 'outra sessão encerrada', 'outras sessões encerradas')}.`,
      'success',
    )
  }
  const field = (name: keyof typeof form) => ({
    type: 'password',
    autoComplete: name === 'current' ? 'current-password' : 'new-password',
    value: form[name],
    onChange: (event: { currentTarget: { value: string } }) =>
      setForm({ ...form, [name]: event.currentTarget.value }),
  })
  const differs = again !== '' && again !== next
  return (
    <FormCard
      title="Senha"
      button="Alterar senha"
      look="secondary"
      ready={current !== '' && next.length >= LIMITS.PASSWORD_MIN && again === next}
      onSend={save}
    >
      <Field label="Senha atual">
        <TextInput {...field('current')} />
      </Field>
      <Field label="Nova senha" hint={`mínimo de ${LIMITS.PASSWORD_MIN} caracteres`}>
        <TextInput {...field('next')} />
      </Field>
      <Field label="Confirmar nova senha" error={differs ? 'As senhas não coincidem' : null}>
        <TextInput {...field('again')} invalid={differs} />
      </Field>
    </FormCard>
  )
}

/** Servers that the user still owns stand in the way, and the answer names them. */
function deletionRefusal(error: unknown): string {
  const details =
    error instanceof ApiError ? (error.details as { servers?: { name: string }[] } | undefined) : null
  const servers = details?.servers
  if (!Array.isArray(servers) || !servers.length) return errorText(error)
  return `${errorText(error)}: ${servers.map(({ name }) => name).join(', ')}`
}

function DeleteForm() {
  const [password, setPassword] = useState('')
  const [confirm, setConfirm] = useState('')
  const remove = async () => {
    await api.delete('/users/@me', { password, confirm })
    await signOut({ remote: false })
  }
  return (
    <FormCard
      title="Excluir conta"
      button="Excluir conta permanentemente"
      look="danger"
      ready={confirm === 'EXCLUIR' && password !== ''}
      onSend={remove}
      explain={deletionRefusal}
    >
      <p>
        Seus dados pessoais serão removidos e suas mensagens aparecerão como "Usuário excluído". Você precisa
        transferir ou excluir seus servidores antes.
      </p>
      <Field label="Senha">
        <TextInput
          type="password"
          autoComplete="current-password"
          value={password}
          onChange={(event) => setPassword(event.currentTarget.value)}
        />
      </Field>
      <Field label='Digite "EXCLUIR" para confirmar'>
        <TextInput value={confirm} onChange={(event) => setConfirm(event.currentTarget.value)} />
      </Field>
    </FormCard>
  )
}
