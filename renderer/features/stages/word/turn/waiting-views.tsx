import { plural } from '#core/text/amounts.ts'
import { Chip, Tag } from '#core/ui/play/facts.tsx'
import { GoButton } from '#core/ui/play/pieces.tsx'
import { StageBody } from '#core/ui/play/stage.tsx'
import type { WordView } from '#shared/call-games/word-view.ts'
import { PlayerSeat } from '../../kit/player-pet.tsx'
import { PlayerName, useMyId } from '../../kit/players.tsx'
import { joinWord } from '../client.ts'
import { WordTiles } from '../letter-row.tsx'
import { WordPet } from '../word-pet.tsx'
import { TurnOrder } from './turn-order.tsx'
import './turn.css'

function Thinker({ userId, size }: { userId: string; size: number }) {
  return (
    <PlayerSeat userId={userId}>
      <WordPet userId={userId} mood="think" size={size} />
    </PlayerSeat>
  )
}

export function ChooserWaitView({ view }: { view: WordView }) {
  return (
    <StageBody className="word-turn">
      {view.chooserId && <Thinker userId={view.chooserId} size={140} />}
      <h2>
        <b>
          <PlayerName userId={view.chooserId} />
        </b>{' '}
        está escolhendo a palavra...
      </h2>
      <p className="muted">Enquanto isso, aquece os dedos.</p>
      <TurnOrder view={view} />
    </StageBody>
  )
}

export function RevealView({ view }: { view: WordView }) {
  const { chooserId, word = '', mine, schedule, turn, players } = view
  const isChooser = useMyId() === chooserId
  // The turn of somebody who has left is skipped.
  const next = schedule.slice(turn + 1).find((userId) => players.some(({ id }) => id === userId))
  return (
    <StageBody className="word-turn word-reveal play-rays">
      <h2>
        {isChooser ? (
          'A sua palavra era'
        ) : (
          <>
            A palavra de <PlayerName userId={chooserId} /> era
          </>
        )}
      </h2>
      <WordTiles word={word} turning />
      {mine && (
        <Tag icon={mine.solved ? 'check' : 'x'} tone={mine.solved ? 'var(--toy-green)' : 'var(--toy-grey)'}>
          {mine.solved
            ? `Você acertou em ${plural(mine.rows.length, 'linha', 'linhas')}`
            : 'Você não acertou essa'}
        </Tag>
      )}
      {isChooser && <p>Os pontos ficam escondidos até o pódio.</p>}
      <Chip>
        {next ? (
          <>
            Próxima a escolher: <PlayerName userId={next} />
          </>
        ) : (
          'Agora é o pódio!'
        )}
      </Chip>
    </StageBody>
  )
}

export function LateJoinView({ view }: { view: WordView }) {
  const me = useMyId()
  return (
    <StageBody className="word-turn">
      <Thinker userId={me} size={120} />
      <h2>A partida está rolando</h2>
      {view.players.some(({ id }) => id === me) ? (
        <p className="muted">Você entra para chutar na próxima palavra.</p>
      ) : (
        <>
          <p className="muted">
            Entre para chutar a partir desta palavra (a ordem de quem escolhe já foi sorteada).
          </p>
          <GoButton icon="userPlus" onClick={joinWord}>
            Entrar no jogo
          </GoButton>
        </>
      )}
    </StageBody>
  )
}
