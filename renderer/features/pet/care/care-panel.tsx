import type { PetTabProps } from '../state/tabs.ts'
import { PetNeeds } from '../widgets/bars.tsx'

export function PetCarePanel({ pet }: PetTabProps) {
  return <PetNeeds pet={pet} />
}
