import { principio } from '../../core/comun/texto';
import { esObjeto } from '../../core/hoja';
import { acota } from '../../kits/comun';
import { ACCIONES } from './acciones-tabla';
import { claseDe, esClase, esDoble, TOPE_ITEMS, TOPE_OPCIONES, TOPE_TEXTO, VELOCIDADES } from './clases';
import { nombreLimpio } from './nombres';
import { num, redondea } from './numeros';
import { leeOpciones } from './opciones';
import { perillaNormaliza, vueltaDe } from './perilla';
import type { Accion, ClaseControl, DatosControles, ItemControl } from './tipos';

type Crudo = Readonly<Record<string, unknown>>;
type Claves = Partial<ItemControl>;

/** A text of one line, of what a record may hold. */
export function limpiaTexto(v: unknown): string {
  const texto = typeof v === 'object' || v === undefined ? '' : String(v);
  // biome-ignore lint/suspicious/noControlCharactersInRegex: they are what is taken out
  return principio(texto.replace(/[\u0000-\u001f\u007f]+/g, ' '), TOPE_TEXTO);
}

const uno = <T extends string>(v: unknown, otro: T, defecto: T): T => (v === otro ? otro : defecto);
const cierto = (v: unknown): boolean =>
  v === true || (typeof v === 'number' && v !== 0) || (typeof v === 'string' && v !== '');

/** No step is 0 nor goes backwards. */
const paso = (v: unknown, defecto: number): number => Math.abs(num(v, defecto)) || defecto;

/** Beyond this a length between two ends is no number any more. */
const LEJOS = 1e300;

/** Two ends with something between them: where 1 is lost beside a great number, more than 1. */
function extremos(min: unknown, max: unknown, de: number, a: number, largo = 1): [number, number] {
  const desde = acota(num(min, de), -LEJOS, LEJOS);
  const hasta = acota(num(max, a), -LEJOS, LEJOS);
  if (hasta > desde) return [desde, hasta];
  const cerca = redondea(desde + largo);
  return [desde, cerca > desde ? cerca : desde + Math.abs(desde) * 1e-6];
}

function conNumero(r: Crudo, de = 0, a = 10, delta = 0.1, nace?: number): Claves & { min: number; max: number } {
  const [min, max] = extremos(r.min, r.max, de, a);
  const valor = acota(num(r.valor, nace ?? min), min, max);
  return { min, max, paso: paso(r.paso, delta), valor, inicial: acota(num(r.inicial, valor), min, max) };
}

function siNo(r: Crudo): Claves {
  const valor = cierto(r.valor);
  return { valor, inicial: r.inicial === undefined ? valor : cierto(r.inicial) };
}

function conOpciones(r: Crudo, defecto: string): Claves {
  const opciones = principio(String(r.opciones ?? ''), TOPE_OPCIONES).trim() || defecto;
  const valores = leeOpciones(opciones).map((o) => o.v);
  const elige = (v: unknown, otra: string): string => (valores.includes(String(v)) ? String(v) : otra);
  const valor = elige(r.valor, valores[0] ?? '');
  return { opciones, valor, inicial: elige(r.inicial, valor) };
}

const enOrden = (a: number, b: number): [number, number] => (a > b ? [b, a] : [a, b]);

function rango(r: Crudo): Claves {
  const [min, max] = extremos(r.min, r.max, 0, 10);
  const entre = (v: unknown, defecto: number): number => acota(num(v, defecto), min, max);
  const [valor, valor2] = enOrden(entre(r.valor, min), entre(r.valor2, max));
  const [inicial, inicial2] = enOrden(entre(r.inicial, valor), entre(r.inicial2, valor2));
  return { name2: nombreLimpio(r.name2), min, max, paso: paso(r.paso, 0.1), valor, valor2, inicial, inicial2 };
}

function perilla(r: Crudo): Claves {
  const unidad = uno(r.unidad, 'rad', 'deg');
  const giro = uno(r.giro, 'tope', 'vuelta');
  const rad = unidad === 'rad';
  const vuelta = vueltaDe({ unidad });
  const min = acota(num(r.min, 0), -LEJOS, LEJOS);
  const max = giro === 'tope' ? extremos(min, r.max, 0, redondea(min + vuelta), vuelta)[1] : redondea(min + vuelta);
  const it = { unidad, giro, min, max } as const;
  const valor = perillaNormaliza(it, num(r.valor, min));
  return {
    ...it,
    paso: paso(r.paso, rad ? 0.01 : 1),
    marcas: Math.round(acota(num(r.marcas, rad ? 8 : 12), 0, 72)),
    valor,
    inicial: perillaNormaliza(it, num(r.inicial, valor)),
  };
}

function pad(r: Crudo): Claves {
  const [xmin, xmax] = extremos(r.xmin, r.xmax, -10, 10);
  const [ymin, ymax] = extremos(r.ymin, r.ymax, -10, 10);
  const valor = acota(num(r.valor, 0), xmin, xmax);
  const valor2 = acota(num(r.valor2, 0), ymin, ymax);
  return {
    name2: nombreLimpio(r.name2),
    xmin,
    xmax,
    ymin,
    ymax,
    paso: paso(r.paso, 0.1),
    valor,
    valor2,
    inicial: acota(num(r.inicial, valor), xmin, xmax),
    inicial2: acota(num(r.inicial2, valor2), ymin, ymax),
    rejilla: r.rejilla !== false,
    flecha: r.flecha !== false,
  };
}

