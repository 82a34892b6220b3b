import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { OrNothing } from '#core/ui/loading/or-nothing.tsx'
import { PlayOption, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Panel, PanelTitle, StageBody } from '#core/ui/play/stage.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { ActivityBanner } from '#features/activities/index.ts'
import type { CityView } from '#shared/call-games/city-view.ts'
import { CITY_ROLES, CITY_RULES, type CityRole, dealCityRoles } from '#shared/call-games/city.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { PlayerSeats } from '../../kit/player-pet.tsx'
import { useMyId } from '../../kit/players.tsx'
import { formatTurnTime } from '../../kit/turn-time.ts'
import { useRules } from '../../kit/use-rules.ts'
import { configCity, joinCity, leaveCity, startCity } from '../client.ts'
import { ROLE_ICON, ROLE_TONE } from '../roles.tsx'
import './city-lobby.css'

const { PLAYERS_MIN, TALK_SECONDS, VOTE_SECONDS } = CITY_RULES
const ROLE_ORDER: CityRole[] = ['assassino', 'medico', 'detetive', 'cidadao']

export function CityLobby({ view }: { view: CityView }) {
  const { players, hostId } = view
  const [config, change] = useRules(view.config, configCity)
  const isReady = players.length >= PLAYERS_MIN
  const disabled = useMyId() !== hostId
  return (
    <StageBody className="city-lobby">
      <div className="stage-main">
        <Residents view={view} />
        <p className="play-panel city-note">
          <Icon name="micOff" size={18} />À noite e na votação a call inteira fica muda. Quem morre fica mudo
          até o fim. A cidade vence quando não sobra assassino; os assassinos, quando são tantos quanto o
          resto.
        </p>
      </div>
      <div className="stage-side">
        <Panel className="stage-rules" title="Papéis desta partida" icon="cards">
          <Roles players={Math.max(PLAYERS_MIN, players.length)} />
          <PlayOption icon="message" label="Tempo de conversa">
            <SegmentedChoice<number>
              label="Tempo de conversa"
              value={config.talk}
              options={TALK_SECONDS}
              format={formatTurnTime}
              disabled={disabled}
              onChange={(talk) => change({ talk })}
            />
          </PlayOption>
          <PlayOption icon="gavel" label="Tempo de votação">
            <SegmentedChoice<number>
              label="Tempo de votação"
              value={config.vote}
              options={VOTE_SECONDS}
              format={(seconds) => `${seconds} s`}
              disabled={disabled}
              onChange={(vote) => change({ vote })}
            />
          </PlayOption>
        </Panel>
        <HostButton hostId={hostId} icon="moon" disabled={!isReady} onClick={startCity}>
          {isReady ? 'Começar: a noite vai cair' : `Precisa de ${PLAYERS_MIN} moradores`}
        </HostButton>
      </div>
    </StageBody>
  )
}

function Residents({ view: { players, hostId } }: { view: CityView }) {
  const me = useMyId()
  const userIds = players.map(({ id }) => id)
  const isSeated = userIds.includes(me)
  return (
    <Panel className="city-residents">
      <div className="city-banner roomy">
        <OrNothing>
          <ActivityBanner kind="city" />
        </OrNothing>
      </div>
      <header>
        <PanelTitle icon="users">Moradores {players.length}</PanelTitle>
        {isSeated && me !== hostId && (
          <BusyButton className="btn sm secondary" onClick={leaveCity}>
            Só assistir
          </BusyButton>
        )}
        {!isSeated && (
          <BusyButton className="btn sm" onClick={joinCity}>
            <Icon name="userPlus" size={16} />
            Entrar
          </BusyButton>
        )}
      </header>
      <PlayerSeats {...{ userIds, hostId }} size={60} atLeast={PLAYERS_MIN} emptyLabel="vaga" />
    </Panel>
  )
}

function Roles({ players }: { players: number }) {
  const dealt = dealCityRoles(players)
  return (
    <ul className="city-roles">
      {ROLE_ORDER.map((role) => {
        const count = dealt.filter((other) => other === role).length
        const note = count ? CITY_ROLES[role].desc : 'Entra com 6 ou mais.'
        return (
          <li
            key={role}
            title={note}
            data-absent={!count || undefined}
            style={cssVars({ tone: ROLE_TONE[role] })}
          >
            <Icon name={ROLE_ICON[role]} size={16} />
            <div>
              <b>
                {count}× {CITY_ROLES[role].name}
              </b>
              <small className="roomy">{note}</small>
            </div>
          </li>
        )
      })}
    </ul>
  )
}
