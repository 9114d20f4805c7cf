/**
 * Types the build variables that Vite offers on import.meta.env, each as text.
 */
interface ImportMetaEnv {
  readonly VITE_DEV_MODE?: string
  readonly VITE_STORE_USERNAME: string
  readonly VITE_STORE_PASSWORD: string
  readonly VITE_CACHE_KEY: string
  readonly VITE_ENCRYPTION_MARKER: string
  readonly VITE_CAMPAIGN_API_KEY: string
  readonly VITE_CAMPAIGN_HOST: string
}
