import { api } from './api.ts'

/** The server runs on this computer, and so has the aids for trying things out. */
export const isLocalServer = (): boolean => /^https?:\/\/(127\.0\.0\.1|localhost)(:\d+)?$/.test(api.baseUrl)
