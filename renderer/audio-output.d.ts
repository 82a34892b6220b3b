// The DOM library doesn't know yet that a context can choose its output.
interface AudioContext {
  /** The empty text is the system's default. */
  readonly sinkId?: string | object
  setSinkId?: (id: string | { type: 'none' }) => Promise<void>
  onerror: (() => void) | null
}
