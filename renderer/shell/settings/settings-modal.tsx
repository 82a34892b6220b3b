import { useState } from 'react'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Waiting } from '#core/ui/loading/loaded.tsx'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { Modal } from '#core/ui/dialogs/modal.tsx'
import { settingsPages } from '#core/ui/navigation/settings-pages.ts'
import { SideTabs } from '#core/ui/controls/side-tabs.tsx'
import { useNewsDot } from '../news/news-dot.ts'
import { leaveSession } from './leave-session.ts'
import './settings.css'

/** Everything that the user can set; each page stands in a file of its own. */
export function SettingsModal({ tab = 'account' }: { tab?: string }) {
  const [chosen, setChosen] = useState(tab)
  const hasNews = useNewsDot((news) => news.on)
  const pages = settingsPages()
  const page = pages.find(({ id }) => id === chosen)
  const choose = (id: string) => {
    setChosen(id)
    if (id === 'news') useNewsDot.getState().clear()
  }
  return (
    <Modal size="full" title="Configurações" className="settings">
      <SideTabs
        tabs={pages
          .filter(({ isListed }) => isListed?.() ?? true)
          .map(({ id, label, group }) => ({ id, label, group, dot: id === 'news' && hasNews }))}
        value={chosen}
        onChange={choose}
        heading={page?.heading ?? page?.label}
        actions={
          <BusyButton className="danger" onClick={leaveSession}>
            Sair
          </BusyButton>
        }
      >
        <ErrorBoundary label="configurações" about={chosen}>
          <UntilLoaded fallback={<Waiting />}>{page && <page.Page />}</UntilLoaded>
        </ErrorBoundary>
      </SideTabs>
    </Modal>
  )
}
