import { useCall } from '#core/call/store.ts'
import { api } from '#core/net/api.ts'
import { writeStored } from '#core/state/stored.ts'
import { plural } from '#core/text/amounts.ts'
import { showToast } from '#core/ui/store.ts'
import { lane } from '#shared/lane.ts'
import type { MusicAdded } from '#shared/music.ts'
import { clamp } from '#shared/numbers.ts'
import type { ControlMusicRequest } from '#shared/protocol/requests/music.ts'
import {
  changeMusic,
  currentTrack,
  isListening,
  PANEL_WIDTH,
  postMusic,
  startMusic,
  useMusic,
  VOLUME_KEY,
} from './store.ts'

export const musicControl = (
  action: ControlMusicRequest['action'],
  extra?: Omit<ControlMusicRequest, 'action'>,
) => changeMusic('control', { action, trackId: currentTrack(useMusic.getState().state)?.id, ...extra })

const inTurn = lane()

/** A place in the queue holds only until the last change is answered, so each is looked up when its turn comes. */
export const controlTrack = (action: 'jump' | 'remove', trackId: string) =>
  inTurn(async () => {
    const index = useMusic.getState().state?.queue.findIndex(({ id }) => id === trackId) ?? -1
    return index >= 0 && musicControl(action, { index, trackId })
  })

export const favMusic = (trackId: string, on: boolean) => changeMusic('fav', { trackId, on })

/** For everybody. The change arrives as an event. */
export const stopMusic = () => postMusic('stop')

export async function restartMusic(keep: boolean): Promise<void> {
  showToast('Reiniciando o Bramblo Music…')
  if (await changeMusic('restart', { keep }))
    showToast(`Bramblo Music reiniciado, com a ${keep ? 'mesma fila' : 'fila zerada'}`, 'success')
}

export function leaveMusic(): void {
  const channelId = useMusic.getState().state?.channelId ?? useCall.getState().channelId
  useMusic.setState({ optedOut: true, playerTime: 0, buffering: false })
  if (channelId) api.post(`/music/${channelId}/leave`).catch(() => {})
  showToast('Você saiu do Bramblo Music. Para voltar: Atividades › Bramblo Music')
}

/** Tells the user how many came in: `one`, or their number before `many`. */
async function add(path: 'queue' | 'favs/play', body: object, one: string, many: string): Promise<boolean> {
  const answer = await postMusic<MusicAdded>(path, body)
  if (!answer) return false
  const { added, skipped } = answer
  const leftOut = skipped ? ` (a fila encheu: ${plural(skipped, 'ficou', 'ficaram')} de fora)` : ''
  showToast(`${added === 1 ? one : `${added} ${many}`}${leftOut}`, 'success')
  return true
}

export const queueMusic = (input: string) =>
  add('queue', { input }, 'Música adicionada à fila', 'músicas adicionadas à fila')

export const playFavs = () => add('favs/play', {}, '1 favorita entrou na fila', 'favoritas entraram na fila')

export async function queueMusicFromChat(input: string): Promise<boolean> {
  const { channelId, status } = useCall.getState()
  if (!channelId || status !== 'connected') {
    showToast('Entre numa call para adicionar ao Bramblo Music')
    return false
  }
  if (!isListening(useMusic.getState()) && !(await startMusic())) return false
  return add(
    'queue',
    { input, noLog: true },
    'Música adicionada ao Bramblo Music',
    'músicas adicionadas ao Bramblo Music',
  )
}

export const setMusicVolume = (volume: number): void => useMusic.setState({ volume })

/** Called once the slider rests: on its way to silence it passes by volumes that nobody has chosen. */
export function keepMusicVolume(): void {
  const { volume } = useMusic.getState()
  if (volume > 0) writeStored(VOLUME_KEY, volume)
}

export function setMusicWidth(wanted: number, persist = false): void {
  const width = Math.round(clamp(wanted, PANEL_WIDTH.min, PANEL_WIDTH.max))
  useMusic.setState({ width })
  if (persist) writeStored(PANEL_WIDTH.key, width)
}
