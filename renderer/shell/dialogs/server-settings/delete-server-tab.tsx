import { type FormEvent, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { BusyButton, Field, TextInput } from '#core/ui/controls.tsx'
import { reportError } from '#core/ui/report-error.ts'
import { stillHere, useUi } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/use-submit.ts'

export function DeleteServerTab({ serverId }: { serverId: string }) {
  const name = useEntities((s) => s.servers[serverId]!.name)
  const [text, setText] = useState('')
  const { busy, submit } = useSubmit()
  const isSure = text.trim() === name.trim()

  const remove = (event: FormEvent) => {
    event.preventDefault()
    if (!isSure) return
    const here = stillHere()
    void submit(async () => {
      try {
        await api.delete(`/servers/${serverId}`, { name: text.trim() })
        if (here()) useUi.getState().closeAllModals()
      } catch (error) {
        reportError(error)
      }
    })
  }
  return (
    <form className="card" onSubmit={remove}>
      <p className="server-note">
        Excluir <b>{name}</b> apaga permanentemente todos os canais, mensagens, anexos e cargos, para todo
        mundo.
      </p>
      <Field label={`Para confirmar, escreva o nome do servidor: ${name}`}>
        <TextInput
          autoFocus
          autoComplete="off"
          placeholder={name}
          aria-label="Nome do servidor para confirmar"
          value={text}
          onChange={(event) => setText(event.currentTarget.value)}
        />
      </Field>
      <BusyButton type="submit" className="btn danger" busy={busy} disabled={!isSure}>
        Excluir servidor
      </BusyButton>
    </form>
  )
}
