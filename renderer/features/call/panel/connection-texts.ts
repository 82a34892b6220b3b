import type { CallQuality } from '#core/call/store.ts'
import type { ConnectionReport, VideoRow } from '../reports/connection-report.ts'

export const QUALITY_LABELS: Record<CallQuality, string> = {
  excellent: 'Ótima',
  good: 'Boa',
  poor: 'Instável',
  lost: 'Caindo',
  unknown: '—',
}

export const BAD_LOSS_PCT = 3
const HIGH_PING_MS = 250

export const isBad = (quality: CallQuality): boolean => quality === 'poor' || quality === 'lost'

const withComma = (value: number, digits?: number) =>
  (digits === undefined ? String(value) : value.toFixed(digits)).replace('.', ',')

export function formatBitrate(kbps: number | null): string {
  if (kbps === null) return '…'
  return kbps >= 1000 ? `${withComma(kbps / 1000, 1)} Mbps` : `${kbps} kbps`
}

export const lossText = (lossPct: number | null): string | null =>
  lossPct ? `perda ${withComma(lossPct)}%` : null

export function limitationText(limit: VideoRow['limit']): string | null {
  if (limit === 'bandwidth') return 'limitado pela sua internet (upload)'
  if (limit === 'cpu') return 'limitado pelo processador'
  return null
}

/** What matters most about the connection now, in one sentence. */
export function connectionVerdict(report: ConnectionReport, nameOf: (userId: string) => string): string {
  const { quality, sending, peers, rttMs } = report
  const names = (list: ConnectionReport['peers']) => list.map(({ identity }) => nameOf(identity)).join(', ')
  const isLimitedBy = (what: string) => sending.some(({ limit }) => limit === what)
  if (isBad(quality)) return 'Sua internet está instável agora: os outros podem te ver e ouvir com falhas.'
  if (isLimitedBy('bandwidth'))
    return 'Seu upload não está dando conta: a qualidade do que você envia foi reduzida.'
  if (isLimitedBy('cpu')) return 'Seu computador está sobrecarregado: o vídeo enviado foi reduzido.'
  const unstable = peers.filter((peer) => isBad(peer.quality))
  if (unstable.length) return `A internet de ${names(unstable)} está instável.`
  const losing = peers.filter(({ receiving, audioLossPct }) =>
    [audioLossPct, ...receiving.map(({ lossPct }) => lossPct)].some((loss) => (loss ?? 0) >= BAD_LOSS_PCT),
  )
  if (losing.length) return `Pacotes se perdendo no caminho de ${names(losing)} até você.`
  if (rttMs !== null && rttMs > HIGH_PING_MS) return 'Ping alto: a conversa pode ter atraso.'
  return 'Tudo certo: as transmissões estão chegando bem.'
}
