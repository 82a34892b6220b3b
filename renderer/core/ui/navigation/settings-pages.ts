import type { ComponentType } from 'react'
import { lazily } from '../loading/lazily.ts'

const GROUPS = ['Minha conta', 'Experiência', 'Sistema', 'Administração'] as const

interface SettingsPage {
  /** Opens it: `openModal({ kind: 'settings', tab: id })`. */
  id: string
  group: (typeof GROUPS)[number]
  label: string
  /** Above the page, where it isn't the label. */
  heading?: string
  /** Place in the group. The steps of ten leave room for the pages of others. */
  place: number
  /** Keeps a page out of the list where this program can't do what it sets; it still opens by its id. */
  isListed?: () => boolean
  Page: ComponentType
}

const pages = new Map<string, SettingsPage>()

/** Adds a page to the settings; it is loaded when it is first opened. */
export function registerSettingsPage({
  load,
  ...page
}: Omit<SettingsPage, 'Page'> & { load: () => Promise<ComponentType> }): void {
  pages.set(page.id, { ...page, Page: lazily(load) })
}

/** As the list shows them. */
export const settingsPages = (): SettingsPage[] =>
  [...pages.values()].sort((a, b) => GROUPS.indexOf(a.group) - GROUPS.indexOf(b.group) || a.place - b.place)
