/** What the windows of ordinary programs are called. Whatever is none of these may well be a game. */
const PROGRAMS =
  /chrome|edge|firefox|opera|brave|visual studio|code|word|excel|powerpoint|notion|explorer|explorador|obs|bloco de notas|notepad|figma|photoshop|teams|slack|whatsapp|telegram|spotify|discord|bramblo/i

export const isGameWindow = (title: string): boolean => !PROGRAMS.test(title)
