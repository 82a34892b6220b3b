const UNITS = ['KB', 'MB', 'GB', 'TB']
const number = new Intl.NumberFormat('pt-BR', { maximumFractionDigits: 1 })

/** A size as people read it: "512 bytes", "1,4 MB". */
export function formatBytes(bytes: number): string {
  if (bytes < 1024) return bytes === 1 ? '1 byte' : `${bytes} bytes`
  let size = bytes / 1024
  let unit = 0
  // What would be rounded up to 1024 belongs to the next unit.
  while (size >= 1023.95 && unit < UNITS.length - 1) {
    size /= 1024
    unit++
  }
  return `${number.format(size)} ${UNITS[unit]}`
}
