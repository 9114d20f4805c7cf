import type { MBaaS } from '@/utils/connection/MBaaS'

export type Success<T = unknown> = (answer: T) => void
export type Failure = (error?: unknown) => void

export declare function vAzor(success: Success, failure: Failure, action: string, options: unknown[]): void
export declare function encryptParam(success: Success<string>, failure: Failure, options: unknown[]): void
export declare function encryptURL(
  success: Success<string>,
  failure: Failure,
  options: unknown[],
  MBaaS: MBaaS,
): void
export declare function getJSONCreds(
  success: Success<string>,
  failure: Failure,
  minSize?: number,
  maxSize?: number,
): void
