/** Values of any size, files too, that this device keeps for the next page. Small ones fit in `stored.ts`. */

const STORE = 'kept'
let opening: Promise<IDBDatabase> | undefined

function open(): Promise<IDBDatabase> {
  opening ??= new Promise<IDBDatabase>((resolve, reject) => {
    const request = indexedDB.open('bramblo', 1)
    request.onupgradeneeded = () => void request.result.createObjectStore(STORE)
    request.onerror = () => reject(request.error!)
    request.onsuccess = () => {
      request.result.onclose = () => (opening = undefined)
      resolve(request.result)
    }
  }).catch((error: unknown) => {
    opening = undefined
    throw error
  })
  return opening
}

async function run<T>(mode: IDBTransactionMode, work: (store: IDBObjectStore) => { result: T }): Promise<T> {
  const transaction = (await open()).transaction(STORE, mode)
  const request = work(transaction.objectStore(STORE))
  // Otherwise it is taken back when the page ends before it hears that the request went well.
  transaction.commit()
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result)
    transaction.onabort = () => reject(transaction.error!)
  })
}

/** Without a value the key is forgotten. */
export async function writeKept(key: string, value?: unknown): Promise<void> {
  await run<unknown>('readwrite', (store) =>
    value === undefined ? store.delete(key) : store.put(value, key),
  )
}

/** Everything whose key begins like this, by the rest of the key. */
export async function readKept(beginning: string): Promise<[string, unknown][]> {
  const range = IDBKeyRange.bound(beginning, `${beginning}\uffff`)
  const [keys, values] = await Promise.all([
    run('readonly', (store) => store.getAllKeys(range)),
    run('readonly', (store) => store.getAll(range)),
  ])
  return keys.map((key, at) => [(key as string).slice(beginning.length), values[at]])
}
