import type { RegionRecord } from '../../core/documento/tipos';
import { colorBueno, comoTexto, esObjeto, type Objeto } from '../../core/hoja';
import { nombreGuardado } from '../../math/formulas/lectura-llana';
import { saneaCamara } from './camara';
import { CAMPOS, ESCALAS, esEjemplo, plantillaDe } from './plantillas';
import type { CampoEjemplo, DatosPlot3D, Eje, Opciones3D, Trazo3D } from './tipos';

/** Traces of a file, at most: each may be a surface. */
const MAX_TRAZOS = 60;
const [MAX_LADO, MAX_CURVA] = [200, 4000];

const numero = (v: unknown): number =>
  typeof v === 'number' || (typeof v === 'string' && v.trim() !== '') ? Number(v) : Number.NaN;

const finito = <T>(v: unknown, defecto: T): number | T => (Number.isFinite(numero(v)) ? numero(v) : defecto);

const positivo = (v: unknown, defecto: number): number => (numero(v) > 0 ? finito(v, defecto) : defecto);

const entero = (v: unknown, defecto: number, min: number, max: number): number =>
  Math.min(max, Math.max(min, Math.round(finito(v, defecto) || defecto)));

function ejeDe(v: unknown, tipo: string): Eje {
  return v === 'y' || (v === 'z' && tipo === 'corte') ? v : 'x';
}

/** Records of before tell no examples: what looks like the one of its kind is taken for it. */
function ejemplosDe(t: Readonly<Objeto>, tipo: string): CampoEjemplo[] {
  const { ejemplos } = t;
  if (Array.isArray(ejemplos)) return CAMPOS.filter((c) => ejemplos.includes(c));
  const intactos = plantillaDe(tipo).campos.filter(({ campo, ejemplo }) => comoTexto(t[campo]).trim() === ejemplo);
  return intactos.map(({ campo }) => campo);
}

/** A trace from any record, complete. */
export function saneaTrazo(t: Readonly<Objeto>): Trazo3D {
  const tipo = comoTexto(t.tipo) || 'sup';
  const { rango } = plantillaDe(tipo);
  const opacidad = numero(t.opacidad);
  return {
    tipo,
    expr: comoTexto(t.expr),
    expr2: comoTexto(t.expr2),
    expr3: comoTexto(t.expr3),
    datos: comoTexto(t.datos),
    ejemplos: ejemplosDe(t, tipo),
    u: nombreGuardado(t.u, rango.u),
    v: nombreGuardado(t.v, rango.v),
    u0: finito(t.u0, rango.u0),
    u1: finito(t.u1, rango.u1),
    v0: finito(t.v0, rango.v0),
    v1: finito(t.v1, rango.v1),
    nu: entero(t.nu, rango.nu, 2, tipo === 'curva' ? MAX_CURVA : MAX_LADO),
    nv: entero(t.nv, rango.nv, 1, MAX_LADO),
    escala: ESCALAS.find((e) => e === t.escala) ?? '',
    color: colorBueno(t.color) ? String(t.color) : null,
    opacidad: opacidad > 0 && opacidad <= 1 ? opacidad : 1,
    malla: Boolean(t.malla),
    soloMalla: Boolean(t.soloMalla),
    contornos: Boolean(t.contornos),
    proyecta: Boolean(t.proyecta),
    invertida: Boolean(t.invertida),
    label: comoTexto(t.label),
    visible: t.visible !== false,
    eje: ejeDe(t.eje, tipo),
    grosor: positivo(t.grosor, 3),
    tamPunto: positivo(t.tamPunto, 4),
    escalaCono: positivo(t.escalaCono, 0.5),
    w0: finito(t.w0, null),
    w1: finito(t.w1, null),
    nivel0: finito(t.nivel0, null),
    nivel1: finito(t.nivel1, null),
    nivelPaso: finito(t.nivelPaso, null),
  };
}

/** The trace with the examples of its kind, except where the user wrote something. */
export function conEjemplos(t: Trazo3D): Trazo3D {
  const libres = CAMPOS.filter((c) => t[c].trim() === '' || (t.ejemplos.includes(c) && esEjemplo(t[c])));
  const nuevos = plantillaDe(t.tipo).campos.filter(({ campo }) => libres.includes(campo));
  return {
    ...t,
    ...Object.fromEntries(libres.map((c) => [c, ''])),
    ...Object.fromEntries(nuevos.map(({ campo, ejemplo }) => [campo, ejemplo])),
    ejemplos: nuevos.map(({ campo }) => campo),
  };
}

export const trazoNuevo = (tipo = 'sup', vacio = false): Trazo3D => {
  const t = saneaTrazo({ tipo });
  return vacio ? t : conEjemplos(t);
};

function opciones(v: unknown): Opciones3D {
  const o = esObjeto(v) ? v : {};
  return {
    titulo: comoTexto(o.titulo),
    xlab: comoTexto(o.xlab) || 'x',
    ylab: comoTexto(o.ylab) || 'y',
    zlab: comoTexto(o.zlab) || 'z',
    proyeccion: o.proyeccion === 'orthographic' ? 'orthographic' : 'perspective',
    aspecto: o.aspecto === 'data' || o.aspecto === 'auto' ? o.aspecto : 'cube',
    ejes: o.ejes !== false,
    leyenda: o.leyenda !== false,
    barra: o.barra !== false,
    mismaEscala: Boolean(o.mismaEscala),
  };
}

/** The region's own keys, complete and clean, from any record; `avisa` takes what was cut. */
export function normaliza(r: Readonly<RegionRecord>, avisa: (texto: string) => void = () => undefined): DatosPlot3D {
  const lista = (Array.isArray(r.traces) ? r.traces : []).filter(esObjeto);
  if (lista.length > MAX_TRAZOS) avisa(`una gráfica 3D tenía ${lista.length} trazos y se admiten ${MAX_TRAZOS}`);
  const traces = lista.slice(0, MAX_TRAZOS).map(saneaTrazo);
  return {
    traces: traces.length > 0 ? traces : [trazoNuevo()],
    opts: opciones(r.opts),
    camara: saneaCamara(r.camara),
  };
}
