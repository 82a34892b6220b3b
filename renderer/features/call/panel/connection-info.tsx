import { useEffect, useState } from 'react'
import type { CallQuality } from '#core/call/store.ts'
import { useCall } from '#core/call/store.ts'
import { personIn } from '#core/people/person.ts'
import { callEngine } from '../door.ts'
import type { ConnectionReport, VideoRow } from '../reports/connection-report.ts'
import {
  BAD_LOSS_PCT,
  connectionVerdict,
  formatBitrate,
  isBad,
  limitationText,
  lossText,
  QUALITY_LABELS,
} from './connection-texts.ts'

/** Rates need two reports; the second one comes soon. */
const SECOND_MS = 400
const EVERY_MS = 1000

function useReport(): ConnectionReport | null {
  const [report, setReport] = useState<ConnectionReport | null>(null)
  useEffect(() => {
    let isOver = false
    const ask = () =>
      void callEngine.connectionReport().then(
        (next) => {
          if (!isOver) setReport(next)
        },
        () => {},
      )
    ask()
    const soon = setTimeout(ask, SECOND_MS)
    const timer = setInterval(ask, EVERY_MS)
    return () => {
      isOver = true
      clearTimeout(soon)
      clearInterval(timer)
    }
  }, [])
  return report
}

/** How well the call runs, for the user and for each of the others. */
export function ConnectionInfo() {
  const report = useReport()
  const serverId = useCall((call) => call.serverId)
  if (!report) return <p className="muted">Medindo a conexão…</p>
  const nameOf = (userId: string) => personIn(userId, serverId).name
  const { quality, rttMs, availableOutKbps, sending, peers } = report
  return (
    <div className="connection-info">
      <p className="connection-verdict" data-bad={isBad(quality) || undefined}>
        {connectionVerdict(report, nameOf)}
      </p>
      <section>
        <Heading name="Você" quality={quality} />
        <p>
          Ping {rttMs ?? '…'} ms
          {availableOutKbps !== null && ` · envio disponível ${formatBitrate(availableOutKbps)}`}
        </p>
        {sending.map((row, at) => (
          <StreamStatsLine key={at} row={row} sending />
        ))}
        {sending.length === 0 && <p>Você não está enviando vídeo.</p>}
      </section>
      {peers.map(({ identity, quality: theirs, receiving, audioLossPct }) => (
        <section key={identity}>
          <Heading name={nameOf(identity)} quality={theirs} />
          {receiving.map((row, at) => (
            <StreamStatsLine key={at} row={row} />
          ))}
          {receiving.length === 0 && (
            <p>{['Só áudio', lossText(audioLossPct)].filter(Boolean).join(' · ')}</p>
          )}
        </section>
      ))}
      {peers.length === 0 && <p>Ninguém mais na call.</p>}
      <p className="muted small">
        A qualidade de cada pessoa é a conexão dela com o servidor. Resolução e taxa são o que chega até você.
      </p>
    </div>
  )
}

const Heading = ({ name, quality }: { name: string; quality: CallQuality }) => (
  <h4>
    <span className="cut">{name}</span>
    <span data-bad={isBad(quality) || undefined}>{QUALITY_LABELS[quality]}</span>
  </h4>
)

function StreamStatsLine({ row, sending }: { row: VideoRow; sending?: boolean }) {
  const { source, width, height, fps, kbps, lossPct, codec, limit } = row
  const loss = lossText(lossPct)
  const limitation = sending ? limitationText(limit) : null
  return (
    <p>
      {source === 'screen' ? 'Tela' : 'Câmera'} {width && height ? `${width}×${height}` : 'sem imagem ainda'}
      {fps !== null && ` · ${fps} fps`} · {formatBitrate(kbps)}
      {loss && (
        <>
          {' · '}
          <span data-bad={lossPct! >= BAD_LOSS_PCT || undefined}>{loss}</span>
        </>
      )}
      {codec && <span className="muted"> · {codec}</span>}
      {limitation && <span data-bad> {limitation}</span>}
    </p>
  )
}
