/** Turns one sensitive value into the text that the bank decodes. */
export declare class EncryptDecryptService {
  encryption(value: string): string
  sha2(value: string): Promise<string>
}
