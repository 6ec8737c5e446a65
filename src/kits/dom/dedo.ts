/** Fingers are what this device has first: a field that takes the focus there brings up a keyboard over half the page. */
export const conDedo = (): boolean => matchMedia('(pointer: coarse)').matches;

/** What a field for numbers from `min` on asks of a phone: its keyboard of figures often has no minus sign. */
export const tecladoDeCifras = (min: number): 'decimal' | 'text' => (min < 0 ? 'text' : 'decimal');

const TECLA = String.raw`(?:(?:(?:Ctrl|Mayús|Alt|Win) ?\+ ?)+(?:[\p{L}\d]+|[+.,=\-↑↓←→])|Supr|Esc(?:ape)?|Intro|F\d+)`;
const SOLO_TECLA = new RegExp(`^${TECLA}$`, 'u');
/** Keys that are named beside what they do. */
const ENTRE_PARENTESIS = new RegExp(String.raw`\s*\((?:o )?${TECLA}(?:(?:,| o| ·) ${TECLA})*\)`, 'gu');

/** What a hand without keyboard and mouse does instead. */
const EN_SU_LUGAR: readonly (readonly [RegExp, string])[] = [
  [/Ctrl\+Enter\b/g, '«Ejecutar»'],
  [/Ctrl\+C\b/g, '«Copiar»'],
  [/Ctrl\+D\b/g, '«Duplicar»'],
  [/Ctrl\+L\b/g, '«Desbloquear»'],
  [/Ctrl\+S\b/g, '«Guardar»'],
  [/Ctrl\+V\b/g, '«Pegar»'],
  [/Ctrl\+Z\b/g, '«Deshacer»'],
  [/\bSupr\b/g, '«Eliminar»'],
  [/\bclic derecho\b/g, 'pulsación larga'],
  [/\bDoble clic\b/g, 'Dos toques'],
  [/\bdoble clic\b/g, 'dos toques'],
  [/\bHaz clic\b/g, 'Toca'],
  [/\bhaz clic\b/g, 'toca'],
  [/\bHaga clic\b/g, 'Toque'],
  [/\bhaga clic\b/g, 'toque'],
  [/\bclic\b/g, 'toque'],
];

const CON_RATON = /\b(?:rueda|Mayús ?\+ ?clic|Ctrl ?\+ ?clic)\b/;

/** A sentence of the program as it is said to somebody who has only fingers: no keys, no mouse. */
export function sinTeclas(frase: string): string {
  const partes = frase.split(' · ');
  const posibles = partes.filter((parte) => !CON_RATON.test(parte));
  const dicha = (posibles.length > 0 ? posibles : partes).join(' · ').replace(ENTRE_PARENTESIS, '');
  return EN_SU_LUGAR.reduce((texto, [de, a]) => texto.replace(de, a), dicha);
}

/**
 * The sentence for the hands that this device has. All that tells how something is done goes through here: notices,
 * dialogs, menus, hints. Never what the user wrote.
 */
export const segunManos = (frase: string): string => (conDedo() ? sinTeclas(frase) : frase);

/** The key that does the same as an entry or a button; nothing where there are no keys. */
export const atajo = (tecla: string): string => (conDedo() && SOLO_TECLA.test(tecla) ? '' : segunManos(tecla));
