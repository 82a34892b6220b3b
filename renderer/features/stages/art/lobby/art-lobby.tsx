import { arrowKeys, BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon, type IconName } from '#core/ui/controls/icon.tsx'
import { Piece, PlayOption, SegmentedChoice } from '#core/ui/play/pieces.tsx'
import { Panel, StageBody } from '#core/ui/play/stage.tsx'
import type { ArtConfig, ArtView } from '#shared/call-games/art-view.ts'
import { ART_CATEGORIES, ART_MODES, ART_RULES, type ArtMode } from '#shared/call-games/drawing.ts'
import { HostButton } from '../../kit/host-button.tsx'
import { useMyId, usePlayerName } from '../../kit/players.tsx'
import { useRules } from '../../kit/use-rules.ts'
import { ArtPlayers, playerIn } from '../art-players.tsx'
import { joinArt, leaveArt, setArtConfig, startArt, withMode } from '../client.ts'
import './lobby.css'

const MODE_ICONS: Record<ArtMode, IconName> = {
  classico: 'palette',
  relampago: 'bolt',
  sem_dica: 'eyeOff',
  fone: 'phone',
}

export function ArtLobby({ view }: { view: ArtView }) {
  const me = useMyId()
  const { players, hostId } = view
  const host = usePlayerName(hostId)
  const isReady = players.length >= ART_RULES.PLAYERS_MIN
  const isPlaying = playerIn(view, me)
  return (
    <StageBody className="art-lobby">
      <div className="stage-main">
        <RoomRules told={view.config} disabled={me !== hostId} />
      </div>
      <div className="stage-side">
        <Panel className="art-table" title="No jogo" icon="users" note={String(players.length)}>
          <ArtPlayers view={view} />
          {me === hostId && !isReady && <p className="hint">Precisa de pelo menos 2 pessoas.</p>}
          <BusyButton
            className={isPlaying ? 'btn sm secondary' : 'btn sm'}
            onClick={() => (isPlaying ? leaveArt() : joinArt())}
          >
            {isPlaying ? 'Sair do jogo' : 'Entrar no jogo'}
          </BusyButton>
        </Panel>
        <HostButton
          hostId={hostId}
          others={`Esperando ${host} começar.`}
          disabled={!isReady}
          onClick={startArt}
        >
          Começar
        </HostButton>
      </div>
    </StageBody>
  )
}

function RoomRules({ told, disabled }: { told: ArtConfig; disabled: boolean }) {
  const [config, change] = useRules(told, setArtConfig)
  return (
    <Panel className="stage-rules">
      <PlayOption icon="gamepad" label="Modo">
        <div
          className="art-modes"
          role="radiogroup"
          aria-label="Modo"
          onKeyDown={(event) => arrowKeys(event, '[role=radio]')}
        >
          {ART_MODES.map(({ id, name, desc }) => (
            <Piece
              key={id}
              role="radio"
              title={desc}
              data-mode={id}
              aria-checked={id === config.mode}
              tabIndex={id === config.mode ? 0 : -1}
              disabled={disabled}
              onClick={() => change(withMode(id))}
            >
              <Icon name={MODE_ICONS[id]} size={18} />
              <b>{name}</b>
              <small className="roomy">{desc}</small>
            </Piece>
          ))}
        </div>
      </PlayOption>
      <PlayOption icon="folder" label="Categoria">
        <select
          className="input"
          aria-label="Categoria"
          value={config.category}
          disabled={disabled}
          onChange={({ target }) => change({ category: Number(target.value) })}
        >
          {ART_CATEGORIES.map(({ id, name }) => (
            <option key={id} value={id}>
              {name}
            </option>
          ))}
        </select>
      </PlayOption>
      <PlayOption icon="clock" label="Tempo para desenhar">
        <SegmentedChoice<number>
          label="Tempo para desenhar"
          value={config.seconds}
          options={ART_RULES.SECONDS}
          format={(seconds) => `${seconds} s`}
          disabled={disabled}
          onChange={(seconds) => change({ seconds })}
        />
      </PlayOption>
      {config.mode === 'fone' ? (
        <p className="hint">Fica mais engraçado com 3 pessoas ou mais. Cada corrente passa por todo mundo.</p>
      ) : (
        <PlayOption icon="trophy" label="Ganha quem chegar a">
          <SegmentedChoice<number>
            label="Ganha quem chegar a"
            value={config.target}
            options={ART_RULES.TARGETS}
            format={(points) => `${points} pontos`}
            disabled={disabled}
            onChange={(target) => change({ target })}
          />
        </PlayOption>
      )}
    </Panel>
  )
}
