import { FailsAlone } from '#core/ui/dialogs/fails-alone.tsx'
import { BucketDialog, FishGuide, FishShop } from '../dialogs/index.ts'
import type { BucketOwner } from './buckets.tsx'

export type LakeDialogId = { kind: 'shop' | 'guide' } | ({ kind: 'bucket' } & BucketOwner)

interface LakeDialogProps {
  open: LakeDialogId
  onClose: () => void
}

export const LakeDialog = ({ open, onClose }: LakeDialogProps) => (
  <FailsAlone label="lago" onClose={onClose}>
    {open.kind === 'shop' && <FishShop onClose={onClose} />}
    {open.kind === 'guide' && <FishGuide onClose={onClose} />}
    {open.kind === 'bucket' && <BucketDialog userId={open.userId} name={open.name} onClose={onClose} />}
  </FailsAlone>
)
