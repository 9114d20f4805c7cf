import '@/styles/app.css'
import App from './App.vue'
import { connect } from './bridgebuild/connect'
import { launch } from './createApp'

launch({ frame: App, connect })
