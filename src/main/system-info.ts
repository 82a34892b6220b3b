import { app, screen } from 'electron'
import { release } from 'node:os'
import { run } from './run-program.ts'

const LIMITS = { timeout: 8000, maxBuffer: 1_048_576 }

let found: Promise<Record<string, unknown>> | undefined
/** The computer's graphics, for the log. Names neither windows nor programs. */
export const systemInfo = () => (found ??= describe())

async function describe(): Promise<Record<string, unknown>> {
  const base = { windows: release(), version: app.getVersion() }
  if (process.platform !== 'win32') return base
  const cards =
    'Get-CimInstance Win32_VideoController | Select-Object Name,DriverVersion,DriverDate,AdapterRAM,VideoProcessor | ConvertTo-Json -Compress'
  const drivers = String.raw`HKLM\SYSTEM\CurrentControlSet\Control\GraphicsDrivers`
  const [gpus, scheduling] = await Promise.all([
    run('powershell.exe', ['-NoProfile', '-NonInteractive', '-Command', cards], LIMITS),
    run('reg.exe', ['query', drivers, '/v', 'HwSchMode'], LIMITS),
  ])
  const primary = screen.getPrimaryDisplay().id
  const displays = screen.getAllDisplays().map((display) => ({
    w: Math.round(display.size.width * display.scaleFactor),
    h: Math.round(display.size.height * display.scaleFactor),
    hz: display.displayFrequency,
    scale: display.scaleFactor,
    depth: display.colorDepth,
    primary: display.id === primary,
  }))
  return { ...base, gpus: parseGpus(gpus ?? ''), hags: parseScheduling(scheduling ?? ''), displays }
}

export function parseGpus(json: string) {
  try {
    return [JSON.parse(json)].flat().map(({ Name, DriverVersion, DriverDate }) => ({
      name: Name,
      driver: DriverVersion,
      date: typeof DriverDate === 'string' ? dateOf(DriverDate) : DriverDate,
    }))
  } catch {
    return 'indisponível'
  }
}
/** PowerShell writes a date as "/Date(1700000000000)/". */
const dateOf = (text: string) => new Date(Number(/\d+/.exec(text)?.[0])).toISOString().slice(0, 10)

export function parseScheduling(answer: string): string {
  const value = /HwSchMode\s+REG_DWORD\s+0x(\d+)/i.exec(answer)?.[1]
  return value === undefined ? 'padrão' : value === '2' ? 'ligado' : 'desligado'
}
