import { Menu, type ContextMenuParams, type MenuItemConstructorOptions, type WebContents } from 'electron'

type Params = Pick<
  ContextMenuParams,
  'isEditable' | 'selectionText' | 'editFlags' | 'misspelledWord' | 'dictionarySuggestions'
>

/** What a right click on a text offers; nothing elsewhere. The page's own menus come first. */
export function textMenu(params: Params, contents: WebContents): MenuItemConstructorOptions[] {
  const { isEditable, selectionText, editFlags, misspelledWord, dictionarySuggestions } = params
  const copy = { label: 'Copiar', role: 'copy' as const, enabled: editFlags.canCopy }
  if (!isEditable) return selectionText.trim() ? [copy] : []
  const spelling: MenuItemConstructorOptions[] = misspelledWord
    ? [
        ...dictionarySuggestions.map((word) => ({
          label: word,
          click: () => contents.replaceMisspelling(word),
        })),
        {
          label: 'Adicionar ao dicionário',
          click: () => void contents.session.addWordToSpellCheckerDictionary(misspelledWord),
        },
        { type: 'separator' },
      ]
    : []
  return [
    ...spelling,
    { label: 'Recortar', role: 'cut', enabled: editFlags.canCut },
    copy,
    { label: 'Colar', role: 'paste', enabled: editFlags.canPaste },
    { type: 'separator' },
    { label: 'Selecionar tudo', role: 'selectAll', enabled: editFlags.canSelectAll },
  ]
}

/** Without it a right click in a text field does nothing, and misspelt words are only underlined. */
export function addTextMenu(contents: WebContents): void {
  contents.on('context-menu', (_event, params) => {
    const items = textMenu(params, contents)
    if (items.length) Menu.buildFromTemplate(items).popup()
  })
}
