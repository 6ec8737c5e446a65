import { type Lugar, numero } from './numero';

const SIGNO = /([([{])|([)\]}])|\s*[;\n]\s*|\s*,\s*|\s+/g;
/** An operator goes on over the blanks beside it. */
const ABIERTA = /[+\-−*/·×÷^=]$/;
const EMPIEZA_NUMERO = /[+\-−]?[.\d]/y;
const EMPIEZA_NOMBRE = /\p{L}/uy;

const casa = (patron: RegExp, texto: string, i: number): boolean => {
  patron.lastIndex = i;
  return patron.test(texto);
};

/** Blanks separate two numbers, or two names; they do not part a number from its unit. */
const separanBlancos = (antes: string, texto: string, i: number): boolean =>
  !ABIERTA.test(antes) && (casa(EMPIEZA_NUMERO, texto, i) || (/\D$/.test(antes) && casa(EMPIEZA_NOMBRE, texto, i)));

/** Where something else separates, one comma inside a number can only be a decimal one: "2,24 2,25", "4,5; 5,2". */
const conDecimales = (texto: string): boolean =>
  /[;\s]/.test(texto) && !/\d,\d+,\d/.test(texto.replace(/\([^()]*\)/g, ''));

/** The items of a typed list: "1, 2; 3 4" has four. */
export function partirLista(escrito: string): string[] {
  const texto = escrito.trim();
  const decimales = conDecimales(texto);
  const trozos: string[] = [];
  let desde = 0;
  let hondura = 0;
  for (const m of texto.matchAll(SIGNO)) {
    const [signo, abre, cierra] = m;
    if (abre) hondura++;
    else if (cierra) hondura--;
    if (abre || cierra || hondura > 0) continue;
    const hasta = m.index + signo.length;
    const antes = texto.slice(desde, m.index);
    if (signo === ',' && decimales && /\d$/.test(antes) && /\d/.test(texto[hasta] ?? '')) continue;
    if (!/[;,\n]/.test(signo) && !separanBlancos(antes, texto, hasta)) continue;
    trozos.push(antes);
    desde = hasta;
  }
  return [...trozos, texto.slice(desde)].filter(Boolean);
}

/** The numbers of a typed list, each read as `numero` does. */
export const lista = (texto: string, lugar?: Lugar): number[] => partirLista(texto).map((t) => numero(t, lugar));
