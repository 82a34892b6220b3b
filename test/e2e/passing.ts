import type { Page } from 'playwright-core'

/**
 * For what vanishes by itself, such as a toast: call it before the action. The function that it returns tells the
 * texts of all such elements that have been there since.
 */
export async function recordPassing(page: Page, selector: string): Promise<() => Promise<string[]>> {
  const seen = await page.evaluateHandle((wanted) => {
    const texts = new Map<Element, string>()
    new MutationObserver(() => {
      for (const element of document.querySelectorAll(wanted)) texts.set(element, element.textContent)
    }).observe(document, { childList: true, characterData: true, subtree: true })
    return texts
  }, selector)
  return () => seen.evaluate((texts) => [...texts.values()])
}
