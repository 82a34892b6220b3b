interface DeviceSelectProps {
  kind: MediaDeviceKind
  /** Null for the system's default. */
  value: string | null
  onChange: (deviceId: string | null) => void
  devices: readonly MediaDeviceInfo[]
  id?: string
}

/** What the browser lists beside the devices themselves. */
const STAND_INS = ['', 'default', 'communications']

export function DeviceSelect({ kind, value, onChange, devices, id }: DeviceSelectProps) {
  const offered = devices.filter((device) => device.kind === kind && !STAND_INS.includes(device.deviceId))
  const chosen = value === 'default' ? '' : (value ?? '')
  const isGone = devices.length > 0 && chosen !== '' && !offered.some(({ deviceId }) => deviceId === chosen)
  return (
    <select
      id={id}
      className="input"
      value={chosen}
      onChange={(event) => onChange(event.currentTarget.value || null)}
    >
      <option value="">Padrão do Windows</option>
      {offered.map(({ deviceId, label }) => (
        <option key={deviceId} value={deviceId}>
          {label || 'Dispositivo sem nome'}
        </option>
      ))}
      {isGone && <option value={chosen}>Dispositivo desconectado</option>}
    </select>
  )
}
