import { pela } from '../../../kits/dom';

export interface Ficha {
  c: string;
  u: number;
  hex: string;
  es: string;
  en: string;
  tex: string;
  html: string;
  py: string;
  /** Python too, by the official name. */
  pyNombre: string;
  fam: string;
  famT: string;
  /** What a search looks through, without accents. */
  texto: string;
  nombre: string;
  deFamilia: readonly string[];
}

function sinSignosRepetidos(fichas: readonly Ficha[]): Ficha[] {
  const vistas = new Set<number>();
  return fichas.filter(({ u }) => !vistas.has(u) && vistas.add(u));
}

/** From five letters on, the beginning of a word of the family is enough; a short one would find families by accident. */
const halla = ({ texto, deFamilia }: Ficha, palabra: string): boolean =>
  texto.includes(palabra) || deFamilia.some((f) => f === palabra || (palabra.length >= 5 && f.startsWith(palabra)));

function puntos({ nombre, tex }: Ficha, palabra: string): number {
  const orden = pela(tex);
  const deOrden = orden === palabra || orden === `\\${palabra}` ? 40 : 0;
  if (nombre === palabra) return 100 + deOrden;
  if (nombre.split(/[^a-z0-9]+/).some((p) => p.startsWith(palabra))) return 30 + deOrden;
  return (nombre.includes(palabra) ? 15 : 0) + deOrden;
}

/** The signs for a name, a code, a command or the sign itself, the best first; each once, unless a family is asked for. */
export function busca(todas: readonly Ficha[], consulta: string, fam?: string): Ficha[] {
  const fichas = fam ? todas.filter((f) => f.fam === fam) : todas;
  const escrita = consulta.trim();
  if (!escrita) return sinSignosRepetidos(fichas);
  // a pasted sign is compared as it is: «≠» without its stroke would be «=»
  if ([...escrita].length === 1 && !/^[a-z0-9]$/.test(pela(escrita)))
    return sinSignosRepetidos(fichas.filter((f) => f.c === escrita));
  const q = pela(escrita);
  const codigo = /^u\+?([0-9a-f]{4,6})$/.exec(q.replaceAll(' ', ''))?.[1];
  if (codigo) return sinSignosRepetidos(fichas.filter((f) => f.u === Number.parseInt(codigo, 16)));
  const palabras = q.split(/\s+/);
  const halladas = fichas
    .filter((f) => palabras.every((p) => halla(f, p)))
    .map((f) => ({ f, n: palabras.reduce((suma, p) => suma + puntos(f, p), 0) }))
    .toSorted((a, b) => b.n - a.n);
  return sinSignosRepetidos(halladas.map(({ f }) => f));
}
