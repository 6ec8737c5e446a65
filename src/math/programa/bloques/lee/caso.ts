import { conPunto, literal, parteArriba, trozos } from './comillas';

export interface Rango {
  a: string;
  b: string;
}

export type Prueba =
  | { tipo: 'otro' }
  | { tipo: 'igual'; txt: string }
  | { tipo: 'cmp'; op: SignoCaso; txt: string }
  | ({ tipo: 'rango' } & Rango);

export type SignoCaso = '=' | '≠' | '<' | '>' | '≤' | '≥';

export type Fuente = ({ tipo: 'rango' } & Rango) | { tipo: 'lista'; partes: string[] } | { tipo: 'expr'; txt: string };

// The formula field drops the blank behind a number: «de 1a 5»
const DICHOS = [
  /^de\s+(.+?)(?:\s+|(?<=\d))a\s+(.+)$/i,
  /^desde\s+(.+?)(?:\s+|(?<=\d))hasta\s+(.+)$/i,
  /^(-?[\d.]+)\s*a\s+(-?[\d.]+)$/i,
];
// The formula field writes 1..5 as 1. .5
const PUNTOS = /\.\s?\.\.?|…/;

/** The ends of «1..5», «1…5», «de 1 a 5» or «desde 1 hasta 5». */
function rango(t: string): Rango | null {
  if (literal(t) !== null) return null;
  for (const dicho of DICHOS) {
    const [, a, b] = dicho.exec(t.trim()) ?? [];
    if (a && b) return { a, b };
  }
  for (const { txt, desde, texto } of trozos(t)) {
    const corte = texto === undefined ? PUNTOS.exec(txt) : null;
    if (!corte) continue;
    const i = desde + corte.index;
    return { a: t.slice(0, i).trim(), b: t.slice(i + corte[0].length).trim() };
  }
  return null;
}

/** The values of «3.5, 4», and of «3,5; 4»: whoever writes decimals with a comma separates with the other sign. */
function separa(campo: string): string[] {
  const conComas = parteArriba(campo, ';');
  return (conComas.length > 1 ? conComas.map((p) => conPunto(p.trim())) : parteArriba(campo, ',')).map((p) => p.trim());
}

const OTROS = new Set(['_', 'otro', 'en otro caso', 'cualquier otro']);
const COMPARACION = /^(<=|>=|!=|<>|==|[=≠<>≤≥])\s*(.+)$/s;
const SIGNOS: Readonly<Record<string, SignoCaso>> = { '<=': '≤', '>=': '≥', '!=': '≠', '<>': '≠', '==': '=' };

/** «> 4,5»: the comma separates values, and whoever writes it may mean a decimal. */
function compruebaComa(campo: string, op: string, valor: string, siguiente: string | undefined): void {
  if (!'<>≤≥'.includes(op) || !siguiente || !/\d$/.test(valor) || !/^\d+$/.test(siguiente)) return;
  throw new Error(
    `En «${campo}» la coma separa valores, así que se lee «${op} ${valor}» y «${siguiente}». Si querías el decimal, escríbelo con punto, como en toda la hoja: ${op} ${valor}.${siguiente}.`,
  );
}

function prueba(parte: string, campo: string, siguiente: string | undefined): Prueba {
  if (!parte) throw new Error(`En «${campo}» sobra una coma.`);
  if (OTROS.has(parte.toLowerCase())) return { tipo: 'otro' };
  if (literal(parte) !== null) return { tipo: 'igual', txt: parte };
  const [, signo, txt] = COMPARACION.exec(parte) ?? [];
  if (signo && txt) {
    const op = SIGNOS[signo] ?? (signo as SignoCaso);
    compruebaComa(campo, op, txt, siguiente);
    return { tipo: 'cmp', op, txt };
  }
  const extremos = rango(parte);
  return extremos ? { tipo: 'rango', ...extremos } : { tipo: 'igual', txt: parte };
}

/** The tests of a case: values, ranges and comparisons, separated by commas. */
export function leeCaso(txt: string): Prueba[] {
  const campo = txt.trim();
  if (!campo) {
    throw new Error(
      'Este caso está vacío: escribe el valor (o varios: 1, 2, 3), un rango (1..5) o una condición (> 90).',
    );
  }
  const partes = separa(campo);
  return partes.map((p, i) => prueba(p, campo, partes[i + 1]));
}

/** What a «para cada» walks. */
export function leeEn(txt: string): Fuente {
  const campo = txt.trim();
  if (!campo || literal(campo) !== null) return { tipo: 'expr', txt: campo };
  const partes = separa(campo);
  if (partes.length > 1) return { tipo: 'lista', partes };
  const extremos = rango(campo);
  return extremos ? { tipo: 'rango', ...extremos } : { tipo: 'expr', txt: campo };
}
