interface RegistryHome<T> {
  get: () => Record<string, T>
  put: (entries: Record<string, T>) => void
}

/** Entries that the server lists as a whole and then changes one by one. */
export function createRegistry<T>({ get, put }: RegistryHome<T>) {
  const loading = new Set<Set<string>>()
  let asked = 0
  let newest = 0
  return {
    /** Without a value the entry goes. */
    change(id: string, value?: T): void {
      for (const changed of loading) changed.add(id)
      const { [id]: _, ...others } = get()
      put(value === undefined ? others : { ...others, [id]: value })
    },
    /** Should the list not come, what is here stays. */
    async load(list: () => Promise<[string, T][]>, staysIfUnlisted?: (entry: T) => boolean): Promise<void> {
      const number = ++asked
      const changed = new Set<string>()
      loading.add(changed)
      const listed = await list().catch(() => null)
      loading.delete(changed)
      // Joining a call asks twice, and the first answer may come last.
      if (!listed || number < newest) return
      newest = number
      // The list may be older than what has changed on its way here.
      const newer = ([id, entry]: [string, T]) => changed.has(id) || staysIfUnlisted?.(entry)
      put(
        Object.fromEntries([
          ...listed.filter(([id]) => !changed.has(id)),
          ...Object.entries(get()).filter(newer),
        ]),
      )
    },
  }
}
