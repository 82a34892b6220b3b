import { useEffect, useRef } from 'react'
import { MailArt } from '#art/mail/mail-art.tsx'
import { BusyButton, Tabs } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { EmptyState } from '#core/ui/loading/empty-state.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { Tag } from '#core/ui/play/facts.tsx'
import { GameDialog } from '#core/ui/play/game-dialog.tsx'
import type { MailLetter } from '#shared/pet/mail.ts'
import { useCalmMode, usePet } from '../state/store.ts'
import { CoinChip } from '../widgets/money.tsx'
import { Resting } from '../widgets/resting.tsx'
import { LetterReader } from './letter-reader.tsx'
import { letterBadge, letterContent, lettersOfTab, mailShortDate } from './letters.ts'
import { closeMail, useMailOpen } from './store.ts'
import { useMailbox } from './use-mailbox.ts'
import './mail.css'

export function MailModal() {
  const id = useMailOpen((mail) => mail.id)
  const calm = useCalmMode()
  return (
    <GameDialog
      mood="pet"
      calm={calm}
      title="Correios"
      size="lg"
      className="mail-modal"
      headEnd={<CoinChip />}
      onClose={closeMail}
    >
      <Resting when={calm}>
        <PostOffice key={id} initialId={id} />
      </Resting>
    </GameDialog>
  )
}

function PostOffice({ initialId }: { initialId?: string }) {
  const pet = usePet((state) => state.pet)
  const { load, shown, choose, busy, markRead, answer, openGift } = useMailbox(initialId)
  const mailbox = load.value
  if (!mailbox && load.error) return <Loaded from={load}>{() => null}</Loaded>
  if (!mailbox || !shown || !pet)
    return (
      <p className="mail-wait muted" role="status">
        Abrindo a caixa...
      </p>
    )

  const { tab, letters, letter } = shown
  const { missions, unread } = mailbox
  const tabs = [
    { id: 'new', label: 'Novas', badge: lettersOfTab(mailbox, 'new').length },
    { id: 'old', label: 'Antigas' },
  ] as const
  return (
    <div className="mail-office">
      <nav className="mail-pile" aria-label="Cartas">
        <Tabs label="Cartas" tabs={tabs} value={tab} onChange={(next) => choose({ tab: next })} />
        <p className="mail-missions" title="Missões aceitas ao mesmo tempo. Ofertas não ocupam vaga.">
          <Icon name="swords" size={16} />
          <span className="grow">Missões em andamento</span>
          <b>
            {missions.active}/{missions.max}
          </b>
        </p>
        {tab === 'new' && unread > 1 && (
          <BusyButton className="btn secondary sm" onClick={() => markRead()}>
            Marcar todas como lidas
          </BusyButton>
        )}
        <div className="mail-envelopes">
          {letters.map((one, index) => (
            <MailEnvelope
              key={one.id}
              letter={one}
              index={index}
              open={one === letter}
              petName={pet.name}
              onClick={() => choose({ tab, id: one.id })}
            />
          ))}
          {letters.length === 0 && (
            <p className="mail-wait muted">
              {tab === 'new' ? 'Nenhuma carta nova.' : 'Nenhuma carta antiga ainda.'}
            </p>
          )}
        </div>
      </nav>
      <div className="mail-reader">
        {letter && (
          <LetterReader
            key={letter.id}
            {...{ letter, pet, busy }}
            onRead={() => void markRead(letter)}
            onAnswer={(word) => void answer(letter, word)}
            onGift={() => void openGift(letter)}
          />
        )}
        {!letter && tab === 'new' && (
          <EmptyState mascot="dormindo" title="Você está em dia com a correspondência." />
        )}
      </div>
    </div>
  )
}

const TILTS = [-1.6, 1.2, -0.7, 1.8, -1.1]

interface MailEnvelopeProps {
  letter: MailLetter
  open: boolean
  index: number
  petName?: string
  onClick: () => void
}

function MailEnvelope({ letter, open, index, petName, onClick }: MailEnvelopeProps) {
  const { subject, sender } = letterContent(letter, petName)
  const badge = letterBadge(letter)
  const thing = letter.art.find((id) => id !== 'foto')
  const envelope = useRef<HTMLButtonElement>(null)
  // A notice may open a letter far down the pile, and an answered one moves to the other pile.
  useEffect(() => {
    if (open) envelope.current!.scrollIntoView({ block: 'nearest' })
  }, [open])
  return (
    <button
      ref={envelope}
      type="button"
      className="mail-envelope"
      aria-pressed={open}
      data-fresh={!letter.readAt || undefined}
      style={{ rotate: `${TILTS[index % TILTS.length]}deg` }}
      onClick={onClick}
    >
      <span className="grow">
        <b>{subject}</b>
        <small>
          {sender} · {mailShortDate(letter.createdAt)}
        </small>
      </span>
      <span className="mail-envelope-side">
        {thing && <MailArt id={thing} size={26} late />}
        {badge && <Tag className={badge.cls}>{badge.text}</Tag>}
      </span>
    </button>
  )
}
