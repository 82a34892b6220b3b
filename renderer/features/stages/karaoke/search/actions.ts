import { showToast } from '#core/ui/store.ts'
import type { KaraokeHit, KaraokeVideos, KaraokeView } from '#shared/call-games/karaoke-view.ts'
import { client } from '../client.ts'
import { closeKaraokePreview, playKaraokePreview } from '../player.ts'
import { useKaraoke } from '../store.ts'

export async function searchKaraoke(q: string): Promise<void> {
  useKaraoke.setState({ searching: true })
  const answer = await client.send<{ hits: KaraokeHit[] }>('POST', '/search', { q })
  const hits = (useKaraoke.getState().v && answer?.hits) ?? null
  useKaraoke.setState({ searching: false, hits })
  // An open preview would hide what was found.
  if (hits?.length && useKaraoke.getState().pv) closeKaraokePreview()
  if (hits?.length === 0) showToast('Não achei a letra dessa música. Tente outro nome, com o artista.')
}

export async function loadKaraokeVideos(hit: KaraokeHit): Promise<void> {
  playKaraokePreview(null)
  useKaraoke.setState({ pv: { hit, vids: null } })
  const vids = (await client.send<{ videos: KaraokeVideos }>('POST', '/videos', hit))?.videos
  if (useKaraoke.getState().pv?.hit.ref !== hit.ref) return
  useKaraoke.setState({ pv: vids ? { hit, vids, k: vids.karaoke[0]?.id, o: vids.original[0]?.id } : null })
}

export function setPreviewChoice(key: 'k' | 'o', id: string): void {
  useKaraoke.setState(({ pv }) => ({ pv: pv && { ...pv, [key]: id } }))
}

export async function suggestKaraoke(
  hit: KaraokeHit,
  choice?: { karaoke?: string; original?: string },
): Promise<void> {
  const { hits, sought } = useKaraoke.getState()
  useKaraoke.setState({ adding: hit.ref })
  const answer = await client.send<{ view?: KaraokeView }>('POST', '/suggest', { ...hit, ...choice })
  useKaraoke.setState({ adding: null })
  if (!answer?.view) return
  // The user may have searched for the next one meanwhile.
  const now = useKaraoke.getState()
  if (now.pv?.hit.ref === hit.ref) closeKaraokePreview()
  if (now.hits === hits) useKaraoke.setState({ hits: null })
  if (now.sought === sought) useKaraoke.setState({ sought: '' })
  showToast(`${hit.title} entrou nas sugestões`, 'success')
}
