import '@/styles/app.css'
import { createApp } from './createApp'
import { readAhead } from './utils/documents/readDocument'

readAhead()
const { app, firstPage } = createApp()

/** A phone draws the frame and the first page in one go, unless the page lets wait for itself. */
const LONGEST_WAIT = 300
const wait = new Promise(resolve => setTimeout(resolve, LONGEST_WAIT))
void Promise.race([firstPage, wait]).then(() => app.mount('#app'))
