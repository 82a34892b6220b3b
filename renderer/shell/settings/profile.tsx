import { StatusFields } from '#core/people/status-fields.tsx'
import { api } from '#core/net/api.ts'
import { setSessionUser } from '#core/session/own-user.ts'
import { useSession } from '#core/session/store.ts'
import { UserAvatar } from '#core/ui/people/avatar.tsx'
import { BusyButton, Field, TextArea, TextInput } from '#core/ui/controls/controls.tsx'
import { pickImage, shrinkPicture } from '#core/ui/controls/pick-image.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import type { User } from '#shared/protocol/records.ts'
import { FormCard } from './form-card.tsx'

export function ProfileSettings() {
  const user = useSession((s) => s.user)
  if (!user) return null
  return (
    <>
      <Picture user={user} />
      <ProfileForm user={user} />
    </>
  )
}

function Picture({ user }: { user: User }) {
  const maxBytes = useSession((s) => s.meta?.limits?.avatarMaxBytes) ?? LIMITS.AVATAR_MAX_BYTES
  const megabytes = Math.round(maxBytes / 1024 / 1024)
  const change = async () => {
    const picked = await pickImage()
    if (!picked) return
    const file = await shrinkPicture(picked)
    if (file.size > maxBytes) return showToast(`A imagem deve ter no máximo ${megabytes} MB`, 'error')
    await api.uploadBlob('/users/@me/avatar', file, file.name, 'PUT').then(setSessionUser).catch(reportError)
  }
  const remove = () => api.delete('/users/@me/avatar').then(setSessionUser).catch(reportError)
  return (
    <div className="card settings-person">
      <UserAvatar user={user} size={88} />
      <div className="grow">
        <div className="settings-buttons">
          <BusyButton className="btn secondary" onClick={change}>
            Alterar avatar
          </BusyButton>
          <button
            type="button"
            className="btn secondary"
            onClick={() => openModal({ kind: 'stickerEditor', purpose: 'avatar' })}
          >
            Recortar e enfeitar
          </button>
          {user.avatarUrl && (
            <BusyButton className="btn ghost" onClick={remove}>
              Remover avatar
            </BusyButton>
          )}
        </div>
        <small className="muted">PNG, JPEG, GIF ou WebP até {megabytes} MB</small>
      </div>
    </div>
  )
}

/** Plain values, as the fields hold them. */
const formOf = ({ displayName, bio, customStatus }: User) => ({
  displayName: displayName ?? '',
  bio: bio ?? '',
  text: (customStatus?.text ?? '').slice(0, LIMITS.CUSTOM_STATUS_MAX),
  emoji: customStatus?.emoji ?? '',
})

function ProfileForm({ user }: { user: User }) {
  const { draft, edit, settle } = useDraft(formOf(user))
  const save = async () => {
    const text = draft.text.trim() || null
    const emoji = draft.emoji || null
    const saved = await api.patch('/users/@me', {
      displayName: draft.displayName.trim() || null,
      bio: draft.bio.trim() || null,
      customStatus: text || emoji ? { text, emoji } : null,
    })
    setSessionUser(saved)
    settle(draft)
    showToast('Perfil atualizado', 'success')
  }
  return (
    <FormCard button="Salvar perfil" ready onSend={save}>
      <Field label="Nome de exibição">
        <TextInput
          value={draft.displayName}
          maxLength={LIMITS.DISPLAY_NAME_MAX}
          placeholder={user.username}
          onChange={(event) => edit({ displayName: event.currentTarget.value })}
        />
      </Field>
      <Field label="Sobre mim" hint={`${draft.bio.length}/${LIMITS.BIO_MAX}`}>
        <TextArea
          rows={4}
          value={draft.bio}
          maxLength={LIMITS.BIO_MAX}
          onChange={(event) => edit({ bio: event.currentTarget.value })}
        />
      </Field>
      <Field
        label="Status personalizado"
        hint={`${draft.text.length}/${LIMITS.CUSTOM_STATUS_MAX} · aparece embaixo do seu nome na lista de membros enquanto você está online`}
      >
        <StatusFields text={draft.text} emoji={draft.emoji} onChange={edit} />
      </Field>
      <p>
        <button
          type="button"
          className="link"
          disabled={!draft.text && !draft.emoji}
          onClick={() => edit({ text: '', emoji: '' })}
        >
          Limpar
        </button>
      </p>
    </FormCard>
  )
}
