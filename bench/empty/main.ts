/*
 * Mounts a bare Vue component, the yardstick for the app's start-up.
 */
import { createApp } from 'vue'
import Empty from './Empty.vue'

createApp(Empty).mount('#app')
