import { useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { Field, TextInput } from '#core/ui/controls/controls.tsx'
import { stillHere, useUi } from '#core/ui/store.ts'
import { FormCard } from '../../settings/form-card.tsx'

export function DeleteServerTab({ serverId }: { serverId: string }) {
  const name = useEntities((s) => s.servers[serverId]!.name)
  const [text, setText] = useState('')
  const isSure = text.trim() === name.trim()

  const remove = async () => {
    const here = stillHere()
    await api.delete(`/servers/${serverId}`, { name: text.trim() })
    if (here()) useUi.getState().closeAllModals()
  }
  return (
    <FormCard button="Excluir servidor" look="danger" ready={isSure} onSend={remove}>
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
    </FormCard>
  )
}
