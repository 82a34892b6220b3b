import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { reportError } from '#core/ui/loading/report-error.ts'
import { showToast } from '#core/ui/store.ts'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { parsePermissions } from '#shared/protocol/permissions.ts'
import type { Channel, Overwrite } from '#shared/protocol/records.ts'
import { maskOf, overridesOf, PermissionTriState } from '../permissions.tsx'

export interface OverwriteTarget {
  type: Overwrite['targetType']
  id: string
}

interface OverwriteEditorProps {
  channel: Channel
  target: OverwriteTarget
  label: string
  isRemovable: boolean
  onRemoved: () => void
}

export function OverwriteEditor({ channel, target, label, isRemovable, onRemoved }: OverwriteEditorProps) {
  const held = channel.overwrites.find(
    ({ targetType, targetId }) => targetType === target.type && targetId === target.id,
  )
  const { draft, edit, settle } = useDraft(
    overridesOf(parsePermissions(held?.allow), parsePermissions(held?.deny)),
  )
  const allow = maskOf((name) => draft[name] === 'allow')
  const deny = maskOf((name) => draft[name] === 'deny')
  const path = `/channels/${channel.id}/overwrites/${target.type as string}/${target.id}` as const

  const take = async (request: Promise<Channel>, then: () => void) => {
    try {
      useEntities.getState().upsertChannel(await request)
      then()
    } catch (error) {
      reportError(error)
    }
  }
  const save = () =>
    take(api.put(path, { allow: String(allow), deny: String(deny) }), () => {
      settle(draft)
      showToast('Permissões salvas', 'success')
    })
  return (
    <div>
      <header className="overwrite-head stays-in-sight">
        <h3 className="grow cut">{label}</h3>
        {isRemovable && (
          <BusyButton className="btn sm danger" onClick={() => take(api.delete(path), onRemoved)}>
            Remover
          </BusyButton>
        )}
        <BusyButton className="btn sm" onClick={save}>
          Salvar
        </BusyButton>
      </header>
      <p className="muted small">
        ✕ nega, / herda da categoria/servidor, ✓ permite. Sobrescritas de membro têm prioridade sobre as de
        cargo.
      </p>
      <PermissionTriState
        allow={allow}
        deny={deny}
        onChange={(nextAllow, nextDeny) => edit(overridesOf(nextAllow, nextDeny))}
      />
    </div>
  )
}
