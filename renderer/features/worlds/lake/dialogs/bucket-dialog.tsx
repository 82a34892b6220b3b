import { type ReactNode, useState } from 'react'
import { api } from '#core/net/api.ts'
import { useSession } from '#core/session/store.ts'
import { BusyButton } from '#core/ui/controls/controls.tsx'
import { Loaded } from '#core/ui/loading/loaded.tsx'
import { useLoad } from '#core/ui/loading/use-load.ts'
import { findFish } from '#shared/world/fish.ts'
import type { CaughtFish } from '#shared/world/lake/fishing.ts'
import { BUCKET_SIZE } from '#shared/world/lake/tackle.ts'
import { FarmSheet } from '../../screen/panels/farm-sheet.tsx'
import { SheetTitle } from '../../screen/panels/sheet-title.tsx'
import { BucketIcon, FishCard } from '../art/index.ts'
import { discard, useFishing } from '../fishing/store.ts'
import type { BucketDialogProps } from './index.ts'
import './bucket-dialog.css'

export function BucketDialog(props: BucketDialogProps) {
  const isMine = useSession(({ user }) => user?.id === props.userId)
  return isMine ? <OwnBucket {...props} /> : <OthersBucket {...props} />
}

interface BucketSheetProps {
  title: string
  fish: readonly CaughtFish[] | undefined
  failed?: boolean
  onClose: () => void
  children: ReactNode
}

const BucketSheet = ({ title, fish, failed, onClose, children }: BucketSheetProps) => (
  <FarmSheet
    mood="lake"
    label={title}
    title={
      <SheetTitle
        art={<BucketIcon fish={fish?.length} />}
        sub={fish ? `${fish.length} de ${BUCKET_SIZE} peixes` : !failed && 'Abrindo o balde...'}
      >
        {title}
      </SheetTitle>
    }
    onClose={onClose}
    size="lg"
  >
    {children}
  </FarmSheet>
)

interface FishInBucketProps {
  fish: readonly CaughtFish[]
  /** Instead of an empty list. */
  empty: string
  /** Under each card. */
  below?: (fish: CaughtFish) => ReactNode
}

function FishInBucket({ fish, empty, below }: FishInBucketProps) {
  if (fish.length === 0) return <p className="farm-sheet-empty">{empty}</p>
  return (
    <ul className="bucket-fish">
      {fish.map((one) => {
        const species = findFish(one.speciesId)
        return (
          species && (
            <li key={one.id}>
              <FishCard species={species} kg={one.kg} value={one.value} still />
              {below?.(one)}
            </li>
          )
        )
      })}
    </ul>
  )
}

function OwnBucket({ onClose }: BucketDialogProps) {
  const fish = useFishing(({ state }) => state?.bucket) ?? []
  /** The one that a second press lets go. */
  const [armed, setArmed] = useState<string | null>(null)

  const release = (id: string) => (
    <BusyButton
      className={armed === id ? 'btn sm danger' : 'btn sm secondary'}
      onBlur={() => setArmed((now) => (now === id ? null : now))}
      onClick={() => {
        if (armed !== id) return setArmed(id)
        setArmed(null)
        return discard(id)
      }}
    >
      {armed === id ? 'Soltar mesmo? (sem ganhar nada)' : 'Soltar no lago'}
    </BusyButton>
  )
  return (
    <BucketSheet title="Seu balde" fish={fish} onClose={onClose}>
      <FishInBucket
        fish={fish}
        empty="Seu balde está vazio. Lance a linha!"
        below={({ id }) => release(id)}
      />
      {fish.length > 0 && (
        <p className="farm-sheet-end">Venda para a Dona Cida, na barraca da entrada do vale.</p>
      )}
    </BucketSheet>
  )
}

function OthersBucket({ userId, name = '...', onClose }: BucketDialogProps) {
  const bucket = useLoad((signal) => api.get(`/fishing/bucket/${userId}`, signal), [userId])
  return (
    <BucketSheet
      title={`Balde de ${bucket.value?.name ?? name}`}
      fish={bucket.value?.fish}
      failed={bucket.error !== null}
      onClose={onClose}
    >
      <Loaded from={bucket}>
        {({ fish }) => <FishInBucket fish={fish} empty="Ainda não pescou nada." />}
      </Loaded>
    </BucketSheet>
  )
}
