export interface Disenno {
  id: string;
  nombre: string;
}

/** A colour: `v` follows the page's theme, `hex` is written where there is no page. */
export interface Tema {
  id: string;
  nombre: string;
  v: string;
  hex: string;
}

export const DISENNOS: readonly Disenno[] = [
  { id: 'rejilla', nombre: 'Rejilla' },
  { id: 'lista', nombre: 'Lista' },
  { id: 'bandas', nombre: 'Bandas' },
  { id: 'marco', nombre: 'Marco' },
  { id: 'libro', nombre: 'Libro' },
];

export const TEMA_DE_SALIDA = 'azul';

export const TEMAS: readonly Tema[] = [
  { id: TEMA_DE_SALIDA, nombre: 'Azul', v: '--accent', hex: '#1F4FB5' },
  { id: 'verde', nombre: 'Verde', v: '--ok', hex: '#0A7B5C' },
  { id: 'cobre', nombre: 'Cobre', v: '--copper', hex: '#B45309' },
  { id: 'rojo', nombre: 'Rojo', v: '--bad', hex: '#A1201F' },
  { id: 'tinta', nombre: 'Tinta', v: '--ink-2', hex: '#3F4E5F' },
];

/** Each option dresses the cells of one role. */
export const OPCIONES = [
  { id: 'cab', nombre: 'Fila de encabezado', papel: 'rcab' },
  { id: 'tot', nombre: 'Fila de totales', papel: 'rtot' },
  { id: 'pcol', nombre: 'Primera columna', papel: 'rpcol' },
  { id: 'ucol', nombre: 'Última columna', papel: 'rucol' },
  { id: 'bfil', nombre: 'Filas con bandas', papel: 'rbfil' },
  { id: 'bcol', nombre: 'Columnas con bandas', papel: 'rbcol' },
] as const;

export type Papel = (typeof OPCIONES)[number]['papel'];

/** Ids of the options that are on. */
export type Opciones = Record<string, true>;

/** What a table gets with its first colour design. */
export const OPCIONES_DE_SALIDA: Readonly<Opciones> = { cab: true, bfil: true };
