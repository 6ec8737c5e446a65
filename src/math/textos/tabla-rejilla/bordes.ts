import { celdasEn, LADOS, type Lado, type Mapa, OPUESTO, vecinos, type Zona } from './mapa';

const PREAJUSTES = [
  'todos',
  'ninguno',
  'exteriores',
  'interiores',
  'horizontales',
  'verticales',
  'arriba',
  'abajo',
  'izquierda',
  'derecha',
  'libro',
] as const;
export type Preajuste = (typeof PREAJUSTES)[number];

/** A side of a cell and the line that it gets: "1px solid var(--ink)", or "none". */
export interface CambioBorde {
  k: number;
  lado: Lado;
  valor: string;
}

export interface OpcionesLibro {
  /** Rows of the header. */
  cabecera?: number;
  grueso?: string;
  fino?: string;
}

export const estiloRaya = (grosor: number, tipo: string, color: string): string => `${grosor}px ${tipo} ${color}`;

/** Which sides each preset draws; `fuera`: the side lies on the outline of the zone. */
const DIBUJA: Record<Exclude<Preajuste, 'libro'>, (lado: Lado, fuera: boolean) => boolean> = {
  todos: () => true,
  ninguno: () => true,
  exteriores: (_lado, fuera) => fuera,
  interiores: (_lado, fuera) => !fuera,
  horizontales: (lado, fuera) => !fuera && (lado === 'top' || lado === 'bottom'),
  verticales: (lado, fuera) => !fuera && (lado === 'left' || lado === 'right'),
  arriba: (lado, fuera) => fuera && lado === 'top',
  abajo: (lado, fuera) => fuera && lado === 'bottom',
  izquierda: (lado, fuera) => fuera && lado === 'left',
  derecha: (lado, fuera) => fuera && lado === 'right',
};

/** One change for each side of a cell: what is written last holds. */
function cambios(m: Mapa) {
  const lista = new Map<string, CambioBorde>();
  const pon = (k: number, lado: Lado, valor: string): void => {
    lista.set(`${k}:${lado}`, { k, lado, valor });
  };
  return {
    pon,
    /** A line belongs to the cells on both of its sides. */
    traza(k: number, lado: Lado, valor: string): void {
      pon(k, lado, valor);
      for (const otra of vecinos(m, k, lado)) pon(otra, OPUESTO[lado], valor);
    },
    todos: (): CambioBorde[] => [...lista.values()],
  };
}

/** The three rules of a table in a book: at the top, under the header, at the end. */
function libro(m: Mapa, { cabecera, grueso, fino }: OpcionesLibro): CambioBorde[] {
  const { pon, traza, todos } = cambios(m);
  const titulos = Number(cabecera) || 1;
  const gruesa = grueso ?? estiloRaya(1.5, 'solid', 'var(--ink)');
  m.celdas.forEach((_, k) => {
    for (const lado of LADOS) pon(k, lado, 'none');
  });
  m.celdas.forEach(({ f, rs }, k) => {
    if (f === 0) pon(k, 'top', gruesa);
    if (f + rs === titulos && m.filas > titulos) traza(k, 'bottom', fino ?? estiloRaya(1, 'solid', 'var(--ink)'));
    if (f + rs === m.filas) pon(k, 'bottom', gruesa);
  });
  return todos();
}

export function bordesPreset(
  m: Mapa,
  z: Zona,
  preset: string,
  estilo: string,
  opciones: OpcionesLibro = {},
): CambioBorde[] {
  if (preset === 'libro') return libro(m, opciones);
  if (!Object.hasOwn(DIBUJA, preset)) throw new Error(`No hay un preajuste de bordes «${preset}».`);
  const dibuja = DIBUJA[preset as Exclude<Preajuste, 'libro'>];
  const { traza, todos } = cambios(m);
  for (const k of celdasEn(m, z)) {
    const { f, c, cs, rs } = m.celdas[k]!;
    const fuera: Record<Lado, boolean> = {
      top: f <= z.f0,
      bottom: f + rs - 1 >= z.f1,
      left: c <= z.c0,
      right: c + cs - 1 >= z.c1,
    };
    for (const lado of LADOS) {
      if (dibuja(lado, fuera[lado])) traza(k, lado, preset === 'ninguno' ? 'none' : estilo);
    }
  }
  return todos();
}
