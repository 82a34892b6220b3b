import { permissionAllows, useServerPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { ServerIcon } from '#core/ui/people/avatar.tsx'
import { BusyButton, Field, TextArea, TextInput } from '#core/ui/controls/controls.tsx'
import { pickImage, shrinkPicture } from '#core/ui/controls/pick-image.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Server } from '#shared/protocol/records.ts'

const formOf = ({ name, description }: Server) => ({ name, description: description ?? '' })

export function ServerOverviewTab({ serverId }: { serverId: string }) {
  const server = useEntities((s) => s.servers[serverId]!)
  const mayEdit = permissionAllows(useServerPermissions(serverId), PERMISSIONS.MANAGE_SERVER)
  const { draft, touched, ofTouched, changed, edit, settle } = useDraft(formOf(server))
  const { busy, submit, error } = useSubmit()

  const save = () =>
    submit(async () => {
      const { name, description } = touched
      const saved = await api.patch(`/servers/${serverId}`, {
        name,
        description: description === '' ? null : description,
      })
      useEntities.getState().patchServer({ id: serverId, ...ofTouched(saved) })
      settle(draft)
      showToast('Servidor atualizado', 'success')
    })
  return (
    <form
      className="card"
      onSubmit={(event) => {
        event.preventDefault()
        if (changed && mayEdit) void save()
      }}
    >
      <IconRow server={server} mayEdit={mayEdit} />
      <Field label="Nome do servidor" error={error}>
        <TextInput
          maxLength={LIMITS.SERVER_NAME_MAX}
          value={draft.name}
          readOnly={!mayEdit || busy}
          invalid={Boolean(error)}
          onChange={(event) => edit({ name: event.currentTarget.value })}
        />
      </Field>
      <Field label="Descrição">
        <TextArea
          rows={4}
          maxLength={LIMITS.SERVER_DESCRIPTION_MAX}
          value={draft.description}
          readOnly={!mayEdit || busy}
          onChange={(event) => edit({ description: event.currentTarget.value })}
        />
      </Field>
      {mayEdit && (
        <BusyButton type="submit" busy={busy} disabled={!changed}>
          Salvar alterações
        </BusyButton>
      )}
    </form>
  )
}

function IconRow({ server, mayEdit }: { server: Server; mayEdit: boolean }) {
  const path = `/servers/${server.id}/icon` as const
  const change = async (request: Promise<Server>) => {
    try {
      const { iconUrl } = await request
      useEntities.getState().patchServer({ id: server.id, iconUrl })
    } catch (error) {
      reportError(error)
    }
  }
  const upload = async () => {
    const picked = await pickImage()
    if (!picked) return
    const file = await shrinkPicture(picked)
    await change(api.uploadBlob(path, file, file.name, 'PUT'))
  }
  return (
    <div className="server-icon-row">
      <ServerIcon {...server} size={80} />
      {mayEdit && (
        <>
          <BusyButton className="btn secondary" onClick={upload}>
            Enviar imagem
          </BusyButton>
          {server.iconUrl && (
            <BusyButton className="btn ghost" onClick={() => change(api.delete(path))}>
              Remover
            </BusyButton>
          )}
        </>
      )}
    </div>
  )
}
