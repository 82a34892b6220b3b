/*
 * Draws what is open in a server: a voice channel gets its own view alone, any other channel gets
 * its view with the member list beside it. The channel record is read from the entity store, so
 * when it goes from there, the empty state is drawn and a layout effect navigates to a first text
 * channel, if one is found. The member list is one element with two homes: an aside in the wide
 * layout, a modal drawer in the narrow one, each opened by its own flag in the UI store.
 */
import { type ReactNode, useLayoutEffect, useRef } from 'react'
import { firstTextChannel } from '#core/entities/first-channel.ts'
import { useEntities } from '#core/entities/store.ts'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { useLayer } from '#core/ui/layers/layers.ts'
import { useMobileLayout } from '#core/ui/navigation/layout.ts'
import { Place } from '#core/ui/places.tsx'
import { useUi } from '#core/ui/store.ts'
import { MainArea } from './main-area.tsx'
import { MemberList } from './member-list.tsx'

interface ServerViewProps {
  serverId: string
  channelId: string | null
}

/** The open channel of a server. Without one, or when it has vanished, the first text channel is opened. */
export function ServerView({ serverId, channelId }: ServerViewProps) {
  const channel = useEntities((s) => (channelId ? s.channels[channelId] : undefined))
  const focusMessageId = useUi((ui) => ui.focusMessageId)
  const membersWanted = useUi((ui) => ui.memberListOpen)
  const drawerOpen = useUi((ui) => ui.mobileMembers)
  const isNarrow = useMobileLayout()
  const isMissing = !channel

  // Layout effects run before the browser paints, so the empty state needn't flash up when there
  // is a channel to go to.
  useLayoutEffect(() => {
    const first = isMissing ? firstTextChannel(serverId) : null
    // With no text channel at all the empty state stays. An id that is open already, though
    // without a record, isn't navigated to again.
    if (first && first !== channelId)
      useUi.getState().navigate({ kind: 'server', serverId, channelId: first })
  }, [serverId, channelId, isMissing])

  if (!channel) {
    return (
      <MainArea about={serverId}>
        <EmptyState art="🧭" title="Nenhum canal selecionado">
          Escolha um canal na barra lateral ou crie um novo.
        </EmptyState>
      </MainArea>
    )
  }
  if (channel.type === 'voice') {
    return (
      <MainArea about={channel.id}>
        <Place name="voiceChannel" channelId={channel.id} serverId={serverId} title={channel.name} />
      </MainArea>
    )
  }
  const members = (
    <ErrorBoundary label="membros" about={serverId}>
      <MemberList serverId={serverId} channelId={channel.id} />
    </ErrorBoundary>
  )
  return (
    <>
      <MainArea about={channel.id}>
        <Place name="channel" channelId={channel.id} focusMessageId={focusMessageId} />
      </MainArea>
      {isNarrow
        ? drawerOpen && <Drawer>{members}</Drawer>
        : membersWanted && <aside className="aside">{members}</aside>}
    </>
  )
}

/** Lies over the channel, which can't be reached meanwhile. */
function Drawer({ children }: { children: ReactNode }) {
  const drawer = useRef<HTMLElement>(null)
  const close = () => useUi.setState({ mobileMembers: false })
  // The shade beside it takes the press outside.
  useLayer(drawer, { close, closesOn: () => false })
  // Runs once per opening, because the drawer is mounted only while it is open. Without a button
  // inside, the drawer takes the focus itself, which its tabIndex of -1 allows.
  useLayoutEffect(() => (drawer.current!.querySelector('button') ?? drawer.current!).focus(), [])
  return (
    <aside ref={drawer} className="aside" role="dialog" aria-modal="true" aria-label="Membros" tabIndex={-1}>
      {children}
    </aside>
  )
}
