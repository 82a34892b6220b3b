const PICTURES = 'image/png,image/jpeg,image/gif,image/webp'

/** Lets the user choose a picture; null when they choose none. */
export function pickImage(accept = PICTURES): Promise<File | null> {
  // A new field each time: one that holds a file keeps silent when the same file is chosen again.
  const field = Object.assign(document.createElement('input'), { type: 'file', accept })
  return new Promise((choose) => {
    field.onchange = () => choose(field.files?.[0] ?? null)
    field.oncancel = () => choose(null)
    field.click()
  })
}
