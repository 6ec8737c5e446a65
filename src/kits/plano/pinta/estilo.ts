import type { ClaseObjeto, Estilo, ObjetoPlano } from '../tipos';

type Rango = readonly [minimo: number, maximo: number];

/** What the style palette offers; a saved style from elsewhere is held to it. */
export const RANGOS = {
  grosor: [0.5, 8],
  radio: [1.5, 14],
  alpha: [0.1, 1],
  relleno: [0, 1],
} as const satisfies Record<string, Rango>;

const numero = (v: unknown): number | undefined => {
  const n = typeof v === 'number' ? v : Number.NaN;
  return Number.isFinite(n) ? n : undefined;
};
const texto = (v: unknown): string | undefined => (typeof v === 'string' && v ? v : undefined);
const siNo = (v: unknown): boolean | undefined => (typeof v === 'boolean' ? v : undefined);

/** The user's number within what can be chosen, which always holds the object's own. */
function elegido(v: unknown, propio: number, [minimo, maximo]: Rango): number {
  const n = numero(v);
  return n ? Math.min(Math.max(n, Math.min(minimo, propio)), Math.max(maximo, propio)) : propio;
}

/** The keys that only some kinds have. */
type Propio = Partial<Record<keyof Estilo, unknown>>;

/** What is painted of an object: what the user chose, else its own, else the default. */
export function estiloDe(o: ObjetoPlano, usuario: Partial<Estilo> | undefined, acento: string): Estilo {
  const u: Propio = usuario ?? {};
  const p = o as Propio;
  const grosor = Math.max(0, numero(p.grosor) || 2.2);
  const alpha = Math.min(1, Math.max(0, numero(p.alpha) ?? 1));
  const relleno = numero(u.relleno);
  return {
    color: texto(u.color) ?? texto(p.color) ?? acento,
    grosor: elegido(u.grosor, grosor, RANGOS.grosor),
    estilo: texto(u.estilo) ?? texto(p.estilo) ?? 'solid',
    punta: texto(u.punta) ?? texto(p.punta) ?? 'flecha',
    simbolo: texto(u.simbolo) ?? texto(p.simbolo) ?? 'circle',
    radio: elegido(u.radio, Math.max(0, numero(p.radio) || 5), RANGOS.radio),
    alpha: Math.min(1, Math.max(0, numero(u.alpha) ?? alpha)),
    relleno: relleno === undefined ? null : Math.min(1, Math.max(0, relleno)),
    borde: siNo(u.borde) ?? siNo(p.borde) ?? false,
    grosorArea: elegido(u.grosor, 1, RANGOS.grosor),
    visible: siNo(u.visible) ?? p.visible !== false,
    rotular: siNo(u.rotular) ?? !!p.rotular,
  };
}

/** What the owner of an object says of its look. When it changes, what the user chose before gives way. */
export function firmaDe(o: ObjetoPlano): string {
  const { color, grosor, estilo, punta, simbolo } = o as Propio;
  return [color, grosor, estilo, punta, simbolo].join('|');
}

const NOMBRES: Record<ClaseObjeto, string> = {
  linea: 'Curva',
  vector: 'Vector',
  puntos: 'Puntos',
  area: 'Área',
  texto: 'Texto',
  imagen: 'Imagen',
};

export const nombreDeClase = (tipo: ClaseObjeto): string => NOMBRES[tipo] ?? tipo;
