import { useEffect, useState } from 'react'
import { localMoment } from '#core/net/server-clock.ts'
import { usePerson } from '#core/people/person.ts'
import { plural } from '#core/text/amounts.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Icon } from '#core/ui/controls/icon.tsx'
import { Amount, Tag } from '#core/ui/play/facts.tsx'
import { Meter } from '#core/ui/play/meter.tsx'
import { formatCountdown, useIsBefore, useNow } from '#core/ui/play/time.ts'
import { CALL_BET_VOID_TEXTS, type CallPool, UNDO_VOTE, votesNeeded } from '#shared/call-games/call-bets.ts'
import { letterOf } from './answer-mark.tsx'
import { PoolAnswers, useServerOf, votersOf } from './pool-answers.tsx'
import {
  COUNTING_MS,
  entryOf,
  formatPoolCoins,
  type HeldPool,
  poolCoinsText,
  postPoolAction,
} from './store.ts'
import './pool-card.css'

const CLOCK_MS = 250

interface PoolCardProps {
  pool: HeldPool
  /** The user is connected to the bet's call. */
  isHere: boolean
  userId: string | undefined
}

export function PoolCard({ pool, isHere, userId }: PoolCardProps) {
  const { id, title, stake, status, entries, creatorId } = pool
  const creator = usePerson(creatorId, useServerOf(pool))
  const phase = useShownPhase(status)
  const hasTime = useIsBefore(status === 'open' ? localMoment(pool.closesAt, pool.offset) : null)
  const mine = entryOf(pool, userId)
  const canJoin = hasTime && !mine && isHere
  const canVote = status === 'voting' && mine !== undefined
  const canCancel = status === 'open' && creatorId === userId && entries.every((entry) => entry === mine)
  const post = (path: 'join' | 'vote' | 'cancel', body?: object) =>
    postPoolAction(`/call-pools/${id}/${path}`, body)
  const choose = canJoin
    ? (pick: number) => post('join', { pick })
    : canVote
      ? (choice: number) => post('vote', { choice })
      : undefined

  return (
    <div className="pool-body pool-card">
      <div>
        <h3>{title}</h3>
        <p className="pool-hint">{creator.name} abriu a aposta</p>
      </div>
      <dl className="pool-money">
        <div>
          <dt>Cada um aposta</dt>
          <dd>
            <Amount value={stake} format={formatPoolCoins} />
          </dd>
        </div>
        <div>
          <dt>Pote</dt>
          <dd>
            <Amount value={stake * entries.length} format={formatPoolCoins} />
            <small>{plural(entries.length, 'pessoa', 'pessoas')}</small>
          </dd>
        </div>
      </dl>
      {phase === 'open' && (
        <>
          <EntryClock pool={pool} />
          <p className="pool-hint">{entryHint(canJoin, mine !== undefined, isHere)}</p>
        </>
      )}
      {phase === 'voting' && (
        <>
          <div className="pool-phase">
            <Tag icon="trophy" tone="var(--gold)">
              {status === 'done' ? 'Contando os votos…' : 'O que aconteceu?'}
            </Tag>
            <span className="pool-hint">
              precisa de {votesNeeded(entries.length)} de {entries.length} votos iguais
            </span>
          </div>
          <p className="pool-hint">
            {mine
              ? 'Dê o troféu para a resposta que aconteceu. Dá para trocar o voto até acabar.'
              : 'Só quem apostou vota. Acaba quando 90% concordarem.'}
          </p>
        </>
      )}
      {phase === 'done' && <PoolResult pool={pool} payout={mine && (mine.payout ?? 0)} />}
      <PoolAnswers pool={pool} phase={phase} userId={userId} choose={choose} />
      {phase === 'voting' && <UndoVotes pool={pool} userId={userId} vote={canVote ? choose : undefined} />}
      {canCancel && (
        <BusyButton className="btn sm ghost" onClick={() => post('cancel')}>
          Desfazer a aposta
        </BusyButton>
      )}
    </div>
  )
}

/** A vote that ends before the user's eyes stays a moment, so that they see its last vote fall. */
function useShownPhase(status: CallPool['status']): CallPool['status'] {
  const [shown, setShown] = useState(status)
  const isCounting = shown === 'voting' && status === 'done'
  if (shown !== status && !isCounting) setShown(status)
  useEffect(() => {
    if (!isCounting) return
    const timer = setTimeout(() => setShown('done'), COUNTING_MS)
    return () => clearTimeout(timer)
  }, [isCounting])
  return shown
}

function entryHint(canJoin: boolean, hasJoined: boolean, isHere: boolean): string {
  if (canJoin) return 'Escolha uma resposta para entrar. O valor sai da sua carteira na hora.'
  if (hasJoined)
    return 'Você já entrou. Quando o tempo acabar (ou todos da call entrarem), quem apostou vota no resultado.'
  return isHere ? 'Você não pode entrar agora.' : 'Entre nessa call para apostar.'
}

function EntryClock({ pool: { openedAt, closesAt, offset } }: { pool: HeldPool }) {
  const left = localMoment(closesAt, offset) - useNow(CLOCK_MS)
  return (
    <>
      <div className="pool-phase">
        <Tag icon="clock" tone="var(--toy-green)">
          Entradas abertas
        </Tag>
        <b role="timer">{formatCountdown(left)}</b>
      </div>
      <Meter
        thin
        label="Tempo para entrar"
        value={Math.max(0, left)}
        max={Math.max(1, closesAt - openedAt)}
      />
    </>
  )
}

/** `payout` is absent for somebody who only watched. */
function PoolResult({ pool, payout }: { pool: CallPool; payout: number | undefined }) {
  const isDecided = pool.outcome === 'win'
  return (
    <p
      className="pool-result"
      role="status"
      data-won={(isDecided && (payout ?? 0) > pool.stake) || undefined}
    >
      <Icon name={isDecided ? 'trophy' : 'info'} />
      {resultText(pool, payout)}
    </p>
  )
}

function resultText(
  { outcome, winner, options, stake, voidReason = 'cancel' }: CallPool,
  payout?: number,
): string {
  if (outcome !== 'win' || typeof winner !== 'number')
    return CALL_BET_VOID_TEXTS[voidReason] ?? CALL_BET_VOID_TEXTS.cancel
  const what = `Deu ${letterOf(winner)}: ${options[winner]}.`
  if (payout === undefined) return what
  if (payout > stake) return `${what} Você levou ${poolCoinsText(payout)}!`
  if (payout === stake) return `${what} Ninguém acertou, e cada um recebeu o seu de volta.`
  return `${what} Você perdeu ${poolCoinsText(stake)}.`
}

interface UndoVotesProps {
  pool: CallPool
  userId: string | undefined
  vote?: (choice: number) => unknown
}

function UndoVotes({ pool, userId, vote }: UndoVotesProps) {
  const voters = votersOf(pool, UNDO_VOTE)
  const need = votesNeeded(pool.entries.length)
  const isMine = voters.some((voter) => voter === userId)
  return (
    <div className="pool-undo">
      <p className="pool-phase pool-hint">
        Desfazer a aposta e devolver tudo
        <b>
          {voters.length}/{need}
        </b>
      </p>
      <Meter thin label="Votos para desfazer" value={voters.length} max={need} tone="var(--danger-fill)" />
      {vote && (
        <BusyButton className={isMine ? 'btn sm danger' : 'btn sm secondary'} onClick={() => vote(UNDO_VOTE)}>
          {isMine ? 'Você votou em desfazer' : 'Votar em desfazer'}
        </BusyButton>
      )}
    </div>
  )
}
