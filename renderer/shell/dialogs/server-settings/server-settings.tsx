import { type ComponentType, useState } from 'react'
import { permissionAllows, useServerPermissions } from '#core/entities/permissions.ts'
import { useEntities } from '#core/entities/store.ts'
import { useSession } from '#core/session/store.ts'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { SideTabs } from '#core/ui/controls/side-tabs.tsx'
import { PERMISSIONS } from '#shared/protocol/permissions.ts'
import { AuditLogTab } from './audit-log-tab.tsx'
import { BansTab } from './bans-tab.tsx'
import { DeleteServerTab } from './delete-server-tab.tsx'
import { InvitesTab } from './invites-tab.tsx'
import { MembersTab } from './members-tab.tsx'
import { RolesTab } from './roles-tab.tsx'
import { ServerOverviewTab } from './server-overview-tab.tsx'
import './server-settings.css'

interface ServerTab {
  id: string
  label: string
  page: ComponentType<{ serverId: string }>
  /** Any of them opens the page; without the list everybody sees it. */
  needs?: bigint[]
}

const P = PERMISSIONS
const TABS: ServerTab[] = [
  { id: 'overview', label: 'Visão geral', page: ServerOverviewTab },
  { id: 'roles', label: 'Cargos', page: RolesTab, needs: [P.MANAGE_ROLES] },
  { id: 'members', label: 'Membros', page: MembersTab },
  { id: 'invites', label: 'Convites', page: InvitesTab, needs: [P.MANAGE_INVITES, P.CREATE_INVITE] },
  { id: 'bans', label: 'Banimentos', page: BansTab, needs: [P.BAN_MEMBERS] },
  { id: 'audit', label: 'Registro de auditoria', page: AuditLogTab, needs: [P.VIEW_AUDIT_LOG] },
]
const DELETION: ServerTab = { id: 'danger', label: 'Excluir servidor', page: DeleteServerTab }

export function ServerSettings({ serverId, tab: firstTab = 'overview' }: { serverId: string; tab?: string }) {
  const server = useEntities((s) => s.servers[serverId])
  const mine = useServerPermissions(serverId)
  const isOwner = useSession((s) => s.user?.id) === server?.ownerId
  const [tab, setTab] = useState(firstTab)
  if (!server) return null

  const open = TABS.filter(({ needs }) => !needs || needs.some((flag) => permissionAllows(mine, flag)))
  if (isOwner) open.push(DELETION)
  // A right may be lost while its page is open.
  const { id, page: Page } = open.find((one) => one.id === tab) ?? open[0]!
  return (
    <Modal size="full" title={server.name}>
      <SideTabs
        tabs={open.map((one) => ({
          id: one.id,
          label: one === DELETION ? <span className="danger-tab">{one.label}</span> : one.label,
        }))}
        value={id}
        onChange={setTab}
      >
        <Page serverId={serverId} />
      </SideTabs>
    </Modal>
  )
}
