const caches = new WeakMap<object, Map<string, unknown>>()

/** Measures something of a built animal once, for all who show it. */
export function recordCache<T>(record: object, key: string, measure: () => T): T {
  const cache = caches.get(record) ?? new Map<string, unknown>()
  caches.set(record, cache)
  if (!cache.has(key)) cache.set(key, measure())
  return cache.get(key) as T
}
