import { acota } from '../../kits/comun';
import {
  type Amplificador,
  type ClaveOpAmp,
  type Generador,
  OpAmp,
  type PiezasOpAmp,
  type SimulacionOpAmp,
} from '../../math/circuito/opamp';
import { type ChipLab, LabRegion, type ResultadoLab } from '../../regions/lab';
import { claveDe, conLetrasQueCaben, PLANO_BAJO, SIN_EJES, si, siTex } from '../comun';
import type { ElectronicaLab } from '.';
import { colores, esquema } from './esquema';
import { type Datos, MONTAJES } from './montajes';
import { osciloscopio } from './osciloscopio';

interface Lectura {
  id: ClaveOpAmp;
  p: PiezasOpAmp;
  op: Amplificador;
  e1: Generador;
  e2: Generador;
  t1: number;
}

const CLAVES = { R1: 'R1', R2: 'R2', Rf: 'Rf', R: 'R', C: 'C', Rs: 'Rs' } as const;

function piezas(lab: ElectronicaLab, id: ClaveOpAmp): PiezasOpAmp {
  const p: PiezasOpAmp = {};
  for (const k of OpAmp.CONFIGS[id].usa) {
    p[k] = k === 'C' ? lab.numeroEn('C', 'µF') * 1e-6 : lab.numeroEn(CLAVES[k], 'ohm');
  }
  if (id === 'integrador') p.Rf = lab.numeroEn('Rfi', 'ohm', true) ?? Number.POSITIVE_INFINITY;
  return p;
}

const MILISEGUNDO = 1e-3;

/** How long a constant input is looked at: until what it does can be seen. */
function duracion(id: ClaveOpAmp, p: PiezasOpAmp, op: Amplificador, off: number): number {
  const { R = 1, C = 1, Rf = Number.POSITIVE_INFINITY, Rs = 1 } = p;
  if (id === 'integrador') return Math.min(off ? (1.3 * op.Vsat * R * C) / Math.abs(off) : 10 * R * C, 6 * Rf * C);
  if (id === 'derivador') return 6 * Rs * C;
  if (op.modo !== 'real') return MILISEGUNDO;
  const ruido = OpAmp.gananciaRuido(id, p) ?? 0;
  return Math.max((6 * ruido) / (2 * Math.PI * op.GBW!), (2.5 * op.Vsat) / op.SR!);
}

function lee(lab: ElectronicaLab): Lectura {
  const id = lab.val('cfg');
  const real = lab.val('modo') === 'real';
  const conRef = id === 'comparador' || id === 'schmitt';
  const op: Amplificador = {
    modo: real ? 'real' : 'ideal',
    Vsat: lab.numeroEn('Vsat', 'V'),
    ...(real && { GBW: lab.numeroEn('GBW', 'MHz') * 1e6, SR: lab.numeroEn('SR', 'V/µs') * 1e6 }),
    ...(conRef && { Vref: lab.numeroEn('Vref', 'V') }),
  };
  const p = piezas(lab, id);
  const error = OpAmp.valida(id, p, op);
  if (error) throw new Error(error);
  const forma = lab.val('forma');
  const offset = lab.numeroEn('off', 'V');
  const e2 = { forma: 'continua', offset: OpAmp.CONFIGS[id].entradas === 2 ? lab.numeroEn('V2', 'V') : 0 };
  if (forma === 'continua') return { id, p, op, e1: { forma, offset }, e2, t1: duracion(id, p, op, offset) };
  const f = lab.numeroEn('f', 'Hz');
  if (!(f > 0)) throw new Error('La frecuencia tiene que ser mayor que 0 (para una tensión fija elige «continua»).');
  return { id, p, op, e1: { forma, A: lab.numeroEn('A', 'V'), f, offset }, e2, t1: Number(lab.val('per')) / f };
}

/** What the output does once the start from rest is over: what is said of it tells of nothing else. */
type Regimen = Pick<SimulacionOpAmp, 'vo' | 'satura' | 'slew'>;

/** After so many windows, whatever is still on its way goes on for longer than anybody looks. */
const VUELTAS = 40;

