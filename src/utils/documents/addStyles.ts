/** For code that is loaded on demand and brings its own look: the app's one style sheet then does without it. */
export function addStyles(rules: string): void {
  document.head.appendChild(document.createElement('style')).textContent = rules
}