const esAccion = (v: unknown): v is Accion => ACCIONES.some(([id]) => id === v);

/** The keys of each class, in the order in which they are saved. */
const LEE: Record<ClaseControl, (r: Crudo) => Claves> = {
  deslizador: (r) => conNumero(r),
  numero: (r) => conNumero(r),
  casilla: siNo,
  interruptor: siNo,
  lista: (r) => conOpciones(r, '1=Uno; 2=Dos'),
  opciones: (r) => ({
    ...conOpciones(r, '1=Uno; 2=Dos; 3=Tres'),
    estilo: uno(r.estilo, 'botones', 'segmentado'),
  }),
  boton: (r) => ({
    accion: esAccion(r.accion) ? r.accion : 'poner',
    destino: limpiaTexto(r.destino),
    valorAccion: r.valorAccion === undefined ? '0' : limpiaTexto(r.valorAccion),
  }),
  rango,
  perilla,
  texto(r) {
    const valor = limpiaTexto(r.valor);
    return { unidad: '', valor, inicial: r.inicial === undefined ? valor : limpiaTexto(r.inicial) };
  },
  pad,
  tiempo: (r) => ({
    unidad: r.unidad === undefined ? 's' : limpiaTexto(r.unidad).trim(),
    ...conNumero(r, 0, 10, 0.05),
    velocidad: VELOCIDADES.includes(r.velocidad as number) ? (r.velocidad as number) : 1,
    alFinal: uno(r.alFinal, 'bucle', 'parar'),
  }),
  onda: (r) => ({ unidad: 'nm', ...conNumero(r, 380, 780, 1, 550) }),
};

/** A whole and valid control, whatever comes. */
export function saneaItem(v: unknown): ItemControl {
  const r: Crudo = esObjeto(v) ? v : {};
  const clase = esClase(r.clase) ? r.clase : 'deslizador';
  const comunes = { clase, etiqueta: limpiaTexto(r.etiqueta) };
  const nombre = clase === 'boton' ? {} : { name: nombreLimpio(r.name), unidad: limpiaTexto(r.unidad).trim() };
  return { ...comunes, ...nombre, ...LEE[clase](r) };
}

export function nombresDe({ clase, name = '', name2 = '' }: ItemControl): string[] {
  if (clase === 'boton') return [];
  return [name, esDoble(clase) ? name2 : ''].filter(Boolean);
}

export const rotuloDe = ({ etiqueta, name, clase }: ItemControl): string => etiqueta || name || claseDe(clase)[1];

/** Every key that a control may have. */
export const CLAVES: readonly (keyof ItemControl)[] = [
  'clase',
  'etiqueta',
  'name',
  'name2',
  'unidad',
  'valor',
  'valor2',
  'inicial',
  'inicial2',
  'min',
  'max',
  'paso',
  'xmin',
  'xmax',
  'ymin',
  'ymax',
  'opciones',
  'estilo',
  'giro',
  'marcas',
  'rejilla',
  'flecha',
  'velocidad',
  'alFinal',
  'accion',
  'destino',
  'valorAccion',
];

type Avisa = (texto: string) => void;

function saneaTexto(clave: string, v: string, quien: string, avisa: Avisa): string {
  const tope = clave === 'opciones' ? TOPE_OPCIONES : TOPE_TEXTO;
  if (v.length > tope) {
    const que =
      clave === 'opciones' ? 'las opciones' : clave === 'valor' || clave === 'inicial' ? 'el texto' : 'un campo';
    avisa(`${que} de «${quien}» tenía ${v.length} caracteres y se admiten ${tope}`);
  }
  return clave === 'opciones' ? principio(v, tope) : limpiaTexto(v);
}

/** What can be a control's data at all; its values are read by `saneaItem`, which can then say what it changed. */
function sinAjenos(r: Crudo, avisa: Avisa): Crudo {
  const quien = String(r.name || r.etiqueta || 'un control').slice(0, 40);
  const entradas = CLAVES.filter((k) => Object.hasOwn(r, k)).flatMap((k): [string, unknown][] => {
    const v = r[k];
    if (typeof v === 'string') return [[k, saneaTexto(k, v, quien, avisa)]];
    return typeof v === 'boolean' || Number.isFinite(v) ? [[k, v]] : [];
  });
  return Object.fromEntries(entradas);
}

/** A panel's own keys, from any record. */
export function saneaDatos(r: Crudo, avisa: Avisa = () => undefined): DatosControles {
  const escrito = typeof r.titulo === 'object' || r.titulo === undefined ? '' : String(r.titulo);
  if (escrito.length > TOPE_TEXTO) {
    avisa(`el título de un panel de controles tenía ${escrito.length} caracteres y se admiten ${TOPE_TEXTO}`);
  }
  const lista: unknown[] = Array.isArray(r.items) ? r.items : [];
  if (lista.length > TOPE_ITEMS) {
    avisa(`un panel de controles traía ${lista.length} controles y se admiten ${TOPE_ITEMS}`);
  }
  return {
    titulo: limpiaTexto(escrito).trim() || 'Controles',
    items: lista
      .slice(0, TOPE_ITEMS)
      .filter(esObjeto)
      .map((it) => sinAjenos(it, avisa) as unknown as ItemControl),
    columnas: acota(Number.parseInt(String(r.columnas), 10) || 1, 1, 3),
  };
}
