import type { ComponentProps } from 'react'
import { ScoreRow } from '#core/ui/play/scoreboard.tsx'
import { PlayerDot, PlayerName } from '../../hud/pieces.tsx'
import type { ScreenProps } from '../phases.ts'

type PlaceRowProps = ScreenProps & { id: string; place: number } & Partial<ComponentProps<typeof ScoreRow>>

export function PlaceRow({ v, me, id, place, ...row }: PlaceRowProps) {
  return (
    <ScoreRow
      place={place}
      placeLabel={`${place}º`}
      figure={<PlayerDot v={v} id={id} />}
      name={<PlayerName id={id} />}
      isMe={id === me}
      {...row}
    />
  )
}
