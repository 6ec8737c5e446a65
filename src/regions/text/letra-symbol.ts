/** The font that draws Greek letters and signs where plain ones stand, and the one that has the real characters. */
export const LETRA_SYMBOL = 'var(--letra-symbol)';
export const LETRA_MATEMATICA = 'var(--letra-noto-math)';
