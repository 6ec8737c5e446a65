/** Warnings as one text; empty without any. */
export const junta = (...avisos: (string | false | 0 | null | undefined)[]): string => avisos.filter(Boolean).join(' ');
