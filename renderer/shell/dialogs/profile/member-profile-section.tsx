import type { CSSProperties, FormEvent } from 'react'
import { myTopRolePosition, permissionAllows, useServerPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { formatLongDate } from '#core/text/dates.ts'
import { colorToHex, displayName } from '#core/text/names.ts'
import { BusyButton, Field, TextInput } from '#core/ui/controls/controls.tsx'
import { useDraft } from '#core/ui/controls/use-draft.ts'
import { useSubmit } from '#core/ui/controls/use-submit.ts'
import { LIMITS } from '#shared/protocol/limits.ts'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import type { Member } from '#shared/protocol/records.ts'
import { outranks } from '../member-menu.ts'
import { setNickname, setRole } from './member-changes.ts'

interface MemberProfileSectionProps {
  serverId: string
  member: Member
  /** Who looks at it. */
  selfId: string
}

/** Somebody in one server: their nickname and roles, with what the viewer may change. */
export function MemberProfileSection({ serverId, member, selfId }: MemberProfileSectionProps) {
  const server = useEntities((s) => s.servers[serverId])
  const mine = useServerPermissions(serverId)
  const isAbove = useEntities(() => outranks(serverId, member))
  const myTop = useEntities(() => myTopRolePosition(serverId))
  if (!server) return null
  const isSelf = member.user.id === selfId
  const may = (permission: bigint) => permissionAllows(mine, permission)
  const mayRename = isSelf
    ? may(PERMISSIONS.CHANGE_NICKNAME) || may(PERMISSIONS.MANAGE_NICKNAMES)
    : isAbove && may(PERMISSIONS.MANAGE_NICKNAMES)
  const mayChangeRoles = may(PERMISSIONS.MANAGE_ROLES) && (isAbove || isSelf)
  const roles = server.roles
    .filter((role) => !role.isDefault && (mayChangeRoles || member.roleIds.includes(role.id)))
    .sort((a, b) => b.position - a.position)
  return (
    <>
      <section>
        <h3>Membro de {server.name} desde</h3>
        <p>{formatLongDate(member.joinedAt)}</p>
      </section>
      {mayRename && <NicknameForm member={member} />}
      <section>
        <h3>Cargos</h3>
        <div className="role-chips">
          {roles.map(({ id, name, color, position }) => {
            const has = member.roleIds.includes(id)
            const isFree = mayChangeRoles && position < myTop
            return (
              <BusyButton
                key={id}
                className="role-chip"
                style={{ '--role': colorToHex(color) } as CSSProperties}
                aria-pressed={has}
                disabled={!isFree}
                title={isFree ? (has ? 'Remover cargo' : 'Adicionar cargo') : undefined}
                onClick={() => setRole(member, id, !has)}
              >
                <span className="cut">{name}</span>
              </BusyButton>
            )
          })}
          {roles.length === 0 && <span className="muted">Nenhum cargo</span>}
        </div>
      </section>
    </>
  )
}

function NicknameForm({ member }: { member: Member }) {
  const { draft, changed, edit } = useDraft({ nickname: member.nickname ?? '' })
  const { busy, submit } = useSubmit()
  const save = (event: FormEvent) => {
    event.preventDefault()
    void submit(async () => {
      const saved = await setNickname(member, draft.nickname)
      if (saved !== undefined) edit({ nickname: saved ?? '' })
    })
  }
  return (
    <form onSubmit={save}>
      <Field label="Apelido no servidor">
        <div className="profile-line">
          <TextInput
            aria-label="Apelido no servidor"
            placeholder={displayName(member.user)}
            maxLength={LIMITS.NICKNAME_MAX}
            value={draft.nickname}
            readOnly={busy}
            onChange={(event) => edit({ nickname: event.currentTarget.value })}
          />
          <BusyButton type="submit" className="btn secondary" busy={busy} disabled={!changed}>
            Salvar
          </BusyButton>
        </div>
      </Field>
    </form>
  )
}
