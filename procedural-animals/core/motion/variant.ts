interface HasVariants<Table> {
  variants?: Readonly<Record<string, Partial<Table>>>
}

/** A motion table with its variant's entry laid over it, and records within by their fields. */
export function forVariant<Table extends HasVariants<Table>>(table: Table, variant = ''): Table {
  const changes = table.variants && Object.hasOwn(table.variants, variant) ? table.variants[variant] : {}
  const merged = { ...table } as Record<string, unknown>
  for (const [key, value] of Object.entries(changes)) {
    const base = merged[key]
    merged[key] = isRecord(value) && isRecord(base) ? { ...base, ...value } : value
  }
  return merged as Table
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
