import { expect, test } from 'vitest'
import type { ConnectionReport, PeerReport } from '../reports/connection-report.ts'
import { connectionVerdict, formatBitrate, lossText } from './connection-texts.ts'

const fine: ConnectionReport = {
  rttMs: 20,
  availableOutKbps: null,
  quality: 'excellent',
  sending: [],
  peers: [],
}
const peer = (change: Partial<PeerReport>): PeerReport => ({
  identity: 'Rui',
  quality: 'good',
  receiving: [],
  audioLossPct: null,
  ...change,
})
const limited = (limit: string) => [{ limit } as ConnectionReport['sending'][number]]

test.each<[Partial<ConnectionReport>, string]>([
  [{}, 'Tudo certo'],
  [{ rttMs: 400 }, 'Ping alto'],
  [{ rttMs: 400, peers: [peer({ audioLossPct: 3 })] }, 'no caminho de Rui até você'],
  [{ peers: [peer({ quality: 'lost', audioLossPct: 9 })] }, 'A internet de Rui está instável'],
  [{ sending: limited('cpu'), peers: [peer({ quality: 'lost' })] }, 'Seu computador'],
  [{ sending: limited('bandwidth') }, 'Seu upload'],
  [{ quality: 'poor', sending: limited('bandwidth') }, 'Sua internet'],
])('%j is told as "%s"', (change, text) =>
  expect(connectionVerdict({ ...fine, ...change }, (id) => id)).toContain(text),
)

test('numbers are written as people here write them', () => {
  expect([null, 999, 1500, 2000].map(formatBitrate)).toEqual(['…', '999 kbps', '1,5 Mbps', '2,0 Mbps'])
  expect([null, 0, 2.5, 3].map(lossText)).toEqual([null, null, 'perda 2,5%', 'perda 3%'])
})
