/** A browser's back button always leads to the page before. */
export function useSystemBack(_onBack?: () => void): void {}
