import { api } from '#core/net/api.ts'
import { createStore } from '#core/state/store.ts'
import { readStored, readStoredRecord, writeStored } from '#core/state/stored.ts'
import { reportError } from '#core/ui/loading/report-error.ts'
import type { Sound } from '#shared/sounds.ts'

interface Soundboard {
  /** The libraries loaded so far. */
  byServer: Record<string, Sound[]>
  /** The user's own volumes, from 0 to 1: of all sounds, and of single ones by id. */
  master: number
  mine: Record<string, number>
}

const MASTER_KEY = 'kiv.sb.master'
const MINE_KEY = 'kiv.sb.mine'
const BURST_MS = 2600

const isVolume = (value: unknown): value is number => typeof value === 'number' && value >= 0 && value <= 1

export const useSoundboard = createStore<Soundboard>(() => ({
  byServer: {},
  master: readStored(MASTER_KEY, isVolume) ?? 0.7,
  mine: Object.fromEntries(
    Object.entries(readStoredRecord(MINE_KEY)).filter((pair): pair is [string, number] => isVolume(pair[1])),
  ),
}))

export function setSoundMaster(master: number): void {
  useSoundboard.setState({ master })
  writeStored(MASTER_KEY, master)
}

export function setSoundVolume(soundId: string, volume: number): void {
  useSoundboard.setState(({ mine }) => ({ mine: { ...mine, [soundId]: volume } }))
  writeStored(MINE_KEY, useSoundboard.getState().mine)
}

/** By server: the request whose answer counts. */
const newestLoads = new Map<string, Promise<Sound[]>>()

/** Fails by throwing, for the panel that shows the failure in place. */
export async function fetchSounds(serverId: string): Promise<Sound[]> {
  const loading = api.get(`/servers/${serverId}/sounds`)
  newestLoads.set(serverId, loading)
  const sounds = await loading
  if (newestLoads.get(serverId) === loading || !useSoundboard.getState().byServer[serverId])
    useSoundboard.setState(({ byServer }) => ({ byServer: { ...byServer, [serverId]: sounds } }))
  return sounds
}

export const loadSounds = (serverId: string) => fetchSounds(serverId).catch(reportError)

export function reloadSounds(serverId: string): void {
  if (useSoundboard.getState().byServer[serverId]) void loadSounds(serverId)
}

/** It is heard when the server tells the call, this user like everybody else. */
export const playSound = (serverId: string, soundId: string) =>
  api.post(`/servers/${serverId}/sounds/${soundId}/play`).catch(reportError)

/** `fx`: by person, the emoji (`e`) of the sound they just dropped and its serial number (`k`). */
export const useSoundBursts = createStore<{ fx: Record<string, { e: string; k: number }> }>(() => ({
  fx: {},
}))

let lastBurst = 0

export function showSoundBurst(userId: string, emoji: string): void {
  const burst = { e: emoji, k: ++lastBurst }
  useSoundBursts.setState(({ fx }) => ({ fx: { ...fx, [userId]: burst } }))
  setTimeout(() => {
    const { [userId]: shown, ...fx } = useSoundBursts.getState().fx
    if (shown === burst) useSoundBursts.setState({ fx })
  }, BURST_MS)
}
