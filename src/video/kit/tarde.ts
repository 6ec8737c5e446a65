let llegadas = 0;

/** A picture is there that a frame has already gone without: one that stands still is drawn once more. */
export const haLlegado = (): void => void llegadas++;

export const cuantasLlegaron = (): number => llegadas;
