/*
 * Lets the user's pet play a table game against another pet in the room, with the machine making
 * the other's moves. Without a session it shows the difficulty and the games; start asks for a
 * session, which brings up the board. The board reports its result to end, finish turns that into
 * an outcome, and the outcome sets the faces and the result panel. Playing again calls start with
 * the same game, and the new session's id remounts the board.
 */
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Shout } from '#core/ui/play/voices.tsx'
import type { ActivePet } from '#shared/pet/records.ts'
import type { RoomPet } from '#shared/pet/social.ts'
import {
  isVersusGame,
  PET_TABLE_GAMES,
  type TableGameId,
  type TableGameResult,
} from '#shared/pet/table-games/games.ts'
import { react } from '../state/reactions.ts'
import { PetRecordFigure } from '../widgets/figures.tsx'
import { SectionHead } from '../widgets/section-head.tsx'
import { Tile, TileGrid } from '../widgets/tile.tsx'
import { useUserName } from '../widgets/user-name.ts'
import { MachineGame } from './boards/machine-games.tsx'
import { inviteToDuel, usePetDuel } from './duels/store.ts'
import { DifficultyChoice, PET_GAME_TILES } from './lobby.tsx'
import { type Outcome, useTableGame } from './use-table-game.ts'

const BACK = 'Voltar à visita'

/** By the user's result. */
const FACES = {
  win: { mine: 'excited', theirs: 'sad' },
  loss: { mine: 'sad', theirs: 'excited' },
  draw: { mine: 'happy', theirs: 'happy' },
} as const

/**
 * The hostId names the room and other.userId the opponent; the two are separate and needn't be the
 * same user.
 */
interface VisitGameProps {
  pet: ActivePet
  hostId: string
  other: RoomPet
  onClose: () => void
}

/** The user's pet against another in the room, for which the machine plays. */
export function VisitGame({ pet, hostId, other, onClose }: VisitGameProps) {
  // The room goes into the request path, while the opponent travels in the body as targetId, next
  // to the game and the difficulty.
  const table = useTableGame(`/pets/rooms/${hostId}/versus`, 'versus_hi', { targetId: other.userId })
  const { session, outcome } = table

  // A finished game keeps its session, so the board and result stay up while the next one is being
  // requested, and this choosing screen doesn't flash in between.
  if (!session)
    return (
      <>
        <SectionHead title={`Desafiar ${other.name}`} back={BACK} onBack={onClose} />
        <p className="table-note">Quem perde dá XP para o outro.</p>
        <DifficultyChoice petLevel={pet.level} value={table.difficulty} onChange={table.setDifficulty} />
        <TileGrid className="table-tiles">
          {PET_TABLE_GAMES.map(({ id, name, description }) => (
            <Tile
              key={id}
              name={name}
              hint={description}
              tone={PET_GAME_TILES[id].tone}
              art={<Icon name={PET_GAME_TILES[id].icon} size={28} strokeWidth={2.4} />}
              disabled={table.isStarting}
              onClick={() => table.start(id)}
            />
          ))}
        </TileGrid>
      </>
    )

  // The reaction follows finish, so the pet responds once the request has settled rather than
  // while the result is still being sent. The session captured here is the one that was played,
  // which keeps the result with its own game.
  const end = (result: TableGameResult) =>
    void table.finish(session, result).then(() => react(FACES[result].mine, 2200))
  // Undefined until there is an outcome, which is why both figures fall back to 'idle' during
  // play.
  const faces = outcome && FACES[outcome.result]
  return (
    <>
      <SectionHead key="playing" title={`${pet.name} contra ${other.name}`} back={BACK} onBack={onClose} />
      <div className="table-play is-visit">
        <MachineGame key={session.id} game={session.game} difficulty={session.difficulty} onEnd={end} />
        <div className="table-beside">
          <div className="table-faces">
            <PetRecordFigure pet={pet} size={64} mood={faces?.mine ?? 'idle'} />
            ×
            <PetRecordFigure pet={other} size={64} mood={faces?.theirs ?? 'idle'} flip />
          </div>
          {outcome && (
            <div className={`table-result r-${outcome.result}`} role="status">
              <div>
                <Shout>
                  {outcome.result === 'draw'
                    ? 'Empate!'
                    : `${(outcome.result === 'win' ? pet : other).name} venceu!`}
                </Shout>
                <b>{gainText(outcome, other.name)}</b>
                <p>Os dois ficaram um pouco cansados.</p>
              </div>
              <span>
                <BusyButton
                  className="btn sm"
                  disabled={table.isStarting}
                  onClick={() => table.start(session.game)}
                >
                  Jogar novamente
                </BusyButton>
                <DuelButton userId={other.userId} game={session.game} />
              </span>
            </div>
          )}
        </div>
      </div>
    </>
  )
}

/**
 * Says who gained XP. A null reward means the server couldn't be told, so nothing is claimed. A
 * win or draw reads the user's own xpGained, a loss the opponentXp: a loss with opponentXp 12
 * gives "levou +12 XP", and with 0 the text about today's limit.
 */
function gainText({ result, reward }: Outcome, otherName: string): string {
  if (!reward) return 'Sem XP'
  if (result !== 'loss') return reward.xpGained ? `+${reward.xpGained} XP` : 'Sem XP'
  return `${otherName} ${reward.opponentXp ? `levou +${reward.opponentXp} XP` : 'já ganhou o que dava hoje'}`
}

/**
 * Invites the other pet's owner to play the same game in person. The waiting invitation is read
 * from the duel store, not held here, so the button stays disabled even if it is remounted
 * meanwhile.
 */
function DuelButton({ userId, game }: { userId: string; game: TableGameId }) {
  const owner = useUserName(userId)
  const isWaiting = usePetDuel(({ waiting }) => waiting !== null)
  // Used for disabled, for the title and again in onClick, so inviteToDuel never runs for a game
  // that isVersusGame refuses.
  const isForTwo = isVersusGame(game)
  return (
    <BusyButton
      className="btn secondary sm"
      disabled={!isForTwo || isWaiting}
      title={isForTwo ? `Chamar ${owner} para jogar contra você (sem XP)` : 'Esse jogo é só contra a máquina'}
      onClick={() => isForTwo && inviteToDuel(userId, game, owner)}
    >
      <span className="cut">{isWaiting ? 'Esperando resposta…' : `Desafiar ${owner}`}</span>
    </BusyButton>
  )
}
