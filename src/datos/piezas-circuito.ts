/** The parts of a circuit: what each type is called, what it is worth when new and how it stands. */

export type TipoPieza =
  'R' | 'L' | 'C' | 'Z' | 'V' | 'sV' | 'I' | 'VCVS' | 'VCCS' | 'CCVS' | 'CCCS' | 'A' | 'Vm' | 'SW';

/** What a value means to its part: a coil given in ohms is an impedance, not an inductance. */
export type PapelPieza = 'R' | 'Z' | 'L' | 'C' | 'V' | 'I' | 'k' | 'g' | 'r' | 'β';

export interface FichaPieza {
  tipo: TipoPieza;
  /** In lists and titles: «Fuente de tensión alterna». */
  nombre: string;
  /** Under its button in the palette. */
  corto: string;
  /** What it is, inside a sentence. */
  clase: string;
  /** Sentences say «la pieza C₁ (condensador)», so that all they say of a part agrees with it. */
  masculino?: true;
  /** Begins the label of a new part: R_1. */
  letra: string;
  /** Its labels carry the number without an underscore: A1. */
  pegado?: true;
  /** What a new part is worth. */
  valor: string;
  /** Of its value; empty for a plain gain, and for parts without a value. */
  unidad: string;
  papel: PapelPieza | null;
  tecla: string;
  /** Stands upright when placed, its terminal b on top. */
  dePie?: true;
  /** What drives it: the voltage or the current of another part. */
  mide?: 'V' | 'I';
  /** Its name in LaTeX drawings. */
  bipolo: string;
}

export const PIEZAS_CIRCUITO: readonly FichaPieza[] = [
  {
    tipo: 'R',
    nombre: 'Resistencia',
    corto: 'Resistencia',
    clase: 'resistencia',
    letra: 'R',
    valor: '1 kΩ',
    unidad: 'Ω',
    papel: 'R',
    tecla: 'r',
    bipolo: 'R',
  },
  {
    tipo: 'L',
    nombre: 'Bobina',
    corto: 'Bobina',
    clase: 'bobina',
    letra: 'L',
    valor: '10 mH',
    unidad: 'H',
    papel: 'L',
    tecla: 'l',
    bipolo: 'L',
  },
  {
    tipo: 'C',
    nombre: 'Condensador',
    corto: 'Condensador',
    clase: 'condensador',
    masculino: true,
    letra: 'C',
    valor: '1 µF',
    unidad: 'F',
    papel: 'C',
    tecla: 'c',
    bipolo: 'C',
  },
  {
    tipo: 'Z',
    nombre: 'Impedancia',
    corto: 'Impedancia',
    clase: 'impedancia',
    letra: 'Z',
    valor: '100 Ω',
    unidad: 'Ω',
    papel: 'Z',
    tecla: 'z',
    bipolo: 'generic',
  },
  {
    tipo: 'V',
    nombre: 'Fuente de tensión continua',
    corto: 'Pila',
    clase: 'pila',
    letra: 'E',
    valor: '10 V',
    unidad: 'V',
    papel: 'V',
    tecla: 'v',
    dePie: true,
    bipolo: 'V',
  },
  {
    tipo: 'sV',
    nombre: 'Fuente de tensión alterna',
    corto: 'Alterna',
    clase: 'fuente de tensión',
    letra: 'E',
    valor: '10 V',
    unidad: 'V',
    papel: 'V',
    tecla: 's',
    dePie: true,
    bipolo: 'sV',
  },
  {
    tipo: 'I',
    nombre: 'Fuente de corriente',
    corto: 'Corriente',
    clase: 'fuente de corriente',
    letra: 'J',
    valor: '10 mA',
    unidad: 'A',
    papel: 'I',
    tecla: 'i',
    dePie: true,
    bipolo: 'I',
  },
  {
    tipo: 'VCVS',
    nombre: 'Fuente de tensión controlada por tensión',
    corto: 'V con V',
    clase: 'fuente dependiente',
    letra: 'E',
    valor: '2',
    unidad: '',
    papel: 'k',
    tecla: 'e',
    dePie: true,
    mide: 'V',
    bipolo: 'cV',
  },
  {
    tipo: 'VCCS',
    nombre: 'Fuente de corriente controlada por tensión',
    corto: 'I con V',
    clase: 'fuente dependiente',
    letra: 'J',
    valor: '1 mS',
    unidad: 'S',
    papel: 'g',
    tecla: 'g',
    dePie: true,
    mide: 'V',
    bipolo: 'cI',
  },
  {
    tipo: 'CCVS',
    nombre: 'Fuente de tensión controlada por corriente',
    corto: 'V con I',
    clase: 'fuente dependiente',
    letra: 'E',
    valor: '100 Ω',
    unidad: 'Ω',
    papel: 'r',
    tecla: 'h',
    dePie: true,
    mide: 'I',
    bipolo: 'cV',
  },
  {
    tipo: 'CCCS',
    nombre: 'Fuente de corriente controlada por corriente',
    corto: 'I con I',
    clase: 'fuente dependiente',
    letra: 'J',
    valor: '2',
    unidad: '',
    papel: 'β',
    tecla: 'f',
    dePie: true,
    mide: 'I',
    bipolo: 'cI',
  },
  {
    tipo: 'A',
    nombre: 'Amperímetro',
    corto: 'Amperímetro',
    clase: 'amperímetro',
    masculino: true,
    letra: 'A',
    pegado: true,
    valor: '',
    unidad: '',
    papel: null,
    tecla: 'a',
    bipolo: 'rmeter, t=A',
  },
  {
    tipo: 'Vm',
    nombre: 'Voltímetro',
    corto: 'Voltímetro',
    clase: 'voltímetro',
    masculino: true,
    letra: 'U',
    pegado: true,
    valor: '',
    unidad: '',
    papel: null,
    tecla: 'm',
    bipolo: 'rmeter, t=V',
  },
  {
    tipo: 'SW',
    nombre: 'Interruptor',
    corto: 'Interruptor',
    clase: 'interruptor',
    masculino: true,
    letra: 'S',
    pegado: true,
    valor: 'abierto',
    unidad: '',
    papel: null,
    tecla: 'w',
    bipolo: 'nos',
  },
];

/** Those that are an impedance to the circuit. */
export const PASIVAS: ReadonlySet<TipoPieza> = new Set(['R', 'L', 'C', 'Z']);

const POR_TIPO: ReadonlyMap<unknown, FichaPieza> = new Map(PIEZAS_CIRCUITO.map((f) => [f.tipo, f]));

export const esTipoPieza = (tipo: unknown): tipo is TipoPieza => POR_TIPO.has(tipo);

export const fichaDe = (tipo: TipoPieza): FichaPieza => POR_TIPO.get(tipo)!;

/** For files that may name a type of another version. */
export const fichaOnada = (tipo: unknown): FichaPieza | undefined => POR_TIPO.get(tipo);
