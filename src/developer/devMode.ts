/** A setting of the build. What stands behind it is left out of the customers' files. */
export const DEV_MODE = import.meta.env.VITE_DEV_MODE === 'true'
