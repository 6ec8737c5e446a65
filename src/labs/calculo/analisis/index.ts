import type { FuncionReal } from '../../../core/evaluador/real';
import { esAsintota } from '../../../math/curvas/funciones/asintotas';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import {
  type Colores,
  derivadasEscritas,
  derivadaTex,
  fraccionEscrita,
  funcionTex,
  llano,
  polosEscritos,
  suma,
} from '../../comun';
import type { CalculoLab } from '..';
import { deriva2 } from '../numerico/derivadas';
import { type Analisis, analiza, type Pieza, type Tramo, une } from '../numerico/estudio';
import { analizaRacional } from '../numerico/racional';
import { dibuja } from './dibuja';
import { equis, equisTex, intervalo, lista, punto, union } from './escribe';
import { pendiente } from './pendiente';

const { cif } = LabRegion;

/** Pieces that go on in the same way, as intervals. `rotos`: where they are told apart all the same. */
const donde = ({ piezas, eventos }: Analisis, vale: (p: Pieza) => boolean, rotos: readonly number[] = []): Tramo[] =>
  une(piezas.filter(vale), ({ q }) => !rotos.includes(q) && !eventos.some((e) => e.tipo === 'salto' && e.x === q));

const titulo = (txt: string): ChipLab => ({ txt, clase: 'titulo' });

function asintotas({ eventos, asintotas: rectas }: Analisis): ChipLab[] {
  const verticales = eventos.filter(esAsintota);
  return [
    ...(verticales.length
      ? [{ rot: 'asíntotas verticales', txt: lista(verticales.map((e) => `x = ${equis(e.x)}`)), clase: 'warn' }]
      : []),
    ...rectas.map(({ m, n, lados }) => ({
      rot: m === 0 ? 'asíntota horizontal' : 'asíntota oblicua',
      tex: `y = ${suma([
        [m, 'x'],
        [n, ''],
      ])}`,
      title: `cuando x → ${lados.join(' y x → ')}`,
    })),
  ];
}

const SIMETRIAS = { par: 'par: f(−x) = f(x)', impar: 'impar: f(−x) = −f(x)' };

function chips(f: FuncionReal, A: Analisis, fTex: string): ChipLab[] {
  const { dominio, raices, nula, eventos, extremos, inflexiones } = A;
  const [max, min] = (['max', 'min'] as const).map((t) => extremos.filter((e) => e.tipo === t));
  const de = (tipo: 'hueco' | 'salto'): string[] =>
    eventos.filter((e) => e.tipo === tipo).map((e) => `x = ${equis(e.x)}`);
  const ceros = [...nula.map((t) => `todo ${intervalo(t)}`), ...raices.map((x) => `x = ${equis(x)}`)];
  const y0 = dominio.some(({ p, q, cp, cq }) => (p < 0 || (cp && p === 0)) && (q > 0 || (cq && q === 0))) ? f(0) : NaN;
  const si = (rot: string, txt: string, clase?: string): ChipLab[] =>
    txt ? [{ rot, txt, ...(clase && { clase }) }] : [];
  const [sube, baja] = [donde(A, (p) => p.pendiente > 0), donde(A, (p) => p.pendiente < 0)];
  const plana = donde(A, (p) => p.pendiente === 0);
  const [arriba, abajo] = [1, -1].map((s) => donde(A, (p) => p.curvatura === s, A.picos)) as [Tramo[], Tramo[]];
  const entera = (t: readonly Tramo[]): boolean => union(t) === union(dominio);
  return [
    titulo('La función'),
    { rot: 'f(x)', dado: true, tex: fTex },
    { rot: 'dominio', txt: union(dominio) },
    { rot: 'corta al eje x', txt: lista(ceros) || 'no lo corta' },
    ...(Number.isFinite(y0) ? [{ rot: 'corta al eje y', txt: `y = ${llano(y0)}` }] : []),
    ...(A.simetria ? [{ rot: 'simetría', txt: SIMETRIAS[A.simetria] }] : []),
    ...asintotas(A),
    ...si('sin valor en', lista(de('hueco')), 'warn'),
    ...si('saltos', lista(de('salto')), 'warn'),
    ...(entera(A.continua) && entera(A.derivable)
      ? [{ rot: 'continua y derivable', txt: 'en todo su dominio' }]
      : [
          { rot: 'continua en', txt: entera(A.continua) ? 'todo su dominio' : union(A.continua) },
          { rot: 'derivable en', txt: union(A.derivable) },
        ]),
    titulo('Crece y decrece'),
    ...si('crece en', sube.length ? union(sube) : '', 'ok'),
    ...si('decrece en', baja.length ? union(baja) : '', 'bad'),
    ...si('constante en', plana.length ? union(plana) : ''),
    ...si('máximos relativos', lista(max!.map(punto)), 'ok'),
    ...si('mínimos relativos', lista(min!.map(punto)), 'bad'),
    ...(arriba.length || abajo.length ? [titulo('Curvatura')] : []),
    ...si('∪ hacia arriba en', arriba.length ? union(arriba) : ''),
    ...si('∩ hacia abajo en', abajo.length ? union(abajo) : ''),
    ...si('puntos de inflexión', lista(inflexiones.map(punto))),
  ];
}

