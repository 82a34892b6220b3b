import { useEffect, useState } from 'react'
import { useEntities } from '#core/entities/store.ts'
import { api } from '#core/net/api.ts'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { SideTabs } from '#core/ui/controls/side-tabs.tsx'
import { openModal, stillHere, useUi } from '#core/ui/store.ts'
import type { Channel } from '#shared/protocol/records.ts'
import { ChannelOverviewTab } from './channel-overview-tab.tsx'
import { ChannelPermissionsTab } from './channel-permissions-tab.tsx'

const TABS = [
  { id: 'overview', label: 'Visão geral' },
  { id: 'permissions', label: 'Permissões' },
] as const

export function ChannelSettings({ channelId }: { channelId: string }) {
  const close = useCloseDialog()
  const channel = useEntities((s) => s.channels[channelId])
  const [tab, setTab] = useState<(typeof TABS)[number]['id']>('overview')
  const isGone = !channel
  useEffect(() => {
    if (isGone) close()
  }, [isGone, close])
  if (!channel) return null

  const isCategory = channel.type === 'category'
  return (
    <Modal size="lg" title={`${isCategory ? 'Categoria' : '#'} ${channel.name}`}>
      <SideTabs
        tabs={TABS}
        value={tab}
        onChange={setTab}
        actions={
          <button type="button" className="danger" onClick={() => confirmDeletion(channel)}>
            {isCategory ? 'Excluir categoria' : 'Excluir canal'}
          </button>
        }
      >
        {tab === 'overview' ? (
          <ChannelOverviewTab channel={channel} />
        ) : (
          <ChannelPermissionsTab channel={channel} />
        )}
      </SideTabs>
    </Modal>
  )
}

function confirmDeletion({ id, name }: Channel): void {
  openModal({
    kind: 'confirm',
    title: `Excluir "${name}"`,
    body: 'Esta ação não pode ser desfeita.',
    confirmLabel: 'Excluir',
    danger: true,
    onConfirm: async () => {
      const here = stillHere()
      await api.delete(`/channels/${id}`)
      if (here()) useUi.getState().closeAllModals()
    },
  })
}
