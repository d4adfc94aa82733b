/** For a sheet that fills the window. A phone draws nothing of what lies beneath it anyway. */
export function useCoversApp(): void {}
