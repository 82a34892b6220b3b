import { useState } from 'react'
import { MailArt } from '#art/mail/mail-art.tsx'
import { PolaroidPicture } from '#art/polaroid.tsx'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { useTimed } from '#core/ui/play/time.ts'
import type { MailAnswer, MailLetter } from '#shared/pet/mail.ts'
import type { Pet } from '#shared/pet/records.ts'
import { usePolaroidViewer } from '../polaroid/store.ts'
import { deadlineNow } from '../state/clock.ts'
import { PiecePicture } from '../widgets/pieces.tsx'
import { DealPanel } from './deal-panel.tsx'
import {
  type AnswerChoice,
  dealPiece,
  LETTER_STAMPS,
  letterAnswers,
  letterContent,
  mailLongDate,
  mailShortDate,
  timeLeft,
} from './letters.ts'

interface LetterReaderProps {
  letter: MailLetter
  pet: Pet
  busy: boolean
  onRead: () => void
  onAnswer: (answer: MailAnswer) => void
  onGift: () => void
}

export function LetterReader({ pet, onGift, ...actions }: LetterReaderProps) {
  const { letter, busy } = actions
  const { deal, state, outcome } = letter
  const { sender, role, subject, body, signature, postscript } = letterContent(letter, pet.name)
  const now = useTimed(deadlineNow, 30_000)
  const stamp = state && LETTER_STAMPS[state]
  const standing = state === 'open' && timeLeft(letter.expiresAt, now)
  return (
    <>
      <article className="mail-letter" tabIndex={0} aria-label={subject}>
        {stamp && <strong className={`mail-stamp is-${state}`}>{stamp}</strong>}
        <header>
          <span className="mail-postage">
            <Icon name="paw" size={20} />
          </span>
          <p className="grow">
            <b>{sender}</b>
            {role && <small>{role}</small>}
          </p>
          <small>{mailLongDate(letter.createdAt)}</small>
        </header>
        <MailAttachments letter={letter} />
        <h3>{subject}</h3>
        {body.map((paragraph) => (
          <p key={paragraph}>{paragraph}</p>
        ))}
        {signature && (
          <p>
            {signature}
            <br />
            <i>{sender}</i>
            {role && <small> · {role}</small>}
          </p>
        )}
        {postscript && <p className="mail-postscript">{postscript}</p>}
        {deal && <DealPanel deal={deal} state={state} level={pet.level} now={now} />}
        {letter.gift && <LetterGift gift={letter.gift} busy={busy} onOpen={onGift} />}
        {outcome && (
          <p className="mail-outcome">
            <Icon name={state === 'gone' ? 'info' : 'check'} size={18} />
            {outcome.text}
          </p>
        )}
      </article>
      <footer className="mail-actions">
        {standing && <small className="muted">Proposta válida por mais {standing}</small>}
        <LetterActions key={state} {...actions} />
      </footer>
    </>
  )
}

function LetterActions({ letter, busy, onRead, onAnswer }: Omit<LetterReaderProps, 'pet' | 'onGift'>) {
  const [waiting, setWaiting] = useState<AnswerChoice>()
  const send = ({ answer }: AnswerChoice) => {
    setWaiting(undefined)
    onAnswer(answer)
  }
  if (waiting) {
    return (
      <>
        <b role="alert">{waiting.confirm}</b>
        <button
          key="back"
          type="button"
          className="btn secondary"
          autoFocus
          disabled={busy}
          onClick={() => setWaiting(undefined)}
        >
          Voltar
        </button>
        <BusyButton key="confirm" disabled={busy} onClick={() => send(waiting)}>
          Confirmar
        </BusyButton>
      </>
    )
  }
  const { primary, secondary } = letterAnswers(letter)
  const button = (choice: AnswerChoice, className: string) => (
    <button
      type="button"
      className={className}
      disabled={busy}
      onClick={() => (choice.confirm ? setWaiting(choice) : send(choice))}
    >
      {choice.label}
    </button>
  )
  if (primary || secondary) {
    return (
      <>
        {secondary && button(secondary, 'btn secondary')}
        {primary && button(primary, primary.answer === 'claim' ? 'btn mail-claim' : 'btn')}
      </>
    )
  }
  if (letter.readAt) return <span className="muted small">Lida em {mailShortDate(letter.readAt)}</span>
  return (
    <button type="button" className="btn secondary" onClick={onRead}>
      Marcar como lida
    </button>
  )
}

const TILTS = [-8, 6, -3, 9]

function MailAttachments({ letter: { art, deal } }: { letter: MailLetter }) {
  const photo = art.includes('foto') && dealPiece(deal)
  const things = art.filter((id) => id !== 'foto')
  if (!photo && things.length === 0) return null
  return (
    <div className="mail-attachments" role="group" aria-label="Anexos">
      {photo && (
        <figure className="mail-photo">
          <PiecePicture piece={photo.piece} size={70} />
          <figcaption>{photo.caption}</figcaption>
        </figure>
      )}
      {things.map((id, at) => {
        const isStone = id.startsWith('pedra-')
        return (
          <span
            key={id}
            className={isStone ? 'is-stone' : undefined}
            style={{ rotate: `${TILTS[at % TILTS.length]}deg` }}
          >
            <MailArt id={id} size={isStone ? 76 : 60} />
          </span>
        )
      })}
    </div>
  )
}

interface LetterGiftProps {
  gift: NonNullable<MailLetter['gift']>
  busy: boolean
  onOpen: () => void
}

function LetterGift({ gift, busy, onOpen }: LetterGiftProps) {
  return (
    <section className="mail-gift" aria-label="Presente da carta">
      {gift.opened ? (
        <>
          <button type="button" title="Ver em tela cheia" onClick={usePolaroidViewer.getState().show}>
            <PolaroidPicture size={190} />
          </button>
          <p>
            <b>{gift.name}</b> está no seu inventário. Procure em Personalizar, nos quadros de parede.
          </p>
        </>
      ) : (
        <>
          <span className="mail-gift-box">
            <Icon name="gift" size={28} />
          </span>
          <p>O Sr. Coruja enviou um presente junto com a carta.</p>
          <button type="button" className="btn" disabled={busy} onClick={onOpen}>
            Abrir presente
          </button>
        </>
      )}
    </section>
  )
}