/** Where the output has to be at each instant; null where that hangs on what was before. */
function pedida({ id, p, e1, e2 }: Lectura): ((t: number) => number) | null {
  const [v1, v2] = [OpAmp.generador(e1), OpAmp.generador(e2)];
  return OpAmp.ganancia(id, p) === null ? null : (t) => OpAmp.salidaIdeal(id, p, v1(t), v2(t))!;
}

/** The windows that follow the first one, until one is like the one before. */
function enRegimen(l: Lectura, s: SimulacionOpAmp): Regimen {
  const { id, op, e1, t1 } = l;
  const pide = pedida(l);
  // the output of an integrator is all that came since it began; that of a comparator begins at its rail
  if (id !== 'derivador' && !(pide && op.modo === 'real')) return s;
  if (e1.forma === 'continua') {
    const vo = pide?.(0) ?? 0;
    return { vo: Float64Array.of(acota(vo, -op.Vsat, op.Vsat)), satura: Number(Math.abs(vo) > op.Vsat), slew: 0 };
  }
  let r = s;
  for (let i = 0; i < VUELTAS; i++) {
    const otra = OpAmp.simula({ ...l, t1, desde: r.final });
    const igual = Math.abs(otra.final.vo - r.final.vo) <= 1e-6 * otra.vo.reduce((m, v) => Math.max(m, Math.abs(v)), 0);
    r = otra;
    if (igual) break;
  }
  return r;
}

/** Whether the supply cuts the output: one that only just reaches the rail is whole. */
function seRecorta(l: Lectura, { satura }: Regimen, { t }: SimulacionOpAmp): boolean {
  const pide = pedida(l);
  return satura > 0 && (!pide || t.some((x) => Math.abs(pide(x)) > l.op.Vsat * (1 + 1e-9)));
}

function avisos(l: Lectura, r: Regimen, s: SimulacionOpAmp): string | undefined {
  const { id, op, e1 } = l;
  const dosEstados = id === 'comparador' || id === 'schmitt';
  const dichos = [
    !dosEstados &&
      seRecorta(l, r, s) &&
      `La fórmula pide más de lo que da la alimentación: la salida se recorta en ±${si(op.Vsat, 'V', 3)}.`,
    r.slew > 0.001 &&
      !dosEstados &&
      `La salida no puede cambiar más deprisa que ${LabRegion.cif(op.SR! * 1e-6, 3)} V/µs: la señal se deforma${e1.f ? ' (baja la frecuencia o la amplitud)' : ''}.`,
    id === 'schmitt' &&
      s.vo.every((v) => v === s.vo[0]) &&
      op.modo === 'ideal' &&
      (e1.forma === 'continua'
        ? 'Una entrada continua no pasa de un umbral al otro: la salida no cambia. Elige otra forma en «generador».'
        : 'La entrada no llega a los dos umbrales: la salida no cambia. Sube la amplitud.'),
  ].filter((t) => t !== false);
  return dichos.join(' ') || undefined;
}

/** Up to where the output follows a sine without bending it; null where the supply cuts it anyway. */
function sinDeformar({ id, p, op, e1, e2 }: Lectura, fc: number): ChipLab | null {
  const V = Math.abs(OpAmp.ganancia(id, p)! * (e1.A ?? 0));
  const centro = OpAmp.salidaIdeal(id, p, e1.offset ?? 0, e2.offset)!;
  if (e1.forma !== 'seno' || V === 0 || V + Math.abs(centro) > op.Vsat) return null;
  const rot = 'sin deformarse, hasta';
  const tope = OpAmp.anchoPotencia(op.SR!, V);
  // past its bandwidth the output shrinks faster than its slope would grow
  if (tope >= fc) {
    const title =
      'al subir la frecuencia, el ancho de banda hace la señal más pequeña antes de que la salida deje de poder seguirla';
    return { rot, txt: 'cualquier frecuencia', title };
  }
  return {
    rot,
    tex: siTex(tope, 'Hz'),
    title: `el seno más rápido de ${si(V, 'V')} de amplitud que la salida puede seguir: SR/(2πV)`,
  };
}

function delReal(l: Lectura, { fc }: SimulacionOpAmp): ChipLab[] {
  if (fc === null) return [];
  const limpio = sinDeformar(l, fc);
  return [
    {
      rot: 'ancho de banda',
      tex: siTex(fc, 'Hz'),
      title: 'GBW dividido por la ganancia de ruido: más ganancia, menos ancho de banda',
    },
    ...(limpio ? [limpio] : []),
  ];
}

