import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { BusyButton, Field, TextArea, TextInput } from '#core/ui/controls/controls.tsx'
import { showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { clamp } from '#shared/numbers.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { Channel } from '#shared/protocol/records.ts'
import type { UpdateChannelRequest } from '#shared/protocol/requests/servers.ts'

const formOf = ({ name, topic, userLimit }: Channel) => ({
  name,
  topic: topic ?? '',
  userLimit: userLimit ?? 0,
})

/** Anything but a number counts as no limit. */
export const readUserLimit = (text: string): number =>
  clamp(Math.trunc(Number(text)) || 0, 0, LIMITS.VOICE_USER_LIMIT_MAX)

export function ChannelOverviewTab({ channel }: { channel: Channel }) {
  const { id, type } = channel
  const { draft, touched, ofTouched, changed, edit, settle } = useDraft(formOf(channel))
  const { busy, submit, error } = useSubmit()

  const save = () =>
    submit(async () => {
      const { name, topic, userLimit } = touched
      const request: UpdateChannelRequest = {
        name,
        topic: topic === '' ? null : topic,
        userLimit: userLimit === 0 ? null : userLimit,
      }
      const saved = await api.patch(`/channels/${id}`, request)
      const { channels, upsertChannel } = useEntities.getState()
      upsertChannel({ ...(channels[id] ?? saved), ...ofTouched(saved) })
      settle(draft)
      showToast('Alterações salvas', 'success')
    })
  return (
    <form
      className="card"
      onSubmit={(event) => {
        event.preventDefault()
        if (changed) void save()
      }}
    >
      <Field label="Nome" error={error}>
        <TextInput
          maxLength={LIMITS.CHANNEL_NAME_MAX}
          value={draft.name}
          readOnly={busy}
          invalid={Boolean(error)}
          onChange={(event) => edit({ name: event.currentTarget.value })}
        />
      </Field>
      {type === 'text' && (
        <Field label="Tópico">
          <TextArea
            rows={4}
            maxLength={LIMITS.CHANNEL_TOPIC_MAX}
            value={draft.topic}
            readOnly={busy}
            onChange={(event) => edit({ topic: event.currentTarget.value })}
          />
        </Field>
      )}
      {type === 'voice' && (
        <Field label="Limite de usuários" hint="0 = sem limite">
          <TextInput
            inputMode="numeric"
            value={draft.userLimit}
            readOnly={busy}
            onChange={(event) => edit({ userLimit: readUserLimit(event.currentTarget.value) })}
          />
        </Field>
      )}
      <BusyButton type="submit" busy={busy} disabled={!changed}>
        Salvar alterações
      </BusyButton>
    </form>
  )
}
