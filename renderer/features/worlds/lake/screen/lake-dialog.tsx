import { UntilLoaded } from '#core/ui/loading/until-loaded.tsx'
import { BucketDialog, FishGuide, FishShop } from '../dialogs/index.ts'
import type { BucketOwner } from './buckets.tsx'

export type LakeDialogId = { kind: 'shop' | 'guide' } | ({ kind: 'bucket' } & BucketOwner)

interface LakeDialogProps {
  open: LakeDialogId
  onClose: () => void
}

export const LakeDialog = ({ open, onClose }: LakeDialogProps) => (
  <UntilLoaded>
    {open.kind === 'shop' && <FishShop onClose={onClose} />}
    {open.kind === 'guide' && <FishGuide onClose={onClose} />}
    {open.kind === 'bucket' && <BucketDialog userId={open.userId} name={open.name} onClose={onClose} />}
  </UntilLoaded>
)
