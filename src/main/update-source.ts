/**
 * Whoever names the server's address names who may install programs here. So only the address that the program came
 * with is taken unasked; any other needs the user's word, given outside of the page.
 */
import { DEFAULT_API_URL } from '#shared/host/addresses.ts'
import { app, dialog, type MessageBoxOptions } from 'electron'
import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { secureApiUrl } from './config.ts'
import { writeWhole } from './files.ts'
import { host } from './host.ts'

const FEED = '/updates'
const OWN_FEED = new URL(`${DEFAULT_API_URL}/api/v1${FEED}`).href

export const feedUrl = () => secureApiUrl(FEED)?.href

const file = () => join(app.getPath('userData'), 'origem-das-atualizacoes.json')

/** What the user last said, if it was about this feed. */
function answerFor(feed: string): boolean | undefined {
  try {
    const { url, allowed } = JSON.parse(readFileSync(file(), 'utf8'))
    return url === feed ? allowed === true : undefined
  } catch {
    return undefined
  }
}

export const isAllowed = (feed: string) => feed === OWN_FEED || answerFor(feed) === true
export const isRefused = (feed: string) => feed !== OWN_FEED && answerFor(feed) === false

/** Holds for later updates from there, too. */
export async function askForFeed(feed: string, version: string): Promise<boolean> {
  const { origin } = new URL(feed)
  const options: MessageBoxOptions = {
    type: 'warning',
    title: 'Bramblo',
    message: `Instalar a versão ${version}, que vem de outro endereço?`,
    detail: `${origin}\n\nEste Bramblo veio de ${new URL(OWN_FEED).origin}. Quem cuida do outro endereço poderá instalar qualquer programa neste computador, agora e nas próximas atualizações. Só aceite se você confia em quem é.`,
    buttons: ['Não instalar', 'Confiar e instalar'],
    // Whoever is typing answers with the first one.
    defaultId: 0,
    cancelId: 0,
    noLink: true,
  }
  const { response } = await (host.win
    ? dialog.showMessageBox(host.win, options)
    : dialog.showMessageBox(options))
  const allowed = response === 1
  writeWhole(file(), JSON.stringify({ url: feed, allowed }))
  return allowed
}
