import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import type { PlatformUser } from '#shared/protocol/answers.ts'
import { keepPassword } from './temporary-password.tsx'

interface UserRowProps {
  account: PlatformUser
  onChanged: () => void
}

export function UserRow({ account, onChanged }: UserRowProps) {
  const { id, username, displayName, isPlatformAdmin, disabled } = account
  const isMe = useSession((s) => s.user?.id === id)

  const resetPassword = () =>
    openModal({
      kind: 'confirm',
      title: `Senha temporária para @${username}`,
      body: 'A senha atual deixa de funcionar e a pessoa é desconectada de todos os dispositivos.',
      confirmLabel: 'Gerar senha',
      danger: true,
      async onConfirm() {
        const answer = await api.post(`/admin/users/${id}/reset-password`)
        keepPassword({ username, password: answer.temporaryPassword })
        onChanged()
      },
    })
  const remove = () =>
    openModal({
      kind: 'confirm',
      title: `Excluir @${username}`,
      body: 'A conta é excluída de vez, junto com os servidores que essa pessoa criou. As mensagens dela em outros servidores aparecem como "Usuário excluído". Não dá para desfazer.',
      confirmLabel: 'Excluir conta',
      danger: true,
      async onConfirm() {
        const { deletedServers } = await api.delete(`/admin/users/${id}`)
        showToast(
          `Conta excluída${deletedServers ? ` (e ${plural(deletedServers, 'servidor', 'servidores')})` : ''}`,
          'success',
        )
        onChanged()
      },
    })
  const disable = () =>
    openModal({
      kind: 'confirm',
      title: `Desativar @${username}`,
      body: 'A pessoa é desconectada e só volta a entrar quando a conta for reativada.',
      confirmLabel: 'Desativar conta',
      danger: true,
      async onConfirm() {
        await api.post(`/admin/users/${id}/disable`)
        onChanged()
      },
    })
  const enable = async () => {
    try {
      await api.post(`/admin/users/${id}/enable`)
      onChanged()
    } catch (error) {
      reportError(error)
    }
  }
  return (
    <li>
      <span className="grow">
        <b>{displayName || username}</b> <span className="muted">@{username}</span>{' '}
        {isPlatformAdmin && <span className="settings-mark">admin</span>}{' '}
        {disabled && (
          <span className="settings-mark" data-kind="danger">
            desativado
          </span>
        )}
      </span>
      {!isMe && (
        <span className="settings-buttons" role="group" aria-label={`@${username}`}>
          <button
            type="button"
            className="btn secondary sm"
            title="Gera uma senha temporária para quem esqueceu a senha"
            onClick={resetPassword}
          >
            Senha temporária
          </button>
          {!isPlatformAdmin && (
            <button
              type="button"
              className="btn secondary sm"
              title="Exclui a conta e os servidores criados por ela"
              onClick={remove}
            >
              Excluir
            </button>
          )}
          <BusyButton
            className={disabled ? 'btn secondary sm' : 'btn danger sm'}
            onClick={disabled ? enable : disable}
          >
            {disabled ? 'Reativar' : 'Desativar'}
          </BusyButton>
        </span>
      )}
    </li>
  )
}
