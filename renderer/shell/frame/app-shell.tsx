import { useCallback, useEffect, useState } from 'react'
import { useSession } from '#core/session/store.ts'
import { ContextMenu } from '#core/ui/layers/context-menu.tsx'
import { CountBadge } from '#core/ui/controls/count-badge.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { ModalHost } from '#core/ui/dialogs/modal-host.tsx'
import { Place, preloadPlace, useIsFilled } from '#core/ui/places.tsx'
import { type AppView, useUi } from '#core/ui/store.ts'
import { callEngine } from '#features/call/index.ts'
import { useNewsDot } from '../news/news-dot.ts'
import { ChannelSidebar } from './channel-sidebar.tsx'
import { ConnectionBanner } from './connection-banner.tsx'
import { HomeSidebar } from './home-sidebar.tsx'
import { useHotkeys } from './hotkeys.ts'
import { MainArea } from './main-area.tsx'
import { QuickSwitcher } from './quick-switcher.tsx'
import { ServerRail } from './server-rail.tsx'
import { ServerView } from './server-view.tsx'
import { UserArea } from './user-area.tsx'
import './app-shell.css'

const FOCUS_MS = 4_000

/** The signed-in window: rail, lists, content, and what floats over them. */
export function AppShell() {
  const view = useUi((ui) => ui.view)
  const mobilePane = useUi((ui) => ui.mobilePane)
  const mobileMembers = useUi((ui) => ui.mobileMembers)
  const [switching, setSwitching] = useState(false)
  useHotkeys(useCallback(() => setSwitching(true), []))
  useFadingFocus()
  useEffect(() => {
    requestIdleCallback(() => {
      // The first channel that is opened shall not wait for its code.
      void preloadPlace('channel')
      void callEngine.startClips()
      void useNewsDot.getState().refresh()
    })
  }, [])
  return (
    <div className={`app m-${mobilePane}${mobileMembers ? ' m-members' : ''}`}>
      <ConnectionBanner />
      <Place name="bars" alone="aviso da call" />
      <div className="shell">
        <ServerRail />
        <div className="sidebar">
          <ErrorBoundary label="barra lateral" about={view.kind === 'server' ? view.serverId : 'home'}>
            {view.kind === 'server' ? <ChannelSidebar {...view} /> : <HomeSidebar />}
          </ErrorBoundary>
          <UserArea />
        </div>
        <IconButton
          icon="chevronLeft"
          className="back-button"
          label="Voltar para a lista"
          title="Voltar"
          onClick={() => useUi.getState().setMobilePane('nav')}
        />
        <Content view={view} />
        {mobileMembers && (
          <div className="members-shade" onClick={() => useUi.setState({ mobileMembers: false })} />
        )}
        <NotificationsButton />
      </div>
      <Place name="callWindow" alone="janela da call" />
      <Place name="petOverlay" alone="mascote" />
      <Place name="activityFrame" alone="atividade" />
      <ModalHost />
      {switching && <QuickSwitcher onClose={() => setSwitching(false)} />}
      <ContextMenu />
    </div>
  )
}

/** A message that somebody jumped to is marked for a moment. */
function useFadingFocus(): void {
  const messageId = useUi((ui) => ui.focusMessageId)
  useEffect(() => {
    if (!messageId) return
    const timer = setTimeout(() => useUi.setState({ focusMessageId: null }), FOCUS_MS)
    return () => clearTimeout(timer)
  }, [messageId])
}

function Content({ view }: { view: AppView }) {
  const focusMessageId = useUi((ui) => ui.focusMessageId)
  const hasPet = useIsFilled('petHome')
  if (view.kind === 'server') return <ServerView {...view} />
  if (view.kind === 'dm') {
    return (
      <MainArea about={view.channelId}>
        <Place name="channel" channelId={view.channelId} focusMessageId={focusMessageId} />
      </MainArea>
    )
  }
  return (
    <>
      <MainArea about={view.tab}>
        {view.tab === 'memories' ? (
          <Place name="memories" />
        ) : view.tab === 'recap' ? (
          <Place name="recap" />
        ) : (
          <Place name="friends" tab={view.tab} />
        )}
      </MainArea>
      {hasPet && (
        <aside className="aside" data-wide="true">
          <ErrorBoundary label="mascote">
            <Place name="petHome" />
          </ErrorBoundary>
        </aside>
      )}
    </>
  )
}

function NotificationsButton() {
  const unread = useSession((s) => s.unreadNotifications)
  const isFilled = useIsFilled('notifications')
  const [button, setButton] = useState<HTMLButtonElement | null>(null)
  const open = useUi((ui) => ui.notificationsOpen)
  const setOpen = useUi((ui) => ui.setNotificationsOpen)
  const close = () => setOpen(false)
  // The next account doesn't find it open.
  useEffect(() => () => setOpen(false), [setOpen])
  if (!isFilled) return null
  return (
    <>
      <button
        ref={setButton}
        type="button"
        className={open ? 'icon-btn notifications-button on' : 'icon-btn notifications-button'}
        title="Notificações"
        aria-label={unread > 0 ? `Notificações: ${unread}` : 'Notificações'}
        aria-expanded={open}
        onClick={() => setOpen(!open)}
      >
        <Icon name="inbox" />
        <CountBadge count={unread} />
      </button>
      {open && button && (
        <FailsAlone label="notificações" onClose={close}>
          <Place name="notifications" anchor={button} onClose={close} />
        </FailsAlone>
      )}
    </>
  )
}
