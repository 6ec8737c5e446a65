import type { PiezaGrafica, TrazoGrafica, VistaGrafica } from '../../core/ajenos';
import type { RegionRecord } from '../../core/documento';
import { colorBueno, comoTexto, esObjeto, type Objeto, textoHasta } from '../../core/hoja';
import { mismosDatos } from '../../kits/comun';
import { METODOS } from '../../math/calculo/riemann/sumas';
import { DE_DATOS, trazo } from '../../math/curvas/plot-comando/trazo';
import { nombreGuardado } from '../../math/formulas/lectura-llana';
import { ejemploDe, plantillaDe } from './ejemplos';
import type { DatosPlot, Marcador, OpcionesPlot } from './tipos';
import { MANDOS } from './ventana';

/** Far more than a class draws in one plot; thousands would stop the page. */
const MAX_TRAZOS = 100;
const MAX_PIEZAS = 50;

export const VISTA: VistaGrafica = {
  x0: -6,
  x1: 6,
  y0: -4,
  y1: 4,
  auto: true,
  iguales: false,
  logx: false,
  logy: false,
  aMano: [],
};

const OPCIONES: OpcionesPlot = {
  titulo: '',
  rejilla: true,
  menor: true,
  ejes: true,
  reglas: true,
  leyenda: true,
  rotulos: true,
  polar: false,
  intersec: false,
  xlab: '',
  ylab: '',
};

const finito = (v: unknown): number | null => (typeof v === 'number' && Number.isFinite(v) ? v : null);
const entrada = (v: unknown): string | number | null => (typeof v === 'string' ? v : finito(v));

/** A curve of a kind with nothing in it yet. */
export function trazoNuevo(tipo = 'fx'): TrazoGrafica {
  const { variable, variable2 = 'y', t0 = null, t1 = null } = plantillaDe(tipo);
  return trazo(tipo, { variable, variable2, t0, t1 });
}

/** The same curve with the example of a kind; its look, name and unit stay. */
export function conEjemplo(t: TrazoGrafica, tipo: string = t.tipo): TrazoGrafica {
  const { color, grosor, style, alpha, marcador, label, visible, xunit } = t;
  const suyo = structuredClone(ejemploDe(tipo)?.trazo ?? {});
  return {
    ...trazoNuevo(tipo),
    ...suyo,
    color,
    grosor,
    style,
    alpha,
    marcador,
    label,
    visible,
    xunit,
  };
}

const contenido = (t: Partial<TrazoGrafica>): string => ((DE_DATOS.has(t.tipo ?? '') ? t.datos : t.expr) ?? '').trim();

/** The curve holds nothing of the user's: nothing at all, or its kind's example. */
export function esEjemploODeNada(t: TrazoGrafica): boolean {
  const ejemplo = ejemploDe(t.tipo)?.trazo;
  if (!ejemplo) return !t.expr && !t.datos;
  if (t.tipo === 'trozos') {
    return t.piezas.every((p) => !p.expr) || mismosDatos(t.piezas, ejemplo.piezas);
  }
  const suyo = contenido(t);
  return !suyo || suyo === contenido({ ...ejemplo, tipo: t.tipo });
}

/** What somebody typed for another kind, which the curve had on its way to this one; no field shows it now. */
export const conOtroContenido = (t: TrazoGrafica): boolean =>
  !contenido(t) && (DE_DATOS.has(t.tipo) ? t.expr : t.datos).trim() !== '';

function pieza(p: Readonly<Objeto>): PiezaGrafica {
  return {
    expr: comoTexto(p.expr),
    a: entrada(p.a) ?? '',
    b: entrada(p.b) ?? '',
    ia: p.ia !== false,
    ib: p.ib !== false,
  };
}

/** Characters of an expression and of a list of data. */
const TOPES = { expr: 5000, datos: 500_000 };

