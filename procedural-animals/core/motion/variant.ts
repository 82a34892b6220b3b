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

/** Some fields of a table, and of the records in it. Lists are whole. */
export type Changes<Table> = {
  readonly [Key in keyof Table]?: Table[Key] extends readonly unknown[] | undefined
    ? Table[Key]
    : Table[Key] extends object | undefined
      ? Changes<Table[Key]>
      : Table[Key]
}

/** A table with changes laid over it at any depth. Neither is altered. */
export function mergeDeep<Table>(table: Table, changes: Changes<Table> | undefined): Table {
  const merged = { ...table } as Record<string, unknown>
  for (const [key, value] of Object.entries(changes ?? {})) {
    const base = merged[key]
    merged[key] = isRecord(value) && isRecord(base) ? mergeDeep(base, value) : value
  }
  return merged as Table
}
