import { StageBody } from '#core/ui/play/stage.tsx'
import { useIsBefore } from '#core/ui/play/time.ts'
import type { WordGrid, WordView } from '#shared/call-games/word-view.ts'
import { WORD_RULES } from '#shared/call-games/word.ts'
import { PlayerSeat } from '../../kit/player-pet.tsx'
import { useMyId } from '../../kit/players.tsx'
import { typeWord, useWord } from '../client.ts'
import { GuessGrid } from '../guess-grid.tsx'
import { spokenRow } from '../letter-row.tsx'
import { TYPING_MS, useGuesserMood, WordPet } from '../word-pet.tsx'
import { useWordKeys, WordKeyboard } from './keyboard.tsx'
import { PowerEffects, PowerGainPopup, PowersBar } from './powers.tsx'
import { useGuessing } from './use-guessing.ts'
import './play-view.css'

const MESSAGE_MS = 2600

export function WordPlayView({ view, mine }: { view: WordView; mine: WordGrid }) {
  const me = useMyId()
  const typed = useWord((word) => word.e)
  const effects = useWord((word) => word.fx)
  const { busy, revealRow, answered, shakes, lastKeyAt, gained, press, throwPower } = useGuessing()
  useWordKeys(press)
  const isTyping = useIsBefore(lastKeyAt + TYPING_MS)
  const mood = useGuesserMood({ ...mine, isTyping, isTurning: revealRow !== null })

  const length = view.len ?? WORD_RULES.LETTERS_MAX
  const { specials } = view.config
  const blocked = mine.done || effects.some(({ k }) => k === 'freeze')
  // The answer and the view with the new row come in either order. The letters must stand once, all the time.
  const isRowInView = revealRow !== null && mine.rows.length > revealRow
  const rows = answered && !isRowInView ? [...mine.rows, answered] : mine.rows
  const last = rows.at(-1)
  const current = {
    letters: busy && isRowInView ? '' : typed.cells,
    cursor: busy ? undefined : typed.cur,
    shakes,
    onCell: blocked || busy ? undefined : (at: number) => typeWord(typed.cells, at),
  }
  const [headline, detail] = standing(mine, length)

  return (
    <>
      <StageBody className="word-play" data-fx={effects.map(({ k }) => k).join(' ')}>
        <div className="word-side">
          <PlayerSeat userId={me}>
            <WordPet userId={me} mood={gained ? 'win' : mood} size={128} />
          </PlayerSeat>
          <h3>{headline}</h3>
          <p className="muted small">{detail}</p>
          {gained && <PowerGainPopup key={gained.at} power={gained.k} />}
        </div>
        <p className="visually-hidden" role="status">
          {last && spokenRow(Array.from(last.w.toUpperCase()), last.m)}
        </p>
        <GuessGrid length={length} rows={rows} turning={revealRow} typed={mine.done ? null : current} />
        {specials && <PowersBar powers={view.powers} onUse={throwPower} />}
        <WordKeyboard rows={mine.rows} blocked={blocked} press={press} />
        <p className="word-keys-hint muted small roomy">
          Setas andam pelas casas, clique numa casa para trocar a letra, Enter envia
          {specials && ', Espaço usa o poder'}.
        </p>
      </StageBody>
      <PowerEffects effects={effects} />
      <WordMessage />
    </>
  )
}

function standing({ solved, done, rows }: WordGrid, length: number): [headline: string, detail: string] {
  if (solved) return ['Mandou bem!', 'Agora é esperar a turma.']
  if (done) return ['Não foi dessa vez', 'A palavra aparece no fim da vez.']
  const { ROWS } = WORD_RULES
  return [`Linha ${Math.min(rows.length + 1, ROWS)} de ${ROWS}`, `${length} letras · acento não conta`]
}

function WordMessage() {
  const message = useWord((word) => word.msg)
  const isFresh = useIsBefore(message && message.at + MESSAGE_MS, 200)
  return (
    <div className="word-message" role="status">
      {message && isFresh && (
        <p key={message.at} className="play-pop" data-tone={message.tone}>
          {message.text}
        </p>
      )}
    </div>
  )
}