const signo = (s: number): string => (s > 0 ? '+' : s < 0 ? '−' : '0');
const FLECHAS = new Map([
  [1, '↗ crece'],
  [-1, '↘ decrece'],
  [0, '→ constante'],
]);
const FORMAS = new Map([
  [1, ', ∪'],
  [-1, ', ∩'],
  [0, ''],
]);

const tabla = ({ piezas }: Analisis): ResultadoLab['tabla'] => ({
  dadas: [],
  cab: ['x en', 'f′', 'f″', 'la curva'],
  filas: piezas
    .slice(0, 40)
    .map((p) => [
      `(${equis(p.p)}; ${equis(p.q)})`,
      signo(p.pendiente),
      signo(p.curvatura),
      `${FLECHAS.get(p.pendiente)}${FORMAS.get(p.curvatura)}`,
    ]),
});

/** f″(x), and 0 where it is nothing beside what it is `lejos` from there: at the foot of x⁴ it tells nothing. */
function segundaEn(f: FuncionReal, x: number, lejos: number): number {
  const [aqui, ...lados] = [x, x - lejos, x + lejos].map((z) => deriva2(f, z)) as [number, number, number];
  return Math.abs(aqui) > 1e-4 * Math.max(...lados.map(Math.abs).filter(Number.isFinite)) ? aqui : 0;
}

const CAMBIA = 'la curva pasa de doblarse hacia un lado a doblarse hacia el otro.';

/** Where f″ changes its sign, and how: through 0, by a leap, or only where the curve breaks. */
function pasosDeInflexion({ inflexiones, bruscas, piezas }: Analisis, igualA: Iguales): PasoLab[] {
  const lisas = inflexiones.filter(({ x }) => !bruscas.includes(x));
  const pasos: PasoLab[] = lisas.length
    ? [{ tex: `f''(x) = 0 \\;\\Rightarrow\\; ${igualA(lisas)}`, nota: `f″ cambia de signo: ${CAMBIA}` }]
    : [];
  if (bruscas.length) {
    const donde = lista(bruscas.map((x) => `x = ${equis(x)}`));
    pasos.push({ txt: `En ${donde} no hay f″, pero su signo cambia de un lado al otro: ${CAMBIA}` });
  }
  if (pasos.length) return pasos;
  const dos = [1, -1].every((s) => piezas.some((p) => p.curvatura === s));
  return [
    {
      txt: dos
        ? 'f″ solo cambia de signo donde la curva se rompe o hace un pico: ahí no hay puntos de inflexión.'
        : 'f″ no cambia de signo dentro del dominio: no hay puntos de inflexión.',
    },
  ];
}

type Iguales = (ps: readonly { x: number }[]) => string;

