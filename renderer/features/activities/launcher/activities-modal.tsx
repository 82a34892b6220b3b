import { useState } from 'react'
import { GAMES_SITE_GAMES } from '#shared/games-site.ts'
import { PARTY_GAME_INFO } from '#shared/party/games.ts'
import { useCall } from '#core/call/store.ts'
import { useCallDialog } from '#core/call/use-call-dialog.ts'
import { matcher } from '#core/text/search.ts'
import { SearchBox } from '#core/ui/controls/controls.tsx'
import { Modal, useCloseDialog } from '#core/ui/dialogs/modal.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { Piece } from '#core/ui/play/pieces.tsx'
import { ActivityBanner } from '../banners/activity-banner.tsx'
import { ActivityIcon, faceOf } from './activity-icon.tsx'
import { ACTIVITY_CARDS, type ActivityKind } from './cards.ts'
import { canLaunch, launchActivity } from './launch.ts'
import { useLiveLines } from './live.ts'
import { SitePage } from './site-page.tsx'
import './activities-modal.css'

const KINDS = Object.keys(ACTIVITY_CARDS) as ActivityKind[]

export function ActivitiesModal() {
  const close = useCloseDialog()
  useCallDialog()
  const [showsSite, setShowsSite] = useState(() => useCall.getState().activity !== null)
  const [query, setQuery] = useState('')
  async function launch(entry: string): Promise<void> {
    await launchActivity(entry)
    close()
  }
  return (
    <Modal
      title={showsSite ? 'Vortil' : 'Atividades'}
      size={showsSite ? 'md' : 'lg'}
      className="activities-modal"
    >
      {showsSite ? (
        <SitePage onBack={() => setShowsSite(false)} onLaunch={launch} />
      ) : (
        <MenuPage
          query={query}
          onQuery={setQuery}
          onChoose={(kind) => (kind === 'vortil' ? setShowsSite(true) : launch(kind))}
        />
      )}
    </Modal>
  )
}

/** The games within an activity are sought by their own names. */
const WITHIN: Partial<Record<ActivityKind, string[]>> = {
  party: Object.values(PARTY_GAME_INFO).map(({ name }) => name),
  vortil: GAMES_SITE_GAMES.map(({ name }) => name),
}

interface MenuPageProps {
  query: string
  onQuery: (query: string) => void
  onChoose: (kind: ActivityKind) => unknown
}

function MenuPage({ query, onQuery, onChoose }: MenuPageProps) {
  const lines = useLiveLines()
  const isDirect = useCall((call) => !call.serverId)
  const fits = matcher(query)
  const shown = KINDS.filter(canLaunch).filter((kind) =>
    fits(ACTIVITY_CARDS[kind].name, ACTIVITY_CARDS[kind].description, ...(WITHIN[kind] ?? [])),
  )
  const live = query.trim() ? [] : shown.filter((kind) => lines[kind])
  return (
    <>
      <SearchBox
        placeholder="Buscar"
        aria-label="Buscar atividade"
        autoFocus
        value={query}
        onChange={({ target }) => onQuery(target.value)}
      />
      {live.length > 0 && (
        <section className="live-now">
          <h3>Na call agora</h3>
          {live.map((kind) => {
            const title = `${ACTIVITY_CARDS[kind].name}: ${lines[kind]}`
            return (
              <Piece key={kind} title={title} aria-label={title} onClick={() => onChoose(kind)}>
                <ActivityIcon card={faceOf(kind)} size={48} />
                <i className="live-dot" />
              </Piece>
            )
          })}
        </section>
      )}
      <section>
        <h3>Atividades</h3>
        {!shown.length && (
          <p className="activities-none" role="status">
            Nenhuma atividade com esse nome.
          </p>
        )}
        <div className="activity-cards">
          {shown.map((kind) => (
            <Card
              key={kind}
              kind={kind}
              live={lines[kind]}
              unavailable={kind === 'city' && isDirect ? 'Só em canal de servidor' : undefined}
              onClick={() => onChoose(kind)}
            />
          ))}
        </div>
      </section>
    </>
  )
}

interface CardProps {
  kind: ActivityKind
  live?: string
  /** Why it can't be chosen. */
  unavailable?: string
  onClick: () => unknown
}

function Card({ kind, live, unavailable, onClick }: CardProps) {
  const { name, description } = ACTIVITY_CARDS[kind]
  return (
    <Piece
      className="activity-card"
      data-kind={kind}
      title={unavailable ?? name}
      disabled={Boolean(unavailable)}
      onClick={onClick}
    >
      <span className="activity-card-art" aria-hidden="true">
        <ActivityBanner kind={kind} />
      </span>
      <ActivityIcon card={faceOf(kind)} />
      <span>
        <b className="cut">{name}</b>
        <small>{description}</small>
      </span>
      <span className="activity-card-tags">
        {live && <Tag tone="var(--toy-green)">{live}</Tag>}
        {unavailable && <Tag>{unavailable}</Tag>}
      </span>
    </Piece>
  )
}
