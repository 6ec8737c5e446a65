import type { FuncionReal } from '../../../core/evaluador/real';
import { motivoDe } from '../../../kits/comun';
import { infinitoDe } from '../../../math/calculo/eulerianas/limite';
import { type Impropia, type Integral, integra } from '../../../math/calculo/integral/integra';
import { type Metodo, riemann, type SumaRiemann } from '../../../math/calculo/riemann/sumas';
import { TexFmt } from '../../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab, type ResultadoLab } from '../../../regions/lab';
import { type Colores, funcionTex, llano, numeroTex, paraMotor, pasosDelMotor, simbolico } from '../../comun';
import type { CalculoLab } from '..';
import { equis } from '../analisis/escribe';
import { dibuja } from './dibuja';

const { cif, cifTex } = LabRegion;

interface Limite {
  x: number;
  tex: string;
}

export interface Pedido {
  f: (x: number) => number;
  a: Limite;
  b: Limite;
  I: Integral;
  suma: SumaRiemann | null;
}

function limite(lab: CalculoLab, k: 'na' | 'nb'): Limite {
  const escrito = lab.val(k);
  const infinito = infinitoDe(escrito);
  if (infinito !== null) return { x: infinito, tex: infinito > 0 ? '\\infty' : '-\\infty' };
  const x = lab.numero(k);
  return { x, tex: numeroTex(lab, escrito, x) };
}

const hacia = ({ x, lado }: Impropia): string =>
  Number.isFinite(x) ? `x → ${equis(x)} por la ${lado > 0 ? 'derecha' : 'izquierda'}` : x > 0 ? 'x → ∞' : 'x → −∞';

/** The value as a formula, and why there is none. */
function veredicto({ valor, impropias, cifras }: Integral): { tex: string; clase: string; porque?: string } {
  if (valor !== null) return { tex: cifTex(valor, cifras), clase: 'ok' };
  const malas = impropias.filter((i) => i.fin === 'diverge');
  if (malas.length) {
    const signos = new Set(malas.map((i) => i.signo));
    const unico = signos.size === 1 && !impropias.some((i) => i.fin === 'duda');
    const donde = malas.map(hacia).join(' y cuando ');
    return {
      tex: unico ? `${signos.has(1) ? '' : '-'}\\infty` : '\\text{no existe}',
      clase: 'bad',
      porque: `DIVERGE: cuando ${donde} el área crece sin cota`,
    };
  }
  const dudosas = impropias.filter((i) => i.fin === 'duda').map(hacia);
  return {
    tex: '\\text{?}',
    clase: 'warn',
    porque: `con números no se puede decidir: cuando ${dudosas[0] ?? 'x avanza'} la cuenta oscila o se asienta demasiado despacio`,
  };
}

/** The sum of the fields, where one can be made: not of an infinite interval, and not of an area that has no value. */
function sumaDe(
  lab: CalculoLab,
  f: Pedido['f'],
  a: number,
  b: number,
  I: Integral,
): { suma: SumaRiemann | null; aviso?: string } {
  const metodo = lab.val('nmet');
  const infinita = !Number.isFinite(a) || !Number.isFinite(b) || I.impropias.some((i) => i.fin === 'diverge');
  if (metodo === 'nada' || a === b || infinita) return { suma: null };
  const n = lab.entero('nn');
  if (n < 1 || n > 2000) throw new Error('Entre 1 y 2000 partes.');
  try {
    return { suma: sumada(f, a, b, n, metodo) };
  } catch (error) {
    return { suma: null, aviso: `La suma no se puede hacer: ${motivoDe(error)} Prueba con el punto medio.` };
  }
}

const FORMULAS: Readonly<Record<Metodo, string>> = {
  izq: 'h\\,\\big(f(x_0) + f(x_1) + \\dots + f(x_{n-1})\\big)',
  der: 'h\\,\\big(f(x_1) + f(x_2) + \\dots + f(x_n)\\big)',
  medio: 'h\\,\\big(f(m_1) + f(m_2) + \\dots + f(m_n)\\big), \\quad m_i = \\tfrac{x_{i-1} + x_i}{2}',
  trapecio: '\\tfrac{h}{2}\\,\\big(f(x_0) + 2f(x_1) + \\dots + 2f(x_{n-1}) + f(x_n)\\big)',
  simpson: '\\tfrac{h}{3}\\,\\big(f(x_0) + 4f(x_1) + 2f(x_2) + \\dots + 4f(x_{n-1}) + f(x_n)\\big)',
  infimo: 'h\\,\\big(\\min_{[x_0, x_1]} f + \\min_{[x_1, x_2]} f + \\dots\\big)',
  supremo: 'h\\,\\big(\\max_{[x_0, x_1]} f + \\max_{[x_1, x_2]} f + \\dots\\big)',
};

