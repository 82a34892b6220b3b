/**
 * The dialogs that other rooms open, each with what it needs to be told. The room that draws one registers it
 * (`registerDialog`); a dialog that only its own room opens is added there:
 *
 *     declare module '#core/ui/dialogs/dialog-props.ts' {
 *       interface DialogProps { petName: { petId: string } }
 *     }
 */
export interface DialogProps {
  activityPicker: {}
  audioSetup: {}
  cameraPreview: {}
  channelSettings: { channelId: string }
  chatHelp: {}
  clip: {}
  confirm: ConfirmProps
  createChannel: { serverId: string; parentId: string | null; type: 'text' | 'voice' | 'category' }
  createPoll: { channelId: string }
  createServer: {}
  imagePreview: { src: string; name: string }
  invite: { serverId: string; channelId: string | null }
  joinServer: { code?: string; hint?: string }
  linkWarning: { url: string }
  news: { id: string }
  /** `section` is a part of that tab. */
  pet: { tab?: string; section?: string }
  profile: { userId: string; serverId?: string }
  screenShare: {}
  search: { serverId: string | null; channelId: string | null }
  serverSettings: { serverId: string; tab?: string }
  settings: { tab?: string }
  shareCard: { title: string; file: () => Promise<File>; caption?: string }
  soundboard: { serverId: string }
  stickerEditor: { channelId?: string; purpose?: 'sticker' | 'avatar' }
  viewOnce: { blob: Blob; name: string }
  voiceFx: {}
  welcome: {}
}

export interface ConfirmProps {
  title: string
  body: string
  confirmLabel: string
  danger?: boolean
  /** Fails by throwing; the dialog then stays open with the error's text. */
  onConfirm: () => unknown
}

export type DialogKind = keyof DialogProps
export type ModalRequest = { [K in DialogKind]: { kind: K } & DialogProps[K] }[DialogKind]
