const ANSWER = /^(?:(y|yes|true)|n|no|false)?$/i

/** What a switch in a document says, be it "Y", "true" or `true`. Nothing where it means neither yes nor no. */
export function saysYes(value: unknown): boolean | undefined {
  const answer = ANSWER.exec(String(value ?? ''))
  return answer ? Boolean(answer[1]) : undefined
}
