import { useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { BusyButton, Field, TextInput } from '#core/ui/controls/controls.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { openModal, showToast, stillHere, useUi } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import './dialogs.css'

export function CreateServerDialog() {
  const close = useCloseDialog()
  const [text, setText] = useState('')
  const { busy, submit, error } = useSubmit()
  const name = text.trim()
  const isReady = name.length >= LIMITS.SERVER_NAME_MIN

  const create = () => {
    if (!isReady) return
    const here = stillHere()
    void submit(async () => {
      const server = await api.post('/servers', { name })
      useEntities.getState().upsertServer(server)
      if (!close()) return showToast(`"${server.name}" já tinha sido criado`, 'success')
      const channelId = server.channels.find(({ type }) => type === 'text')?.id ?? null
      if (here()) useUi.getState().navigate({ kind: 'server', serverId: server.id, channelId })
    })
  }
  return (
    <Modal
      title="Criar servidor"
      size="sm"
      onSubmit={create}
      footer={
        <>
          <button type="button" className="btn ghost" onClick={() => openModal({ kind: 'joinServer' })}>
            Tenho um convite
          </button>
          <BusyButton type="submit" busy={busy} disabled={!isReady}>
            Criar
          </BusyButton>
        </>
      }
    >
      <p className="dialog-intro">
        Seu servidor é onde você e seus amigos se encontram. Ele começa com canais de texto e voz e cargos de
        Moderador e Administrador.
      </p>
      <Field label="Nome do servidor" error={error}>
        <TextInput
          autoFocus
          placeholder="Servidor dos amigos"
          maxLength={LIMITS.SERVER_NAME_MAX}
          value={text}
          invalid={Boolean(error)}
          onChange={(event) => setText(event.currentTarget.value)}
        />
      </Field>
    </Modal>
  )
}
