import { useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { CheckBox } from '#core/ui/controls/check-box.tsx'
import { BusyButton, Choices, Field, TextInput, Toggle } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { showChannel } from '#core/ui/navigation/open-channel.ts'
import { showToast, stillHere } from '#core/ui/store.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { CreateChannelRequest } from '#shared/protocol/requests/servers.ts'
import './dialogs.css'

type NewType = 'text' | 'voice' | 'category'

const TYPES = [
  {
    value: 'text',
    label: 'Texto',
    description: 'Mensagens, imagens, emojis e arquivos',
    art: <Icon name="hash" />,
  },
  {
    value: 'voice',
    label: 'Voz',
    description: 'Voz, vídeo e compartilhamento de tela',
    art: <Icon name="speaker" />,
  },
] as const
const EXAMPLES: Record<NewType, string> = {
  text: 'novo-canal',
  voice: 'Sala de voz',
  category: 'Nova categoria',
}

interface CreateChannelProps {
  serverId: string
  parentId: string | null
  type: NewType
}

export function CreateChannelDialog({ serverId, parentId, type: firstType }: CreateChannelProps) {
  const close = useCloseDialog()
  const [type, setType] = useState(firstType)
  const [text, setText] = useState('')
  const [parent, setParent] = useState(parentId ?? '')
  const [isPrivate, setPrivate] = useState(false)
  const [chosen, setChosen] = useState<readonly string[]>([])
  const { busy, submit, error } = useSubmit()
  const categories = useEntities((s) =>
    (s.serverChannels[serverId] ?? []).map((id) => s.channels[id]!).filter((one) => one.type === 'category'),
  )
  const roles = useEntities((s) => s.servers[serverId]?.roles.filter((role) => !role.isDefault) ?? [])
  const isCategory = type === 'category'
  const name = text.trim()

  const create = () => {
    if (!name) return
    const here = stillHere()
    void submit(async () => {
      const request: CreateChannelRequest = {
        type,
        name,
        // Either may have been deleted since it was chosen.
        parentId: (!isCategory && categories.find(({ id }) => id === parent)?.id) || null,
        privateRoleIds: isPrivate ? chosen.filter((id) => roles.some((role) => role.id === id)) : undefined,
      }
      const channel = await api.post(`/servers/${serverId}/channels`, request)
      useEntities.getState().upsertChannel(channel)
      // Who has left may not want it any more, or be making it a second time.
      if (!close()) return showToast(`"${channel.name}" já tinha sido criado`, 'success')
      if (channel.type === 'text' && here()) showChannel(channel.id, channel.serverId)
    })
  }
  const choose = (id: string, on: boolean) =>
    setChosen((now) => (on ? [...now, id] : now.filter((other) => other !== id)))

  return (
    <Modal
      title={isCategory ? 'Criar categoria' : 'Criar canal'}
      size="sm"
      onSubmit={create}
      footer={
        <>
          <button type="button" className="btn ghost" onClick={close}>
            Cancelar
          </button>
          <BusyButton type="submit" busy={busy} disabled={!name}>
            Criar
          </BusyButton>
        </>
      }
    >
      {!isCategory && (
        <div className="field">
          <Choices stacked label="Tipo do canal" choices={TYPES} value={type} onChange={setType} />
        </div>
      )}
      <Field label={isCategory ? 'Nome da categoria' : 'Nome do canal'} error={error}>
        <TextInput
          autoFocus
          placeholder={EXAMPLES[type]}
          maxLength={LIMITS.CHANNEL_NAME_MAX}
          value={text}
          invalid={Boolean(error)}
          onChange={(event) => setText(event.currentTarget.value)}
        />
      </Field>
      {!isCategory && categories.length > 0 && (
        <Field label="Categoria">
          <select className="input" value={parent} onChange={(event) => setParent(event.currentTarget.value)}>
            <option value="">Sem categoria</option>
            {categories.map((category) => (
              <option key={category.id} value={category.id}>
                {category.name}
              </option>
            ))}
          </select>
        </Field>
      )}
      <Toggle
        checked={isPrivate}
        onChange={setPrivate}
        label={
          <span className="label-with-icon">
            <Icon name="lock" size={18} />
            {isCategory ? 'Categoria privada' : 'Canal privado'}
          </span>
        }
        description="Somente os cargos selecionados (e administradores) poderão ver."
      />
      {isPrivate &&
        roles.map((role) => (
          <CheckBox key={role.id} checked={chosen.includes(role.id)} onChange={(on) => choose(role.id, on)}>
            {role.name}
          </CheckBox>
        ))}
    </Modal>
  )
}
