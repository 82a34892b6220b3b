import { type ComponentProps, memo } from 'react'
import type { PetMood } from '#art/pet/model.ts'
import { PetFigure } from '#art/pet/pet-figure.tsx'
import { usePetLook } from '#core/people/pet-look.ts'
import { EmptySeat, Seat, Seats } from '#core/ui/play/seats.tsx'
import { cssVars } from '#core/ui/play/style.ts'
import { PlayerAvatar, useMyId, usePlayerName } from './players.tsx'
import './kit.css'

interface PlayerPetProps {
  userId: string
  size: number
  mood?: PetMood
  talking?: boolean
  /** The part of `size` that the avatar of somebody without a pet takes. */
  avatarShare?: number
}

/** Somebody's pet or, without one, their avatar. */
export const PlayerPet = memo(function PlayerPet({
  userId,
  size,
  mood = 'idle',
  talking,
  avatarShare = 0.7,
}: PlayerPetProps) {
  const look = usePetLook(userId)
  return (
    <span className="player-pet" style={cssVars({ size: `${size}px` })}>
      {look ? (
        <PetFigure
          appearance={look.appearance}
          stage={look.stage}
          accessories={look.accessories}
          {...{ size, mood, talking }}
        />
      ) : (
        <PlayerAvatar userId={userId} size={Math.round(size * avatarShare)} />
      )}
    </span>
  )
})

/** A `Seat` with somebody's name; its child is the figure. */
export function PlayerSeat({ userId, ...seat }: { userId: string } & Partial<ComponentProps<typeof Seat>>) {
  return <Seat name={usePlayerName(userId)} isMe={useMyId() === userId} {...seat} />
}

interface PlayerSeatsProps extends Pick<PlayerPetProps, 'size' | 'avatarShare'> {
  userIds: readonly string[]
  hostId: string
  /** Empty seats fill up to this many. */
  atLeast: number
  emptyLabel: string
}

/** The people of a lobby. */
export function PlayerSeats({ userIds, hostId, atLeast, emptyLabel, ...pet }: PlayerSeatsProps) {
  return (
    <Seats aria-label="Jogadores">
      {userIds.map((userId) => (
        <PlayerSeat key={userId} userId={userId} isHost={userId === hostId}>
          <PlayerPet userId={userId} {...pet} />
        </PlayerSeat>
      ))}
      {Array.from({ length: atLeast - userIds.length }, (_, at) => (
        <EmptySeat key={at} label={emptyLabel} />
      ))}
    </Seats>
  )
}
