const espigas = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 2 })

/** The farm's money may have cents: "1.234,5". */
export const formatEspigas = (amount: number): string => espigas.format(amount)

/** Rounded up to whole minutes: "45 min", "2 h", "1 h 30 min". */
export function farmDurationText(seconds: number): string {
  const minutes = Math.max(1, Math.ceil(seconds / 60))
  const hours = Math.floor(minutes / 60)
  const rest = minutes % 60
  return [hours && `${hours} h`, rest && `${rest} min`].filter(Boolean).join(' ')
}
