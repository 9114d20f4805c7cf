import '@/styles/app.css'
import { createApp } from '@/createApp'
import Gallery from './Gallery.vue'

const { app, firstPage } = createApp(Gallery)
void firstPage.then(() => app.mount('#app'))
