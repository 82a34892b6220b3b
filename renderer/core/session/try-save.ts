import type { DevicePatch } from '#shared/host/device-config.ts'
import type { UserSettings } from '#shared/protocol/records.ts'
import { errorText, isCancelled } from '../net/errors.ts'
import { showToast } from '../ui/store.ts'
import { saveDevice, saveSettings } from './settings.ts'

/** Controls show the stored value, so a refused change goes back by itself; what is left to do is to say why. */
async function orTell(saving: Promise<unknown>): Promise<boolean> {
  try {
    await saving
    return true
  } catch (error) {
    if (!isCancelled(error)) showToast(`Não foi possível salvar: ${errorText(error)}`, 'error')
    return false
  }
}

const saveOrTell = (patch: Partial<UserSettings>): void => void orTell(saveSettings(patch))

/** For the controls that change the user's settings. */
export const useSettingsSaver = () => saveOrTell

/** Tells whether it was saved. */
export const trySaveDevice = (patch: DevicePatch): Promise<boolean> => orTell(saveDevice(patch))
