import { myTopRolePosition, useServerPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { myId } from '#core/session/store.ts'
import { colorToHex } from '#core/text/names.ts'
import { BusyButton, Field, TextInput, Toggle } from '#core/ui/controls/controls.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { openModal, showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { parsePermissions } from '#shared/protocol/permissions.ts'
import type { Role } from '#shared/protocol/records.ts'
import type { RoleRequest } from '#shared/protocol/requests/servers.ts'
import { grantsOf, maskOf, PermissionToggles } from '../permissions.tsx'

const NO_COLOR = '#99aab5'

interface RoleEditorProps {
  serverId: string
  role: Role
  onDeleted: () => void
}

export function RoleEditor({ serverId, role, onDeleted }: RoleEditorProps) {
  const { id, isDefault, name, color, hoist, mentionable } = role
  const path = `/servers/${serverId}/roles/${id}` as const
  const held = parsePermissions(role.permissions)
  const mine = useServerPermissions(serverId)
  const isEditable = useEntities(
    (s) =>
      isDefault || s.servers[serverId]?.ownerId === myId() || role.position < myTopRolePosition(serverId),
  )
  const { draft, touched, edit, settle } = useDraft({ name, color, hoist, mentionable, ...grantsOf(held) })
  const permissions = maskOf((permission) => draft[permission])

  const save = async () => {
    const { name, color, hoist, mentionable, ...grants } = touched
    const request: RoleRequest = { name: name?.trim(), color, hoist, mentionable }
    if (Object.keys(grants).length) request.permissions = String(permissions)
    try {
      await api.patch(path, request)
      settle(draft)
      showToast('Cargo salvo', 'success')
    } catch (error) {
      reportError(error)
    }
  }
  const remove = () =>
    openModal({
      kind: 'confirm',
      title: `Excluir cargo "${name}"`,
      body: 'Os membros perderão as permissões deste cargo.',
      confirmLabel: 'Excluir',
      danger: true,
      onConfirm: async () => {
        await api.delete(path)
        onDeleted()
      },
    })
  return (
    <form className="role-editor" onSubmit={(event) => event.preventDefault()}>
      {!isEditable && (
        <p className="error">Este cargo está acima ou no mesmo nível do seu cargo mais alto.</p>
      )}
      {!isDefault && (
        <div className="card">
          <Field label="Nome do cargo">
            <TextInput
              maxLength={LIMITS.ROLE_NAME_MAX}
              value={draft.name}
              disabled={!isEditable}
              onChange={(event) => edit({ name: event.currentTarget.value })}
            />
          </Field>
          <Field label="Cor">
            <div className="role-color">
              <input
                type="color"
                aria-label="Cor"
                value={colorToHex(draft.color) ?? NO_COLOR}
                disabled={!isEditable}
                onChange={(event) => edit({ color: parseInt(event.currentTarget.value.slice(1), 16) })}
              />
              <button
                type="button"
                className="btn sm ghost"
                disabled={!isEditable}
                onClick={() => edit({ color: null })}
              >
                Sem cor
              </button>
            </div>
          </Field>
          <Toggle
            label="Exibir separadamente na lista de membros"
            checked={draft.hoist}
            disabled={!isEditable}
            onChange={(on) => edit({ hoist: on })}
          />
          <Toggle
            label="Permitir mencionar este cargo"
            checked={draft.mentionable}
            disabled={!isEditable}
            onChange={(on) => edit({ mentionable: on })}
          />
        </div>
      )}
      <div className="server-buttons stays-in-sight">
        {!isDefault && isEditable && (
          <button type="button" className="btn danger" onClick={remove}>
            Excluir cargo
          </button>
        )}
        <BusyButton type="submit" disabled={!isEditable} onClick={save}>
          Salvar cargo
        </BusyButton>
      </div>
      <h3>Permissões</h3>
      <div className="card">
        <PermissionToggles
          value={permissions}
          disabled={!isEditable}
          // What the role holds may be switched off and, until that is saved, on again.
          grantable={mine | held}
          onChange={(mask) => edit(grantsOf(mask))}
        />
      </div>
    </form>
  )
}
