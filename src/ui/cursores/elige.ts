import { css } from './valor';

/** What the drawing instruments are doing. */
export interface EstadoInstrumentos {
  modo?: string;
  arrastre?: string;
  /** The instrument's part under the pointer. */
  hit?: { k: string } | null;
  /** Direction of that part, in degrees. */
  angulo?: number;
  /** The pointer is held against an instrument's edge. */
  guia?: unknown;
}

/** A table's entry: a drawing's name, or a system pointer as it is. */
const entrada = (nombre: string): string => css(nombre) || nombre;

/** The double arrow nearest to a direction. */
const estira = (angulo = 0): string => css(`largo${(((Math.round(angulo / 45) * 45) % 180) + 180) % 180}`);

const ESTIRA = new Set(['len', 'rsz', 'abrir']);

const POR_ASA: Record<string, string> = {
  move: 'mano',
  brazo: 'mano',
  rot: 'girar',
  trazar: 'lapiz',
  circulo: 'pointer',
  close: 'pointer',
  modo: 'pointer',
  emitir: 'pointer',
  unidad: 'pointer',
};

const POR_MODO: Record<string, string> = {
  lapiz: 'lapiz',
  pluma: 'pluma',
  borrador: 'borrador',
  figura: 'figura',
  emoji: 'emoji',
};

const TRAZAN = new Set(['puntero', 'lapiz', 'pluma']);

function alArrastrar({ arrastre, hit, angulo, guia, modo }: EstadoInstrumentos): string {
  if (arrastre === 'dibujo') return css(guia ? 'lapizRegla' : modo === 'pluma' ? 'pluma' : 'lapiz');
  if (arrastre !== 'inst') return css(arrastre ?? '');
  const k = hit?.k ?? '';
  if (ESTIRA.has(k)) return estira(angulo);
  return css(k === 'rot' ? 'girar' : k === 'trazar' ? 'lapiz' : 'manoCerrada');
}

/** The pointer of the drawing instruments; empty for the sheet's own. */
export function para(estado: EstadoInstrumentos): string {
  const { modo = 'puntero', arrastre, hit, angulo, guia } = estado;
  if (arrastre) return alArrastrar(estado);
  if (hit && ESTIRA.has(hit.k)) return estira(angulo);
  const asa = hit ? POR_ASA[hit.k] : undefined;
  if (asa) return entrada(asa);
  if (guia && TRAZAN.has(modo)) return css('lapizRegla');
  if (modo === 'texto') return css('escribir');
  return css(POR_MODO[modo] ?? '');
}

const GESTO_CIRCUITO: Record<string, string> = {
  mover: 'manoCerrada',
  etq: 'mover',
  cable: 'cablear',
  pieza: 'manoCerrada',
  corriente: 'cruz',
  lazo: 'girar',
  caja: 'cruz',
  'estira-h': 'ew-resize',
  'estira-v': 'ns-resize',
};

const CIRCUITO: Record<string, string> = { borrar: 'borrador', texto: 'escribir', rotulo: 'escribir', lazo: 'girar' };

const ZONA_CIRCUITO: Record<string, string> = {
  'asa-h': 'ew-resize',
  'asa-v': 'ns-resize',
  etq: 'mover',
  borne: 'conectar',
  elemento: 'mano',
};

/** The pointer of a circuit's drawing; empty for the page's arrow. */
export function circuito(util: string, zona: string, gesto = '', { cableado = false } = {}): string {
  if (gesto === 'cable' && zona === 'borne') return css('conectar');
  const enGesto = GESTO_CIRCUITO[gesto];
  if (enGesto) return entrada(enGesto);
  if (cableado || util === 'cable') return css(zona === 'borne' ? 'conectar' : 'cablear');
  if (!util || util === 'sel') return entrada(ZONA_CIRCUITO[zona] ?? '');
  return entrada(CIRCUITO[util] ?? 'cruz');
}

const VECTORES: Record<string, string> = {
  mano: 'mano',
  manoCerrada: 'manoCerrada',
  crear: 'cruz',
  punta: 'mover',
  cuerpo: 'mano',
  cuerpoArrastrando: 'manoCerrada',
  rotulo: 'mover',
  cola: 'mover',
  ejeX: 'estirarX',
  ejeY: 'estirarY',
  ejeZ: 'estirarY',
  acercar: 'acercar',
  alejar: 'alejar',
};

/** The pointer of an action of the vectors region; empty when it has none. */
export const vectores = (accion: string): string => css(VECTORES[accion] ?? '');
