/*
 * Runs the app with the gallery as its frame, mounted once the common feature has loaded.
 */
import '@/styles/app.css'
import { connect } from '@/bridgebuild/connect'
import { createApp } from '@/createApp'
import Gallery from './Gallery.vue'

const { app, firstPage } = createApp({ frame: Gallery, connect })
void firstPage
  .then(() => window.App.services.FeatureLoader.loadFeature('common'))
  .then(() => app.mount('#app'))
