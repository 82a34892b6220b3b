// The phone chain: sentences and drawings go round, and the album shows what became of them.
import {
  type ArtTask,
  type ArtView,
  type ChainEntry,
  isStepPhase,
  type StepAnswer,
} from '#shared/call-games/art-view.ts'
import { ART_RULES } from '#shared/call-games/drawing.ts'
import { type ArtGame, type ArtRoom, beginPhase, inPhaseAfter, playerOf, present } from './game.ts'

const STEPS_MIN = 3

export interface Chains {
  /** A chain for each player, in their order. */
  entries: ChainEntry[][]
  step: number
  steps: number
  /** By player: the last draft or hand-in of this step that wasn't empty. */
  answers: Map<string, StepAnswer>
  /** The chain in the album, and how many of its entries are shown. */
  chain: number
  shown: number
}

const chainInHands = ({ players }: ArtGame, { entries, step }: Chains, userId: string) =>
  entries.find((_, chain) => players[(chain + step) % players.length].id === userId)!

export function taskOf(game: ArtGame, userId: string): ArtTask | undefined {
  if (!isStepPhase(game.phase) || !playerOf(game, userId)) return
  const last = chainInHands(game, game.chains!, userId).at(-1)
  if (!last) return { kind: 'write' }
  return last.kind === 'text'
    ? { kind: 'draw', prompt: last.text }
    : { kind: 'describe', drawing: last.drawing }
}

export function chainView(game: ArtGame, chains: Chains, readerId: string): Partial<ArtView> {
  const { entries, step, steps, answers, chain, shown } = chains
  if (isStepPhase(game.phase)) {
    const mine = { text: answers.get(readerId)?.text }
    return { step, steps, mine, task: taskOf(game, readerId), done: playerOf(game, readerId)?.got }
  }
  const whole = entries[chain]
  const album = { owner: game.players[chain].id, chain, chains: entries.length, total: whole.length }
  return { step, steps, album: { ...album, entries: game.phase === 'end' ? whole : whole.slice(0, shown) } }
}

export function startChains(room: ArtRoom): void {
  const { players } = room.state
  const steps = Math.max(STEPS_MIN, players.length)
  room.state.chains = {
    entries: players.map(() => []),
    step: 0,
    steps,
    answers: new Map(),
    chain: 0,
    shown: 1,
  }
  beginStep(room)
}

function beginStep(room: ArtRoom): void {
  const { chains, config } = room.state
  const { step } = chains!
  const phase = step === 0 ? 'write' : step % 2 ? 'pdraw' : 'describe'
  const { PHONE_WRITE_MS, PHONE_DESCRIBE_MS, GRACE_MS } = ART_RULES
  const ms = { write: PHONE_WRITE_MS, pdraw: config.seconds * 1000, describe: PHONE_DESCRIBE_MS }[phase]
  beginPhase(room, phase, ms)
  inPhaseAfter(room, ms + GRACE_MS, endStep)
}

/** Adds everybody's answer, or a blank, to the chain in their hands. */
export function collectAnswers(game: ArtGame): void {
  const chains = game.chains!
  for (const player of game.players) {
    const { text = '', drawing = [] } = chains.answers.get(player.id) ?? {}
    const u = player.id
    const entry: ChainEntry =
      game.phase === 'pdraw' ? { u, kind: 'drawing', drawing } : { u, kind: 'text', text }
    chainInHands(game, chains, u).push(entry)
    player.got = false
  }
  chains.answers.clear()
}

function endStep(room: ArtRoom): void {
  const chains = room.state.chains!
  collectAnswers(room.state)
  if (chains.step + 1 === chains.steps) return beginPhase(room, 'album')
  chains.step++
  beginStep(room)
}

export function settleStep(room: ArtRoom): void {
  if (isStepPhase(room.state.phase) && present(room.state).every(({ got }) => got)) endStep(room)
}

export function showNextEntry(room: ArtRoom): void {
  const chains = room.state.chains!
  if (chains.shown < chains.steps) chains.shown++
  else if (chains.chain + 1 < chains.entries.length)
    Object.assign(chains, { chain: chains.chain + 1, shown: 1 })
  else beginPhase(room, 'end')
}
