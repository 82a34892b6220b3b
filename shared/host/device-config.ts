import { z } from 'zod'
import { DEFAULT_API_URL } from './addresses.ts'

const deviceId = z.string().max(256).nullable()

const audioSchema = z.object({
  inputDeviceId: deviceId,
  outputDeviceId: deviceId,
  videoDeviceId: deviceId,
  /** 1 leaves the level unchanged. */
  inputVolume: z.number().min(0).max(2),
  outputVolume: z.number().min(0).max(2),
  noiseSuppression: z.boolean(),
  echoCancellation: z.boolean(),
  autoGainControl: z.boolean(),
  /** Threshold in dBFS, used while `autoSensitivity` is off. */
  inputSensitivityDb: z.number().min(-100).max(0).nullable(),
  /** By user id; absent means 1. */
  userVolumes: z.record(z.string().regex(/^\d{1,20}$/), z.number().min(0).max(2)),
  inputMode: z.enum(['voice', 'ptt']).default('voice'),
  inputProfile: z.enum(['isolation', 'studio', 'custom']).default('isolation'),
  noiseSuppressionMode: z.enum(['ai', 'standard', 'off']).default('ai'),
  noiseSuppressionStrength: z.number().min(0).max(100).default(100),
  autoSensitivity: z.boolean().default(true),
  /** How long the microphone stays open after the push-to-talk key is released. */
  pttReleaseMs: z.int().min(0).max(2000).default(150),
})

export const customShortcutSchema = z.object({
  id: z.string(),
  action: z.enum(['toggleMute', 'toggleDeafen', 'ptt', 'toggleOverlay', 'clip', 'overlayEdit']),
  enabled: z.boolean().default(true),
  /** Windows virtual-key code; 0 until a key is recorded. */
  vk: z.int().min(0).max(255),
  modifiers: z
    .object({ ctrl: z.boolean().optional(), alt: z.boolean().optional(), shift: z.boolean().optional() })
    .optional(),
  label: z.string().max(64),
  /** The same binding in Electron's notation, for systems without the key watch. */
  accelerator: z.string().max(64).optional(),
})
export type CustomShortcut = z.infer<typeof customShortcutSchema>

export const defaultCustomShortcuts: CustomShortcut[] = [
  { id: 'sc-mute', action: 'toggleMute', enabled: true, vk: 5, label: 'MOUSE4' },
  { id: 'sc-deafen', action: 'toggleDeafen', enabled: false, vk: 4, label: 'MOUSE3' },
  {
    id: 'sc-overlay',
    action: 'toggleOverlay',
    enabled: true,
    vk: 220,
    modifiers: { alt: true },
    label: 'ALT + \\',
  },
]
/** Put into the list once, at the first start that knows it. */
export const OVERLAY_EDIT_SHORTCUT: CustomShortcut = {
  id: 'sc-ovl-edit',
  action: 'overlayEdit',
  enabled: true,
  vk: 192,
  modifiers: { shift: true },
  label: "SHIFT + '",
}

const shortcutsSchema = z.object({
  toggleMute: z.string().max(64),
  toggleDeafen: z.string().max(64),
  globalEnabled: z.boolean(),
  pushToTalk: z
    .object({ vk: z.int().min(1).max(254), label: z.string().max(32) })
    .nullable()
    .default({ vk: 86, label: 'V' }),
  customList: z.array(customShortcutSchema).default(defaultCustomShortcuts),
})

/** What this computer keeps for itself. An empty object gives the record of a new installation. */
export const deviceConfigSchema = z.object({
  apiUrl: z.url({ protocol: /^https?$/ }).default(DEFAULT_API_URL),
  mediaUrl: z.string().nullable().default(null),
  window: z
    .object({
      width: z.int().min(800),
      height: z.int().min(560),
      x: z.int().optional(),
      y: z.int().optional(),
      maximized: z.boolean(),
    })
    .default({ width: 1280, height: 800, maximized: false }),
  launchAtStartup: z.boolean().default(false),
  startMinimized: z.boolean().default(false),
  minimizeToTray: z.boolean().default(true),
  hardwareAcceleration: z.boolean().default(true),
  ovlSeeded: z.boolean().default(false),
  // A new installation starts with other values than an old record whose later fields are missing.
  audio: audioSchema.default({
    inputDeviceId: null,
    outputDeviceId: null,
    videoDeviceId: null,
    inputVolume: 1,
    outputVolume: 1,
    noiseSuppression: true,
    echoCancellation: false,
    autoGainControl: false,
    inputSensitivityDb: null,
    userVolumes: {},
    inputMode: 'voice',
    inputProfile: 'custom',
    noiseSuppressionMode: 'standard',
    noiseSuppressionStrength: 70,
    autoSensitivity: false,
    pttReleaseMs: 150,
  }),
  shortcuts: shortcutsSchema.default({
    toggleMute: 'CommandOrControl+Shift+M',
    toggleDeafen: 'CommandOrControl+Shift+D',
    globalEnabled: true,
    pushToTalk: { vk: 86, label: 'V' },
    customList: defaultCustomShortcuts,
  }),
})
export type DeviceConfig = z.infer<typeof deviceConfigSchema>
export type AudioConfig = DeviceConfig['audio']
export type ShortcutConfig = DeviceConfig['shortcuts']

/** The fields that the page may change. */
export const rendererPatchSchema = deviceConfigSchema
  .pick({
    apiUrl: true,
    launchAtStartup: true,
    startMinimized: true,
    minimizeToTray: true,
    hardwareAcceleration: true,
    audio: true,
    shortcuts: true,
  })
  .partial()
export type DevicePatch = z.input<typeof rendererPatchSchema>
