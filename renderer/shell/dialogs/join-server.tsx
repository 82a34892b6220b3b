import { type KeyboardEvent, useState } from 'react'
import { firstTextChannel } from '#core/entities/first-channel.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { plural } from '#core/text/amounts.ts'
import { parseInviteCode } from '#core/text/invite-code.ts'
import { ServerIcon } from '#core/ui/people/avatar.tsx'
import { BusyButton, Field, TextInput } from '#core/ui/controls/controls.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { uncoverView } from '#core/ui/navigation/open-channel.ts'
import { showToast, stillHere, useUi } from '#core/ui/store.ts'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import './dialogs.css'

const PAUSE_MS = 350

export function JoinServerDialog({ code: given = '', hint }: { code?: string; hint?: string }) {
  const close = useCloseDialog()
  const [text, setText] = useState(given)
  const code = parseInviteCode(text)
  // Belongs to this code alone: nobody is shown another server than the one they join.
  const preview = useLoad(
    async (signal) => {
      if (!code) return null
      await new Promise((done) => setTimeout(done, PAUSE_MS))
      signal.throwIfAborted()
      return api.get(`/invites/${code}`, signal)
    },
    [code],
  )
  const server = preview.value?.server
  const { busy, submit, error, setError } = useSubmit()

  const join = () => {
    if (!code) return setError('Convite inválido')
    const here = stillHere()
    void submit(async () => {
      const joined = await api.post(`/invites/${code}/accept`)
      useEntities.getState().upsertServer(joined)
      if (close() && here()) {
        uncoverView()
        useUi
          .getState()
          .navigate({ kind: 'server', serverId: joined.id, channelId: firstTextChannel(joined.id) })
      }
      showToast(`Você entrou em ${joined.name}`, 'success')
    })
  }
  // A form doesn't send itself while its button is off: not for who pastes a code and presses Enter at once, and
  // a wrong code would be refused in silence.
  const onKeyDown = (event: KeyboardEvent) => {
    if (event.key === 'Enter' && !event.nativeEvent.isComposing) join()
  }
  return (
    <Modal
      title="Entrar em um servidor"
      size="sm"
      footer={
        <BusyButton busy={busy || (code !== null && preview.loading)} disabled={!server} onClick={join}>
          Entrar no servidor
        </BusyButton>
      }
    >
      {hint && <p className="dialog-intro muted">{hint}</p>}
      <Field label="Código ou link do convite" error={error ?? preview.error}>
        <TextInput
          autoFocus
          placeholder="ex.: Qu1nt4lB0m"
          autoComplete="off"
          spellCheck={false}
          value={text}
          readOnly={busy}
          invalid={Boolean(error ?? preview.error)}
          onKeyDown={onKeyDown}
          onChange={(event) => {
            setText(event.currentTarget.value)
            setError(null)
          }}
        />
      </Field>
      {server && (
        <div className="card invite-preview">
          <ServerIcon {...server} size={48} />
          <span className="grow">
            <b>{server.name}</b>
            <small className="muted">{plural(server.memberCount, 'membro', 'membros')}</small>
          </span>
        </div>
      )}
    </Modal>
  )
}
