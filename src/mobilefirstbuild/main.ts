/*
 * Launches the app with this folder's frame component and connect function.
 */
import '@/styles/app.css'
import { launch } from '@/createApp'
import { connect } from './connect'
import MobileFirstFrame from './MobileFirstFrame.vue'

launch({ frame: MobileFirstFrame, connect })
