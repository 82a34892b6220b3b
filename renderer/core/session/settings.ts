import type { PageConfig } from '#shared/host/bridge.ts'
import type { DevicePatch } from '#shared/host/device-config.ts'
import type { UserSettings } from '#shared/protocol/records.ts'
import { api } from '../net/api.ts'
import { syncedRecord } from '../state/synced-record.ts'
import { loadMeta } from './meta.ts'
import { DEFAULT_SETTINGS, useSession } from './store.ts'
import { applyTheme } from './theme.ts'

export const settingsRecord = syncedRecord<UserSettings>(
  async (whole) => {
    await api.put('/users/@me/settings', whole)
    return whole
  },
  (settings) => {
    useSession.setState({ settings })
    applyTheme(settings)
  },
  DEFAULT_SETTINGS,
)

export const deviceRecord = syncedRecord<PageConfig>(
  // The host replaces `audio` and `shortcuts` whole, so the changed fields travel inside the complete record.
  (whole, changes) =>
    talvio.config.set(
      Object.fromEntries(
        Object.keys(changes).map((key) => [key, whole[key as keyof PageConfig]]),
      ) as DevicePatch,
    ),
  (device) => useSession.setState({ device }),
)

/** Takes effect at once; rejects, with the change undone, when the server refuses it. */
export function saveSettings(patch: Partial<UserSettings>): Promise<void> {
  return settingsRecord.change(patch)
}

export async function saveDevice(patch: DevicePatch): Promise<PageConfig> {
  try {
    await deviceRecord.change(patch as Partial<PageConfig>)
  } catch (error) {
    // The host goes by what it could not write, too.
    await talvio.config.get().then(
      (device) => deviceRecord.confirm(device),
      () => {},
    )
    throw error
  }
  const device = useSession.getState().device!
  if (patch.apiUrl !== undefined) {
    api.setBaseUrl(device.apiUrl)
    await loadMeta()
  }
  return device
}
