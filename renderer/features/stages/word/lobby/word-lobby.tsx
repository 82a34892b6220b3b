import { BusyButton, Toggle } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { OrNothing } from '#core/ui/loading/or-nothing.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { PlayOption, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Panel, PanelTitle, StageBody } from '#core/ui/play/stage.tsx'
import { ActivityBanner } from '#features/activities/index.ts'
import type { WordView } from '#shared/call-games/word-view.ts'
import { WORD_POWERS, WORD_RULES } from '#shared/call-games/word.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { PlayerSeats } from '../../kit/player-pet.tsx'
import { useMyId, usePlayerName } from '../../kit/players.tsx'
import { formatTurnTime } from '../../kit/turn-time.ts'
import { useRules } from '../../kit/use-rules.ts'
import { configWord, joinWord, leaveWord, startWord } from '../client.ts'
import { POWER_ICONS } from '../power-icons.ts'
import { AVATAR_SHARE } from '../word-pet.tsx'
import { RankingCard } from './ranking-card.tsx'
import './lobby.css'

const { PLAYERS_MIN, ROUNDS, SECONDS } = WORD_RULES

export function WordLobby({ view }: { view: WordView }) {
  const isReady = view.players.length >= PLAYERS_MIN
  return (
    <StageBody className="word-lobby">
      <div className="stage-main">
        <RankingCard />
        <HowTo />
        <Players view={view} />
      </div>
      <div className="stage-side">
        <RoomRules view={view} />
        <HostButton hostId={view.hostId} disabled={!isReady} onClick={startWord}>
          {isReady ? 'Começar e sortear a ordem' : `Precisa de ${PLAYERS_MIN} pessoas`}
        </HostButton>
      </div>
    </StageBody>
  )
}

function HowTo() {
  return (
    <div className="word-how-to">
      <div className="word-banner roomy">
        <OrNothing>
          <ActivityBanner kind="word" />
        </OrNothing>
      </div>
      <ol>
        <li>
          <Icon name="crown" size={16} />
          <p>
            <b>Um escolhe a palavra</b> de 3 a 5 letras. A ordem é sorteada.
          </p>
        </li>
        <li>
          <Icon name="grid3" size={16} />
          <p>
            <b>O resto tenta adivinhar</b> em 6 linhas: <i data-mark="g" /> lugar certo, <i data-mark="y" />{' '}
            em outro lugar, <i data-mark="x" /> não tem.
          </p>
        </li>
        <li>
          <Icon name="trophy" size={16} />
          <p>
            <b>Quem acerta primeiro ganha mais.</b> Ninguém vê os pontos até o pódio.
          </p>
        </li>
      </ol>
    </div>
  )
}

function Players({ view: { players, hostId } }: { view: WordView }) {
  const me = useMyId()
  const userIds = players.map(({ id }) => id)
  const isPlaying = userIds.includes(me)
  return (
    <Panel className="word-players">
      <header>
        <PanelTitle icon="users">Jogadores {players.length}</PanelTitle>
        {isPlaying && me !== hostId && (
          <BusyButton className="btn sm secondary" onClick={leaveWord}>
            Só assistir
          </BusyButton>
        )}
        {!isPlaying && (
          <BusyButton className="btn sm" onClick={joinWord}>
            <Icon name="userPlus" size={16} />
            Entrar no jogo
          </BusyButton>
        )}
      </header>
      <PlayerSeats
        {...{ userIds, hostId }}
        size={64}
        avatarShare={AVATAR_SHARE}
        atLeast={PLAYERS_MIN}
        emptyLabel="Falta gente"
      />
    </Panel>
  )
}

function RoomRules({ view: { config: told, hostId } }: { view: WordView }) {
  const [config, change] = useRules(told, configWord)
  const host = usePlayerName(hostId)
  const disabled = useMyId() !== hostId
  return (
    <Panel
      className="stage-rules"
      title="Regras da sala"
      icon="settings"
      note={disabled && `Só ${host} muda`}
    >
      <PlayOption icon="repeat" label="Voltas" hint="cada um escolhe uma palavra por volta">
        <SegmentedChoice<number>
          label="Voltas"
          value={config.rounds}
          options={ROUNDS}
          disabled={disabled}
          onChange={(rounds) => change({ rounds })}
        />
      </PlayOption>
      <PlayOption icon="clock" label="Tempo por vez">
        <SegmentedChoice<number>
          label="Tempo por vez"
          value={config.seconds}
          options={SECONDS}
          format={formatTurnTime}
          disabled={disabled}
          onChange={(seconds) => change({ seconds })}
        />
      </PlayOption>
      <div className="word-specials" data-on={config.specials || undefined}>
        <Toggle
          label="Ativar Especiais"
          description="Linha com letra no lugar certo tem 20% de chance de dar um poder para jogar na tela dos outros."
          checked={config.specials}
          disabled={disabled}
          onChange={(specials) => change({ specials })}
        />
        <p>
          {WORD_POWERS.map(({ id, name, desc }) => (
            <Tag key={id} icon={POWER_ICONS[id]} title={desc}>
              {name}
            </Tag>
          ))}
        </p>
      </div>
    </Panel>
  )
}
