// The one thing of the platform that these rules use; pages and Node both have it.
declare class URL {
  constructor(address: string)
  readonly protocol: string
  readonly origin: string
  readonly hostname: string
  readonly pathname: string
  readonly hash: string
  readonly searchParams: { get(name: string): string | null }
}