function pasosDe(f: FuncionReal, A: Analisis): PasoLab[] {
  const { a, b, extremos, llanos, picos, piezas } = A;
  if (piezas.every((p) => p.pendiente === 0))
    return [{ txt: 'La función es constante a trozos: f′ = 0 donde existe.' }];
  const criticos = [...extremos.filter((e) => !e.pico), ...llanos].sort((p, q) => p.x - q.x);
  const igualA: Iguales = (ps) =>
    ps
      .slice(0, 8)
      .map((p) => `x = ${equisTex(p.x)}`)
      .join(',\\quad ') + (ps.length > 8 ? ',\\ \\dots' : '');
  const pasos: PasoLab[] = [
    criticos.length
      ? {
          tex: `f'(x) = 0 \\;\\Rightarrow\\; ${igualA(criticos)}`,
          nota: 'Donde la tangente es horizontal puede haber un máximo o un mínimo.',
        }
      : { txt: 'f′ no se anula en el intervalo: no hay tangentes horizontales.' },
  ];
  for (const { x, y, tipo, pico } of extremos.slice(0, 6)) {
    const lados =
      tipo === 'max'
        ? 'f′ pasa de + a −: la curva sube y luego baja, es un MÁXIMO'
        : 'f′ pasa de − a +: la curva baja y luego sube, es un MÍNIMO';
    const dobla = pico ? 0 : segundaEn(f, x, 0.02 * (b - a));
    const segunda = dobla ? ` También lo dice f″(${equis(x)}) ≈ ${cif(dobla, 4)} ${dobla > 0 ? '> 0' : '< 0'}.` : '';
    pasos.push({
      tex: `f(${equisTex(x)}) = ${equisTex(y)}`,
      nota: `${lados}${pico ? ', en pico (ahí no hay derivada)' : ''}.${segunda}`,
    });
  }
  for (const { x } of llanos.slice(0, 3)) {
    pasos.push({ tex: `f'(${equisTex(x)}) = 0`, nota: 'f′ no cambia de signo: ni máximo ni mínimo, solo un escalón.' });
  }
  if (picos.length) {
    pasos.push({
      txt: `En ${lista(picos.map((x) => `x = ${equis(x)}`))} las pendientes de los dos lados son distintas: f no es derivable ahí.`,
    });
  }
  return [...pasos, ...pasosDeInflexion(A, igualA)];
}

/** f′ and f″ written out, so that the study can be followed by hand. */
async function conDerivadas(lab: CalculoLab, pasos: PasoLab[]): Promise<Partial<ResultadoLab>> {
  const escrita = lab.val('af');
  const derivada = (orden: number): Promise<string> => derivadaTex(lab, escrita, 'x', { orden });
  const [una, dos] = [await derivada(1), await derivada(2)];
  return {
    pasos: [
      { tex: `f'(x) = ${una}` },
      { tex: `f''(x) = ${dos}`, nota: 'El signo de f′ dice si f crece; el de f″, hacia dónde se dobla.' },
      ...pasos,
    ],
  };
}

/** The study of a function on an interval. */
export function analisis(lab: CalculoLab, T: Colores): ResultadoLab {
  const f = lab.funcion('af', 'x');
  const [a, b] = [lab.numero('aa'), lab.numero('ab')];
  if (!(b > a)) throw new Error('El intervalo debe tener «desde» < «hasta».');
  const escrita = fraccionEscrita(lab, lab.val('af'));
  const A =
    (escrita && analizaRacional(escrita, a, b)) ??
    analiza((x) => f(x), a, b, derivadasEscritas(lab, lab.val('af')), polosEscritos(lab, lab.val('af'), [a, b]));
  if (!A.dominio.length)
    throw new Error(`f no tiene ningún valor entre ${llano(a)} y ${llano(b)}: prueba otro intervalo.`);
  const pasos = pasosDe(f, A);
  const recta = pendiente(lab, f, [a, b], T);
  const dibujo = dibuja(f, A, T);
  const estrecha = A.piezas.length > 12 && A.piezas.some((p) => p.q - p.p < (b - a) / 300);
  return {
    resultados: [...recta.resultados, ...chips(f, A, funcionTex(lab.val('af')))],
    aviso: estrecha
      ? 'La curva cambia demasiado deprisa en algún sitio: puede haber más ceros y extremos de los que se ven. Estudia un intervalo más corto.'
      : undefined,
    tabla: tabla(A),
    pasos,
    ...dibujo,
    objetos: [...(dibujo.objetos ?? []), ...recta.objetos],
    nota: `Todo lo anterior vale para x entre ${equis(a)} y ${equis(b)}; las asíntotas horizontales y oblicuas, para x muy grande.`,
    pendiente: conDerivadas(lab, pasos).catch(() => undefined),
  };
}
