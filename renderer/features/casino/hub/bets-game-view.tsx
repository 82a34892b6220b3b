import { createElement, type ReactNode, useEffect, useState } from 'react'
import { IconButton } from '#core/ui/controls/icon-button.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { isByPointer } from '#core/ui/layers/keyboard.ts'
import { ErrorBoundary } from '#core/ui/loading/error-boundary.tsx'
import { Loaded, Waiting } from '#core/ui/loading/loaded.tsx'
import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { classes } from '#core/ui/play/style.ts'
import { useEvery } from '#core/ui/play/time.ts'
import { CASINO_GAME_NAMES, type CasinoGame } from '#shared/casino/games.ts'
import { closeRound, closeTable, leaveIdleRounds, loadBets } from '../actions.ts'
import { useBets } from '../store.ts'
import { BetFeed } from '../widgets/bet-feed.tsx'
import { CasinoHub } from './casino-hub.tsx'
import { BetsHistoryScreen, GAME_SCREENS } from './screens.ts'
import './bets-game-view.css'

const REFRESH_MS = 20_000

/** Loads or fails in its own place: the way back stays. */
const Screen = ({ about, children }: { about: string; children: ReactNode }) => (
  <ErrorBoundary label="cassino" about={about}>
    <UntilLoaded fallback={<Waiting />}>{children}</UntilLoaded>
  </ErrorBoundary>
)

/** The card that was pressed is gone, and the keyboard with it; a click has left that where it was. */
function takeFocus(title: HTMLElement | null): void {
  if (!isByPointer()) title?.focus()
}

/** The page "Apostar": the lobby, a game, or the history over either. */
export function BetsGameView() {
  const showsHistory = useBets(({ hv }) => hv)
  const error = useBets(({ loadError }) => loadError)
  const [game, setGame] = useState<CasinoGame | null>(null)
  const [lastGame, setLastGame] = useState<CasinoGame | null>(null)
  const [isFeedOpen, setFeedOpen] = useState(false)
  useEffect(() => {
    void loadBets()
    return leaveIdleRounds
  }, [])
  useEvery(REFRESH_MS, () => void loadBets())

  function goBack(): void {
    // From a table back to the list of tables.
    if ((game === 'roulette' || game === 'horses') && useBets.getState()[game]) return closeRound(game)
    if (game === 'blackjack') closeTable()
    setFeedOpen(false)
    setLastGame(game)
    setGame(null)
  }

  const isHub = !showsHistory && !game
  // A flight that has begun before a slow answer failed goes on, and somebody waits to cash out.
  if (error && isHub)
    return <Loaded from={{ value: undefined, loading: false, error, reload: loadBets }}>{() => null}</Loaded>
  return (
    <div className={classes('bets-container', isHub ? 'is-hub' : 'is-game')}>
      {showsHistory ? (
        <Screen about="history">
          <BetsHistoryScreen onBack={() => useBets.setState({ hv: false })} />
        </Screen>
      ) : game ? (
        <>
          <header className="bets-head">
            <button
              type="button"
              className="btn sm secondary"
              title="Voltar ao menu de apostas"
              onClick={goBack}
            >
              <Icon name="chevronLeft" size={16} /> Voltar
            </button>
            <h3 ref={takeFocus} className="grow cut" tabIndex={-1}>
              {CASINO_GAME_NAMES[game]}
            </h3>
            <button
              type="button"
              className={classes('btn sm secondary', isFeedOpen && 'active')}
              title="Alternar mural de apostas"
              aria-pressed={isFeedOpen}
              onClick={() => setFeedOpen(!isFeedOpen)}
            >
              <Icon name="message" size={16} /> Mural
            </button>
          </header>
          <div className="bets-stage">
            <div className="bets-screen">
              <Screen about={game}>{createElement(GAME_SCREENS[game])}</Screen>
            </div>
            {isFeedOpen && (
              <aside className="bets-drawer play-panel">
                <header>
                  <h3 className="grow">Mural Recente</h3>
                  <IconButton icon="x" size={18} label="Fechar mural" onClick={() => setFeedOpen(false)} />
                </header>
                <BetFeed game={game} />
              </aside>
            )}
          </div>
        </>
      ) : (
        <CasinoHub lastGame={lastGame} onSelectGame={setGame} />
      )}
    </div>
  )
}
