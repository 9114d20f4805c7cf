import type { StoreCredentials } from '@/processors/workflow'

/** The fields by which the documents of a collection are searched. */
export type SearchFields = Record<string, 'string' | 'integer' | 'number' | 'boolean'>

export type CollectionDefinitions = Record<string, { searchFields: SearchFields }>

export interface StoredDocument<T = Record<string, unknown>> {
  /** Given by the store when the document was added; rises in the order of adding. */
  _id: number
  json: T
}

export type Query = Record<string, unknown>

/**
 * The phone's encrypted document store. It carries out requests one at a time in the order in which they are made,
 * a close included. Every operation is rejected when it can't be carried out.
 */
export interface DocumentStore {
  /** Opening an open store with the same credentials succeeds. */
  open(collections: CollectionDefinitions, credentials: StoreCredentials): Promise<void>
  collection(name: string): DocumentCollection
  closeAll(): Promise<void>
}

export interface DocumentCollection {
  add(record: object, options?: { markDirty?: boolean }): Promise<void>
  replace(documents: StoredDocument[]): Promise<void>
  /** Removes the documents whose fields equal the query's values exactly, or the one with the `_id`. */
  remove(query: Query): Promise<void>
  findAll(limit?: number): Promise<StoredDocument[]>
  findById(id: number): Promise<StoredDocument | undefined>
  find(query: Query): Promise<StoredDocument[]>
  /** Documents that match any of the conditions. */
  findAny(conditions: Query[]): Promise<StoredDocument[]>
  count(query: Query): Promise<number>
  clear(): Promise<void>
  removeCollection(): Promise<void>
}
