import { useFarm } from './farm.ts'

/** Whether the user's pet may run where one carries a bag: in its own boots, on others' farms too. */
export function wearsBoots(): boolean {
  const { s, gs } = useFarm.getState()
  return (gs ?? s)?.equip[0]?.id === 'botas'
}