/** How often each height is counted, in units of what stands before the bracket. */
const PESOS: Readonly<Partial<Record<Metodo, { entre: number; peso(i: number): number }>>> = {
  trapecio: { entre: 2, peso: (i) => (i ? 2 : 1) },
  simpson: { entre: 3, peso: (i) => (i ? (i % 2 ? 4 : 2) : 1) },
};

/** The first heights of the sum, as they are added up by hand. */
function alturas(f: Pedido['f'], { metodo, rects, ancho, suma }: SumaRiemann): string {
  const { entre, peso } = PESOS[metodo] ?? { entre: 1, peso: () => 1 };
  const ys = rects.slice(0, 4).map((r, i) => {
    const y = TexFmt.par(cifTex(entre > 1 ? f(r.x0) : r.y, 4));
    return peso(i) > 1 ? `${peso(i)} \\cdot ${y}` : y;
  });
  const delante = entre > 1 ? `\\frac{${cifTex(ancho, 6)}}{${entre}}` : cifTex(ancho, 6);
  const resto = rects.length > 4 || entre > 1 ? ' + \\dots' : '';
  return `${delante}\\,\\big(${ys.join(' + ')}${resto}\\big) = ${cifTex(suma, 8)}`;
}

/** «suma por el punto medio», «suma inferior», «suma (trapecios)» */
const nombreDe = ({ nombre }: SumaRiemann): string =>
  nombre.startsWith('por') ? `suma ${nombre}` : (/suma \p{L}+/u.exec(nombre)?.[0] ?? `suma (${nombre})`);

/** A sum without what rounding leaves of heights that cancel. */
function sumada(f: Pedido['f'], a: number, b: number, n: number, metodo: string): SumaRiemann {
  const s = riemann(f, a, b, n, metodo);
  const talla = s.rects.reduce((t, r) => t + Math.abs(r.y), 0) * Math.abs(s.ancho);
  return Math.abs(s.suma) <= 1e-13 * talla ? { ...s, suma: 0 } : s;
}

/** How far a sum is from the integral, without what rounding leaves. */
function errorDe(suma: number, valor: number): number {
  const dif = suma - valor;
  return Math.abs(dif) <= 1e-13 * Math.abs(valor) ? 0 : dif;
}

function pasosDe({ f, a, b, I, suma }: Pedido): PasoLab[] {
  const pasos: PasoLab[] = [];
  if (suma) {
    const h = `h = \\frac{b - a}{n} = \\frac{${b.tex} - ${TexFmt.par(a.tex)}}{${suma.n}} = ${cifTex(suma.ancho, 6)}`;
    pasos.push(
      { tex: h, nota: 'El intervalo se corta en partes iguales; h es lo que mide cada una.' },
      {
        tex: `\\int_a^b f(x)\\,dx \\approx ${FORMULAS[suma.metodo]}`,
        nota: `Es la ${nombreDe(suma)}: cada parte se cambia por una figura de área conocida.`,
      },
      { tex: alturas(f, suma) },
    );
  }
  for (const i of I.impropias.slice(0, 4)) {
    const final = {
      converge: 'las porciones se apagan: CONVERGE',
      diverge: 'las porciones no se apagan: DIVERGE',
      duda: 'no queda claro',
    };
    pasos.push({
      txt: `Es impropia cuando ${hacia(i)}: se corta el área en porciones cada vez más cercanas a ese extremo y se mira si se apagan. Aquí ${final[i.fin]}.`,
    });
  }
  return pasos;
}

