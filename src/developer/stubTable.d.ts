/** Made by `build/developerBuild.ts`. */
declare module 'virtual:stub-table' {
  const messageList: import('./UIStubsService').StubEntry[]
  export default messageList
}
