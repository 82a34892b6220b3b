import { Amount, Chip } from '#core/ui/play/facts.tsx'
import { EspigaIcon } from '../../icons/marks.tsx'
import { formatEspigas } from './amounts.ts'

export const Espigas = ({ amount, size = 15 }: { amount: number; size?: number }) => (
  <Amount value={amount} unit={{ sign: <EspigaIcon size={size} /> }} format={formatEspigas} />
)

/** What the farm has, for a sheet's head. */
export const EspigasChip = ({ amount }: { amount: number }) => (
  <Chip title="Suas Espigas">
    <Espigas amount={amount} />
  </Chip>
)
