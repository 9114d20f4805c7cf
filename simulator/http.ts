import type { IncomingMessage, ServerResponse } from 'node:http'
import { DROPPED, type RawReply } from './bank/failures'

export async function readBody(request: IncomingMessage): Promise<string> {
  const chunks: Buffer[] = []
  for await (const chunk of request) chunks.push(chunk as Buffer)
  return Buffer.concat(chunks).toString()
}

export function send(response: ServerResponse, status: number, type: string, body: string): void {
  response
    .writeHead(status, { 'Content-Type': `${type}; charset=utf-8`, 'Cache-Control': 'no-store' })
    .end(body)
}

export function sendReply(response: ServerResponse, reply: RawReply | typeof DROPPED): void {
  // Cut in the middle of the reply: a browser quietly asks again when nothing has come back yet.
  if (reply === DROPPED) response.writeHead(200).write('{', () => response.socket?.destroy())
  else send(response, reply.status, 'application/json', reply.body)
}
