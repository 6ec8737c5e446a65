function temaElegido(): string {
  try {
    const guardado = localStorage.getItem('torv-theme');
    if (guardado === 'dark' || guardado === 'light') return guardado;
    return matchMedia('(prefers-color-scheme: dark)').matches ? 'dark' : 'light';
  } catch {
    return 'light';
  }
}

/** Sets the theme on the root element before the first paint. */
export function aplicaTema(): void {
  document.documentElement.dataset.theme = temaElegido();
}
