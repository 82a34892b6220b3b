/** How much waits for the user; nothing when it is nothing. */
export function CountBadge({ count }: { count: number }) {
  return count > 0 && <span className="badge">{count > 99 ? '99+' : count}</span>
}