/** Slopes of one straight line differ by less. */
const RECTA = 1e-6;

/** The highest output. The top of a wave lies between two samples: on a parabola, or where two straight sides meet. */
function cimaDe({ op, e1 }: Lectura, vo: Float64Array): number {
  const pico = vo.reduce((m, v) => Math.max(m, v));
  const i = vo.indexOf(pico);
  const sube = (k: number): number => vo[k + 1]! - vo[k]!;
  const hasta = (cima: number): number => (cima > pico ? Math.min(cima, op.Vsat) : pico);
  if (i < 3 || i > vo.length - 4) return pico;
  const curva = sube(i) - sube(i - 1);
  if (e1.forma === 'seno') return curva ? hasta(vo[i]! - (vo[i + 1]! - vo[i - 1]!) ** 2 / (8 * curva)) : pico;
  const [izq, der] = [sube(i - 2), sube(i + 1)];
  const rectos = Math.abs(sube(i - 3) - izq) + Math.abs(sube(i + 2) - der) <= RECTA * Math.abs(izq);
  if (!rectos || !(izq * der < 0)) return pico;
  const x = (vo[i + 1]! - vo[i - 1]! - 2 * der) / (izq - der);
  return hasta(vo[i - 1]! + izq * x);
}

/**
 * A differentiator jumps with its input, and falls back between two samples. What the capacitor is behind at each jump is
 * left over R_s: the output right after the one up and the one down, null where nothing jumps.
 */
function trasSaltos({ id, p, op, e1 }: Lectura): Float64Array | null {
  if (id !== 'derivador' || op.modo !== 'ideal' || e1.forma !== 'cuadrada') return null;
  const { R = 1, C = 1, Rs = 1 } = p;
  const { A = 0, f = 0 } = e1;
  const salto = (2 * A) / (1 + Math.exp(-1 / (2 * f * Rs * C)));
  return Float64Array.of(-salto, salto).map((v) => acota((R / Rs) * v, -op.Vsat, op.Vsat));
}

/** A wave goes as far down as up, but for how it began. */
const PAREJA = 1.01;

/** How far the output goes from 0, with its sign; of a wave that goes as far both ways, its top. */
function picoDe(l: Lectura, r: Regimen): number {
  const vo = trasSaltos(l) ?? r.vo;
  const [alto, bajo] = [
    cimaDe(l, vo),
    -cimaDe(
      l,
      vo.map((v) => -v),
    ),
  ];
  return -bajo > PAREJA * alto ? bajo : alto;
}

/** An amplifier in one of its circuits, on the bench. */
export function opamp(lab: ElectronicaLab): ResultadoLab {
  const T = colores();
  const l = lee(lab);
  const { id, p, op, e1, e2, t1 } = l;
  const s = OpAmp.simula({ id, p, op, e1, e2, t1 });
  const datos: Datos = {
    ...{ p, Vsat: op.Vsat, Vref: op.Vref ?? 0, v2: e2.offset ?? 0 },
    ...{ A: Math.abs(e1.A ?? 0), f: e1.f ?? 0, off: e1.offset ?? 0 },
  };
  const { fichas, pasos, nota } = MONTAJES[id](datos);
  const { objs, vista } = esquema(id, p, op, T);
  const regimen = enRegimen(l, s);
  const aviso = avisos(l, regimen, s);
  return {
    ...(aviso && { aviso }),
    resultados: [
      ...fichas,
      {
        rot: 'la salida llega a',
        tex: siTex(picoDe(l, regimen), 'V'),
        ...(regimen !== s && { title: 'sin contar el arranque, en el que la salida parte de 0' }),
      },
      ...delReal(l, s),
    ],
    pasos,
    ...(nota && { nota }),
    objetos: conLetrasQueCaben(objs, vista, PLANO_BAJO),
    vista,
    claveVista: claveDe(vista, id),
    opcionesPlano: SIN_EJES,
    grafica: osciloscopio(s, { Vsat: op.Vsat, dosEntradas: OpAmp.CONFIGS[id].entradas === 2 }, T),
  };
}
