/** What a partner brand tells customers about its products. */
export interface BrandContent {
  readonly brand?: string;
  /** Of its products. */
  readonly gamme?: string;
  readonly name?: string;
  readonly title?: string;
  readonly description?: string;
  /** Addresses of pictures and videos. */
  readonly media?: readonly string[] | Readonly<Record<string, string>>;
}

export type BrandContents = Readonly<Record<string, BrandContent>>;
