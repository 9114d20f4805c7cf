import '@/styles/app.css'
import { createApp } from './createApp'

createApp().mount('#app')
