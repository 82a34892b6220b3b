/** Replaces a part of the text as typing would, so that Ctrl+Z takes it back. The caret ends up behind it. */
export function insertText(field: HTMLTextAreaElement, text: string, from: number, to: number): void {
  field.focus()
  field.setSelectionRange(from, to)
  // Nothing else writes into the field's history of changes.
  document.execCommand('insertText', false, text)
}
