import type { EstiloEscena, ObjetoEscena, TemaEscena, TipoEscena } from './tipos';

type Defecto = Pick<EstiloEscena, 'grosor' | 'radio' | 'opacidad' | 'estilo'>;

const BASE: Defecto = { grosor: 2, opacidad: 1, estilo: 'solid' };

/** What a host leaves open, by kind. */
const DEFECTOS: Record<TipoEscena, Defecto> = {
  vector: { ...BASE, grosor: 2.4 },
  punto: { ...BASE, radio: 5 },
  texto: BASE,
  linea: { ...BASE, grosor: 1.8 },
  poligono: { ...BASE, grosor: 1.2, opacidad: 0.22 },
  superficie: { ...BASE, grosor: 1, opacidad: 0.9 },
  arco: { ...BASE, grosor: 1.8 },
};

const COLOR_DE: Partial<Record<TipoEscena, 'tenue' | 'texto'>> = { arco: 'tenue', texto: 'texto' };

/** Styles come back from files: a value that cannot be is held to what can be drawn. */
const RANGOS = { grosor: [0, 40], radio: [0, 1e9], opacidad: [0, 1] } as const;

function numero(clave: keyof typeof RANGOS, ...valores: unknown[]): number | undefined {
  const v = valores.find((n): n is number => Number.isFinite(n));
  const [min, max] = RANGOS[clave];
  return v === undefined ? undefined : Math.min(max, Math.max(min, v));
}

/** How an object is painted. What the user chose goes first, then what its host says. */
export function estiloDe(
  o: ObjetoEscena,
  elegido: Partial<EstiloEscena> = {},
  tema: Pick<TemaEscena, 'acento' | 'tenue' | 'texto'>,
): EstiloEscena {
  const propio = o as Partial<EstiloEscena>;
  const defecto = DEFECTOS[o.tipo] ?? BASE;
  const si = (clave: 'borde' | 'alambre' | 'sector'): boolean => (elegido[clave] ?? propio[clave]) !== false;
  return {
    color: elegido.color || propio.color || tema[COLOR_DE[o.tipo] ?? 'acento'],
    grosor: numero('grosor', elegido.grosor, propio.grosor, defecto.grosor)!,
    radio: numero('radio', elegido.radio, propio.radio, defecto.radio),
    opacidad: numero('opacidad', elegido.opacidad, propio.opacidad, defecto.opacidad)!,
    estilo: elegido.estilo || propio.estilo || defecto.estilo,
    punta: elegido.punta || propio.punta || 'flecha',
    borde: si('borde'),
    alambre: si('alambre'),
    sector: si('sector'),
    visible: elegido.visible ?? o.visible !== false,
  };
}

const FIRMADAS = ['color', 'grosor', 'estilo', 'punta', 'opacidad', 'radio', 'alambre', 'borde'] as const;

/** The look that a host declares for an object. When it changes, it wins over what the user chose before. */
export const firmaDe = (o: ObjetoEscena): string =>
  FIRMADAS.map((clave) => String((o as Partial<EstiloEscena>)[clave] ?? '')).join('|');
