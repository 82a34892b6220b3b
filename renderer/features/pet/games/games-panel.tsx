import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Chip, Tag } from '#core/ui/play/facts.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import {
  PET_TABLE_GAMES,
  TABLE_GAME_LEVELS,
  TABLE_GAME_XP,
  tableGameName,
  type TableGameResult,
} from '#shared/pet/table-games/games.ts'
import { PettableRoom } from '../room/pettable-room.tsx'
import { type CareState, useCareState } from '../state/care-state.ts'
import { react } from '../state/reactions.ts'
import { act } from '../state/requests.ts'
import { say } from '../state/speech.ts'
import { useCalmMode } from '../state/store.ts'
import type { PetTabProps } from '../state/tabs.ts'
import { BuildingNotice, NoticeRow } from '../widgets/notice-row.tsx'
import { Resting } from '../widgets/resting.tsx'
import { SectionHead } from '../widgets/section-head.tsx'
import { Tile, TileGrid } from '../widgets/tile.tsx'
import { MachineGame } from './boards/machine-games.tsx'
import { DifficultyChoice, PET_GAME_TILES } from './lobby.tsx'
import { type Outcome, useTableGame } from './use-table-game.ts'

export function PetGamesPanel({ pet, openTab }: PetTabProps) {
  const table = useTableGame('/pets/@me/games', 'Bora jogar! Boa sorte.')
  const care = useCareState(pet)
  const calm = useCalmMode()
  const { session, outcome } = table
  const disabled = table.isStarting || care.busy !== null

  if (session) {
    const end = (result: TableGameResult) => {
      react(result === 'loss' ? 'excited' : 'happy', 2200)
      say(result, 5000)
      void table.finish(session, result)
    }
    return (
      <>
        <SectionHead title={tableGameName(session.game)} back="Jogos" onBack={table.leave}>
          <Chip>{TABLE_GAME_LEVELS.find(({ id }) => id === session.difficulty)?.name}</Chip>
        </SectionHead>
        <div className="table-play">
          <MachineGame key={session.id} game={session.game} difficulty={session.difficulty} onEnd={end} />
          <div className="table-beside">
            <div className="table-stage">
              <Resting when={calm}>
                <PettableRoom />
              </Resting>
            </div>
            {outcome && (
              <GameResult
                {...outcome}
                name={pet.name}
                disabled={disabled}
                onAgain={() => table.start(session.game)}
              />
            )}
          </div>
        </div>
      </>
    )
  }

  return (
    <>
      <BusyNotice name={pet.name} care={care} />
      <DifficultyChoice petLevel={pet.level} value={table.difficulty} onChange={table.setDifficulty} />
      <TileGrid className="table-tiles">
        {PET_TABLE_GAMES.map(({ id }) => {
          const { name, desc, tag, icon, tone } = PET_GAME_TILES[id]
          return (
            <Tile
              key={id}
              {...{ name, tone, disabled }}
              hint={desc}
              art={<Icon name={icon} size={24} strokeWidth={2.2} />}
              onClick={() => table.start(id)}
            >
              <Tag tone={tone}>{tag}</Tag>
              <b>{TABLE_GAME_XP[id].join('–')} XP</b>
            </Tile>
          )
        })}
        <Tile
          className="is-wide"
          name="Duelo com amigo"
          hint="Visite o cômodo de um amigo e desafie o pet dele em tempo real."
          tone="#fb923c"
          art={<Icon name="swords" size={24} strokeWidth={2.2} />}
          disabled={disabled}
          onClick={() => openTab('visit')}
        >
          <Tag tone="#fb923c">PvP</Tag>
          <Icon name="chevronRight" size={16} />
        </Tile>
      </TileGrid>
      <p className="table-note">
        Vitória rende mais XP, empate um pouco menos e derrota também conta. Ganhar pode render surpresas.
      </p>
    </>
  )
}

function BusyNotice({ name, care }: { name: string; care: CareState }) {
  if (care.away) return <NoticeRow icon="paw">{name} está passeando. Já já ele volta!</NoticeRow>
  if (care.building) return <BuildingNotice name={name} />
  const wake = (
    <BusyButton className="btn sm" onClick={() => act('wake')}>
      Acordar
    </BusyButton>
  )
  return (
    care.asleep && (
      <NoticeRow icon="moon" end={wake}>
        Shh… {name} está dormindo. Acorde ele para jogar.
      </NoticeRow>
    )
  )
}

const HEADINGS = { win: 'Você venceu!', loss: '"Eu venci!"', draw: 'Empate!' }

function GameResult({
  result,
  reward,
  name,
  disabled,
  onAgain,
}: Outcome & { name: string; disabled: boolean; onAgain: () => unknown }) {
  return (
    <div className={`table-result r-${result}`} role="status">
      <div>
        <Shout>{HEADINGS[result]}</Shout>
        {result === 'loss' && <p>diz {name}, todo orgulhoso</p>}
        <b>
          {reward?.xpGained
            ? `+${reward.xpGained} XP`
            : reward?.xpCapped
              ? 'XP de jogos esgotada: volta em até 3 horas'
              : 'Sem XP'}
        </b>
      </div>
      <BusyButton disabled={disabled} onClick={onAgain}>
        Jogar de novo
      </BusyButton>
    </div>
  )
}