function chips(lab: CalculoLab, p: Pedido): ChipLab[] {
  const { f, a, b, I, suma } = p;
  const v = veredicto(I);
  const integral = `\\displaystyle\\int_{${a.tex}}^{${b.tex}} ${TexFmt.par(funcionTex(lab.val('nf')))}\\,dx`;
  const lista: ChipLab[] = [{ rot: 'integral', tex: `${integral} = ${v.tex}`, clase: v.clase }];
  if (v.porque) lista.push({ rot: 'qué pasa', txt: v.porque, clase: v.clase });
  if (suma) {
    lista.push({ rot: nombreDe(suma), tex: cifTex(suma.suma, 8) });
    if (I.valor !== null) lista.push({ rot: 'error de la suma', tex: cifTex(errorDe(suma.suma, I.valor), 3) });
  }
  const finito = Number.isFinite(a.x) && Number.isFinite(b.x) && a.x !== b.x;
  if (I.valor === null || !finito) return lista;
  const total = integra((x) => Math.abs(f(x)), Math.min(a.x, b.x), Math.max(a.x, b.x)).valor;
  if (total !== null && Math.abs(total - Math.abs(I.valor)) > 1e-6 * total) {
    lista.push({
      rot: 'área total',
      tex: cifTex(total, 8),
      title: 'contando como positiva también la de debajo del eje',
    });
  }
  lista.push({ rot: 'valor medio de f', tex: cifTex(I.valor / (b.x - a.x), 6), title: 'la integral entre b − a' });
  return lista;
}

/** The same sum with more and more pieces. */
function tabla({ f, a, b, I, suma }: Pedido): ResultadoLab['tabla'] {
  if (!suma) return undefined;
  const filas = [1, 2, 4, 8, 16].flatMap((k) => {
    const n = suma.n * k;
    if (n > 20_000) return [];
    const s = sumada(f, a.x, b.x, n, suma.metodo).suma;
    return [[n, cif(s, 9), ...(I.valor === null ? [] : [cif(errorDe(s, I.valor), 3)])]];
  });
  return { cab: ['partes', 'suma', ...(I.valor === null ? [] : ['error'])], filas };
}

/** A definite integral: its value, proper or not, and the sums that come to it. */
export function integral(lab: CalculoLab, T: Colores): ResultadoLab {
  const g: FuncionReal = lab.funcion('nf', 'x');
  const f = (x: number): number => g(x);
  const [a, b] = [limite(lab, 'na'), limite(lab, 'nb')];
  const I = integra(f, a.x, b.x);
  if (I.falta) {
    throw new Error(
      `f no tiene valor entre ${llano(I.falta[0])} y ${llano(I.falta[1])}: la integral no se puede hacer ahí.`,
    );
  }
  const { suma, aviso } = sumaDe(lab, f, a.x, b.x, I);
  const p: Pedido = { f, a, b, I, suma };
  const resultados = chips(lab, p);
  const pasos = pasosDe(p);
  const exacta = async (): Promise<Partial<ResultadoLab>> => {
    const extremo = ({ x }: Limite, k: 'na' | 'nb'): string =>
      Number.isFinite(x) ? paraMotor(lab, lab.val(k)) : x > 0 ? 'oo' : '-oo';
    const expresion = paraMotor(lab, lab.val('nf'), 'x');
    const r = await simbolico(lab, 'integral', { expresion, variable: 'x', a: extremo(a, 'na'), b: extremo(b, 'nb') });
    const dudosa = I.valor === null && !I.impropias.some((i) => i.fin === 'diverge');
    const chip = {
      rot: 'integral exacta (SymPy)',
      pide: false as const,
      tex: `\\displaystyle ${r.latex}`,
      clase: 'ancho',
    };
    const lejos =
      r.numero !== null &&
      I.valor !== null &&
      Math.abs(r.numero - I.valor) > 1e-5 * Math.max(Math.abs(r.numero), 1e-300);
    return {
      // what the numbers could not tell gives way to the answer
      resultados: [
        ...(dudosa && (r.numero !== null || /diverge/.test(r.latex ?? '')) ? resultados.slice(2) : resultados),
        chip,
      ],
      pasos: [...pasos, ...pasosDelMotor(r)],
      ...(lejos && { aviso: `La cuenta con números se queda corta aquí: vale la exacta, ${cif(r.numero, 8)}.` }),
    };
  };
  return {
    resultados,
    aviso,
    tabla: tabla(p),
    pasos,
    ...dibuja(p, T),
    pendiente: exacta().catch(() => undefined),
  };
}