/** A curve from outside, complete and of the right kinds. A kind that nobody knows here stays as it came. */
export function saneaTrazo(t: Readonly<Objeto>, avisa?: (texto: string) => void): TrazoGrafica {
  const tipo = comoTexto(t.tipo) || 'fx';
  const de = plantillaDe(tipo);
  const n = finito(Number(t.n ?? 0)) ?? 0;
  const grosor = finito(t.grosor) ?? 0;
  return {
    ...(t as object),
    tipo,
    expr: textoHasta(t.expr, TOPES.expr, 'la fórmula de una gráfica', avisa),
    expr2: textoHasta(t.expr2, TOPES.expr, 'la fórmula de una gráfica', avisa),
    datos: textoHasta(t.datos, TOPES.datos, 'los datos de una gráfica', avisa),
    variable: nombreGuardado(t.variable, de.variable),
    variable2: nombreGuardado(t.variable2, de.variable2 ?? 'y'),
    t0: finito(t.t0),
    t1: finito(t.t1),
    n: tipo === 'riemann' && !(n > 0) ? 8 : n,
    piezas: (Array.isArray(t.piezas) ? t.piezas : []).filter(esObjeto).slice(0, MAX_PIEZAS).map(pieza),
    color: colorBueno(t.color) ? t.color.trim() : null,
    grosor: grosor > 0 ? Math.min(grosor, 40) : 2.2,
    style: comoTexto(t.style) || 'solid',
    alpha: Math.min(1, Math.max(0, finito(t.alpha) ?? 1)),
    marcador: comoTexto(t.marcador) || 'ninguno',
    label: textoHasta(t.label, TOPES.expr, 'el rótulo de una gráfica', avisa),
    xunit: comoTexto(t.xunit),
    visible: t.visible !== false,
    notables: t.notables === true,
    asintotas: t.asintotas === true,
    relleno: t.relleno === true,
    metodo: Object.hasOwn(METODOS, comoTexto(t.metodo)) ? comoTexto(t.metodo) : 'izq',
    ...(t.dist !== undefined && { dist: comoTexto(t.dist) }),
    ...Object.fromEntries(
      ['par1', 'par2', 'par3', 'desde', 'hasta'].filter((k) => t[k] !== undefined).map((k) => [k, entrada(t[k])]),
    ),
  };
}

const orden = (a: number, b: number): boolean => b > a;

/** A window from outside: edges that are none, or that leave no room between them, are the usual ones. */
function saneaVista(v: unknown, de: VistaGrafica = VISTA): VistaGrafica {
  if (!esObjeto(v)) return { ...de };
  const lado = (k: 'x0' | 'x1' | 'y0' | 'y1'): number => finito(v[k]) ?? de[k];
  const [x0, x1, y0, y1] = [lado('x0'), lado('x1'), lado('y0'), lado('y1')];
  const si = (k: 'auto' | 'iguales' | 'logx' | 'logy'): boolean => (typeof v[k] === 'boolean' ? v[k] : de[k]);
  return {
    ...(orden(x0, x1) ? { x0, x1 } : { x0: de.x0, x1: de.x1 }),
    ...(orden(y0, y1) ? { y0, y1 } : { y0: de.y0, y1: de.y1 }),
    auto: si('auto'),
    iguales: si('iguales'),
    logx: si('logx'),
    logy: si('logy'),
    ...(v.crece === true && { crece: true }),
    ...(Array.isArray(v.aMano) && { aMano: MANDOS.filter((k) => (v.aMano as unknown[]).includes(k)) }),
  };
}

function saneaOpciones(o: unknown): OpcionesPlot {
  if (!esObjeto(o)) return { ...OPCIONES };
  const propias = Object.entries(OPCIONES).map(([k, omision]) => [
    k,
    typeof omision === 'string' ? comoTexto(o[k]) : typeof o[k] === 'boolean' ? o[k] : omision,
  ]);
  return { ...o, ...Object.fromEntries(propias) } as OpcionesPlot;
}

function saneaMarcador(m: unknown): Marcador | null {
  const x = esObjeto(m) ? finito(m.x) : null;
  if (!esObjeto(m) || x === null) return null;
  const trace = Math.max(0, Math.trunc(finito(m.trace) ?? 0));
  return { trace, x, tangente: m.tangente === true, normal: m.normal === true, derivada: m.derivada !== false };
}

/** A plot's own keys from any record. One without curves is new: it shows the first example. */
export function validateData(r: RegionRecord, avisa: (texto: string) => void = () => {}): DatosPlot {
  const todos = (Array.isArray(r.traces) ? r.traces : []).filter(esObjeto);
  if (todos.length > MAX_TRAZOS) avisa(`una gráfica tenía ${todos.length} trazos y se admiten ${MAX_TRAZOS}`);
  const traces = todos.slice(0, MAX_TRAZOS).map((t) => saneaTrazo(t, avisa));
  const nueva = traces.length === 0;
  const [x0, x1, y0, y1] = ejemploDe('fx')!.vista;
  return {
    traces: nueva ? [saneaTrazo({ ...conEjemplo(trazoNuevo()) })] : traces,
    view: saneaVista(r.view, nueva && !r.view ? { ...VISTA, x0, x1, y0, y1 } : VISTA),
    opts: saneaOpciones(r.opts),
    marker: saneaMarcador(r.marker),
  };
}
