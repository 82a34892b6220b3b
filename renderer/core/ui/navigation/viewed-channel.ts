import { type AppView, useUi } from '../store.ts'

export const channelOfView = (view: AppView): string | null => (view.kind === 'home' ? null : view.channelId)

/** The channel or conversation on screen. */
export const viewedChannelId = (): string | null => channelOfView(useUi.getState().view)
