import { useEffect } from 'react'
import { Panel, StageBody } from '#core/ui/play/stage.tsx'
import { loadKaraokeEar } from '../ear/index.ts'
import type { ScreenProps } from '../parts.tsx'
import { SongSearch } from '../search/song-search.tsx'
import { CrewPanel } from './crew-panel.tsx'
import { NextSongCard } from './next-song-card.tsx'
import { SuggestionQueue } from './suggestion-queue.tsx'
import './lobby.css'

export function KaraokeLobby(screen: ScreenProps) {
  // So that the first song doesn't wait for the download. If this fails, the song tries again and says so.
  useEffect(() => void loadKaraokeEar().catch(() => {}), [])
  return (
    <StageBody className="karaoke-lobby">
      <NextSongCard {...screen} />
      <div className="karaoke-lobby-lists">
        <Panel className="karaoke-songs">
          <SongSearch />
          <SuggestionQueue {...screen} />
        </Panel>
        <CrewPanel {...screen} />
      </div>
    </StageBody>
  )
}
