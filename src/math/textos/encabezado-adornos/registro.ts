import type { Lugar } from '../../../core/ajenos';
import { BLANCO, OSCURO, profundo } from './color';
import type { Contexto } from './contexto';

export interface TextoDiseno {
  /** The middle of the row of texts, as a share of the band's height. */
  fila: Record<Lugar, number>;
  /** How far the row keeps from the margins. */
  izq: number;
  der: number;
  letra: string | null;
  peso: number;
  versalitas: boolean;
  /** In em. */
  espaciado: number;
  tam: number | null;
}

export interface Diseno {
  id: string;
  nombre: string;
  desc: string;
  cat: string;
  /** What the text lies on. */
  sobre: 'papel' | 'figura';
  texto: TextoDiseno;
}

/** A design with what only the gallery needs of it. */
export interface Entrada extends Diseno {
  /** Its footer is the header upside down. */
  espejo: boolean;
  dibuja(c: Contexto): string;
  /** Inks in which its text may be written, the best first. */
  tintas(col: string): string[];
  /** Every colour that lies behind the text. */
  fondos(col: string, lugar: Lugar): string[];
}

export interface Ajustes {
  /** The middle of the header's row of texts, as a share of the band's height. */
  f: number;
  espejo?: boolean;
  /** The same in the footer, when it is no mirror of the header. */
  fpie?: number;
  izq?: number;
  der?: number;
  letra?: string;
  peso?: number;
  vers?: boolean;
  esp?: number;
  tam?: number;
  sobre?: 'papel' | 'figura';
  tintas?(col: string): string[];
  fondos?(col: string, lugar: Lugar): string[];
  dibuja(c: Contexto): string;
}

export interface Categoria {
  id: string;
  nombre: string;
}

export const CATEGORIAS: readonly Categoria[] = [
  { id: 'lineas', nombre: 'Líneas y filetes' },
  { id: 'bandas', nombre: 'Bandas y bloques' },
  { id: 'cintas', nombre: 'Cintas y banners' },
  { id: 'geometricos', nombre: 'Geométricos' },
  { id: 'ciencia', nombre: 'Ciencia y matemáticas' },
  { id: 'escuela', nombre: 'Escuela' },
  { id: 'elegantes', nombre: 'Elegantes' },
  { id: 'modernos', nombre: 'Modernos' },
  { id: 'naturaleza', nombre: 'Naturaleza' },
  { id: 'festivos', nombre: 'Fechas especiales' },
];

export const DISENOS: Diseno[] = [];
/** An id comes from a file: it may be the name of something that every object has. */
export const POR_ID = new Map<string, Entrada>();

const milesimas = (v: number): number => Math.floor(v * 1000 + 0.5 + 1e-9) / 1000;

/** Adds a design to the gallery. */
export function D(id: string, nombre: string, desc: string, cat: string, cfg: Ajustes): void {
  const { f, espejo = true, fpie = f, izq = 0, der = izq, sobre = 'papel', dibuja } = cfg;
  const enPapel = sobre === 'papel';
  const publico: Diseno = {
    id,
    nombre,
    desc,
    cat,
    sobre,
    texto: {
      fila: { enc: milesimas(f), pie: milesimas(espejo ? 1 - f : fpie) },
      izq,
      der,
      letra: cfg.letra ?? null,
      peso: cfg.peso ?? (enPapel ? 400 : 600),
      versalitas: cfg.vers ?? false,
      espaciado: cfg.esp ?? 0,
      tam: cfg.tam ?? null,
    },
  };
  DISENOS.push(publico);
  POR_ID.set(id, {
    ...publico,
    espejo,
    dibuja,
    tintas: cfg.tintas ?? ((col) => (enPapel ? [OSCURO] : [BLANCO, profundo(col), OSCURO])),
    fondos: cfg.fondos ?? ((col) => [enPapel ? BLANCO : col]),
  });
}
