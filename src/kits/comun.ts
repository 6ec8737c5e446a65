/** A number held between two others. */
export const acota = (v: number, min: number, max: number): number => Math.min(max, Math.max(min, v));

/** Whether two pieces of plain data say the same, with their keys in the same order. */
export const mismosDatos = (a: unknown, b: unknown): boolean => a === b || JSON.stringify(a) === JSON.stringify(b);

const PILA_LLENA = /call stack|too much recursion/i;

/** Whether something was nested deeper than this browser can follow: each says it in its own words. */
export const esPilaLlena = (error: unknown): boolean => error instanceof Error && PILA_LLENA.test(error.message);

/** What browsers and libraries say in their own English, and what it means for who uses the program. */
const AJENOS: readonly [RegExp, string][] = [
  [PILA_LLENA, 'es demasiado complicado'],
  [/invalid (?:array|string|typed array) length|out of memory|allocation failed|too large/i, 'es demasiado grande'],
  [/password|encrypt/i, 'tiene contraseña'],
  [/failed to fetch|networkerror|load failed|dynamically imported|importing a module/i, 'no hay conexión'],
  [/quota/i, 'no queda sitio en este dispositivo'],
  [/not allowed|permission|denied/i, 'el navegador no dio permiso'],
  [/abort/i, 'se canceló'],
];

const EN_INGLES =
  /\b(?:is|are|was|the|not|of|to|cannot|could|can't|failed|invalid|unexpected|expected|exceeded|undefined|missing|unsupported|must|password|error)\b/i;
const EN_ESPANOL =
  /[áéíóúñ¿¡«»]|\b(?:el|la|los|las|lo|de|del|al|que|se|un|una|en|con|para|por|hay|falta|sobra|es|son|tiene)\b/i;

/** What anything that was thrown says, in whatever language: for programs that look into it. */
export const mensajeDe = (error: unknown): string => (error instanceof Error ? error.message : String(error));

/** What anything that was thrown says to the user. What was not written for the user is told in a word, and whole in the console. */
export function motivoDe(error: unknown): string {
  const texto = mensajeDe(error);
  if (!EN_INGLES.test(texto) || EN_ESPANOL.test(texto)) return texto;
  console.error(error);
  return AJENOS.find(([patron]) => patron.test(texto))?.[1] ?? 'algo falló dentro del programa';
}

/** Bytes as text. */
export function aBase64(bytes: Uint8Array): string {
  let texto = '';
  // A call takes so many arguments and no more.
  for (let i = 0; i < bytes.length; i += 0x8000) texto += String.fromCharCode(...bytes.subarray(i, i + 0x8000));
  return btoa(texto);
}

/** The decimal comma that people read: "2.5" → "2,5". */
export const coma = (texto: string): string => texto.replaceAll('.', ',');

/** The same in a formula, whose plain commas part values: "2.5" → "2{,}5". */
export const comaTex = (latex: string): string => latex.replace(/(?<!\.)\.(?=\d)/g, '{,}');
