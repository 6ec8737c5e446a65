import { coma } from '../../core/comun/texto';
import { nameToLatex } from '../../core/escritura';
import type { Ambito } from '../../core/evaluador/contexto';
import { isQuantity } from '../../core/evaluador/valores';
import { conLocales } from '../../core/grafo/ambito';
import type { EspecGrafo } from '../../core/grafo/tipos';
import { dimEq } from '../../core/unidades/dimension';
import { format } from '../../core/unidades/formato';
import { parseUnit } from '../../core/unidades/lee';
import { scalar } from '../../core/unidades/magnitud';
import { Quantity } from '../../core/unidades/tipos';
import { mismosDatos, motivoDe } from '../../kits/comun';
import { graficaDespeje } from '../../math/algebra/operaciones/ejecuta/grafica-despeje';
import { conSuUnidad, esAngulo, type Miden, queMiden } from '../../math/algebra/sympy/formula/miden';
import { SoloNumerico } from '../../math/algebra/sympy/texto/faltas';
import { nombrePy } from '../../math/algebra/sympy/texto/nombres';
import type { Exito, Fallo, Tarea } from '../../math/algebra/sympy/tipos';
import {
  avisoDeMiles,
  botonDeMiles,
  milesConPunto,
  nombreDeHoja,
  sinPuntoDeMiles,
} from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import { barre, DESDE, HASTA } from './barrido';
import { comoSeVe } from './busca';
import { comoSeEscribio, incognitasDe, lecturas, leeEcuaciones, NoEsta, type Plan, planea } from './ecuaciones';
import { Encargo } from './encargo';
import { FormularioEcuaciones } from './formulario-ecuaciones';
import { valeAhora } from './huella';
import type { SolveRegion } from './region';
import { type Evaluada, enEspera, fallida, lograda } from './respuesta';
import { comprueba, conLasDemas, decimales, publicables } from './soluciones';
import type { Accion, Hecha, Modo, Solucion } from './tipos';

const BARRIDO = 'barrido';
const LETRAS_MAX = 10;

/** Letters that a law takes for granted: how they are read and written. */
const DE_LIBRO: Readonly<Record<string, readonly [texto: string, latex: string]>> = {
  g: ['9,8 m/s²', '9{,}8\\,\\mathrm{m/s^2}'],
  c: ['3·10⁸ m/s', '3\\cdot10^8\\,\\mathrm{m/s}'],
  G: ['6,674·10⁻¹¹ N·m²/kg²', '6{,}674\\cdot10^{-11}\\,\\mathrm{N\\cdot m^2/kg^2}'],
};

/** Roots that only a look at the numbers could find. */
interface Aproximadas {
  ok: true;
  operacion: typeof BARRIDO;
  raices: number[];
}

type Contestada = Exito | Fallo | Aproximadas;

const esFinito = (x: number | null): x is number => typeof x === 'number' && Number.isFinite(x);

const cuantas = (n: number): string => (n === 1 ? '1 solución' : `${n} soluciones`);

const NOTA_SI = 'Los valores con unidad han entrado en el SI, y la respuesta sale también en él, sin unidad.';

/** Equations for unknowns: the engine solves them, or a sweep finds their roots. */
export class ModoEcuacion implements Modo {
  private readonly encargo = new Encargo<Contestada>();
  private readonly formulario: FormularioEcuaciones;

  constructor(private readonly r: SolveRegion) {
    this.formulario = new FormularioEcuaciones(r);
  }

  construye(): HTMLElement {
    return this.formulario.construye();
  }
  enfoca(): void {
    this.formulario.enfoca();
  }
  insert(latex: string): void {
    this.formulario.insert(latex);
  }
  recoge(): void {
    this.formulario.recoge();
  }
  alDia(claves: ReadonlySet<string>): boolean {
    return this.formulario.alDia(claves);
  }
  olvida(): void {
    this.encargo.olvida();
  }

  espec(): Omit<EspecGrafo, 'evalFn'> {
    const { ahora } = this.r;
    const letras = incognitasDe(ahora.find);
    const writes = ahora.name
      ? nombreDeHoja(ahora.name)
      : (this.escritos.get(ahora.find) ?? letras.filter((n) => nombreDeHoja(n)));
    try {
      const leidas = leeEcuaciones(this.r, ahora);
      // a name that was parted is whole again once the sheet defines it
      return { writes, ...lecturas(leidas, letras), posibles: leidas.partidas };
    } catch {
      return { writes };
    }
  }

  calcula(ambito: Ambito): Evaluada {
    const { ahora } = this.r;
    if (ahora.given.every((g) => !g.trim())) {
      return enBlanco('escribe una ecuación en «Dado» (x^2 - 5x + 6 = 0, v = v_0 + a t…) y la incógnita en «Buscar»');
    }
    let plan: Plan;
    try {
      plan = planea(this.r, ahora, ambito);
    } catch (error) {
      if (error instanceof SoloNumerico) return this.soloConNumeros(ambito, error.message);
      return fallida(motivoDe(error), [], error instanceof NoEsta ? this.otrasLetras(error.letras) : []);
    }
    const clave = JSON.stringify(plan.tarea);
    const contestada = this.encargo.de(clave);
    if (contestada) return this.muestra(plan, contestada);
    this.encargo.pide(
      clave,
      (sigue) => this.pregunta(plan, ambito, sigue),
      () => this.r.alLlegar(),
    );
    return enEspera('el bloque de resolución', 'resolviendo…', true);
  }

  /** Buttons that ask for one of the letters that are there. */
  private otrasLetras(letras: readonly string[]): Accion[] {
    return letras.slice(0, LETRAS_MAX).map((letra) => ({
      icono: 'fa-magnifying-glass',
      texto: comoSeVe(letra),
      titulo: `Buscar ${comoSeVe(letra)}`,
      hace: () => this.r.commit({ find: comoSeVe(letra) }, 'Elegir la incógnita'),
    }));
  }

  /** 1.250 was read as 1,25: one press makes it one thousand two hundred and fifty. */
  private sinMiles(): Accion[] {
    const juntas = this.r.ahora.given.join(' ; ');
    if (milesConPunto(juntas).length === 0) return [];
    const hace = (): void =>
      this.r.commit({ given: this.r.ahora.given.map(sinPuntoDeMiles) }, 'Quitar el punto de los miles');
    return [{ icono: 'fa-pen', texto: botonDeMiles(juntas), titulo: 'El punto se leyó como coma decimal', hace }];
  }

  /** g without a value, and the one that every book gives it. */
  private conSuValor(letra: string): Accion[] {
    const valor = Object.hasOwn(DE_LIBRO, letra) ? DE_LIBRO[letra]! : null;
    if (!valor) return [];
    const hace = (): void =>
      this.r.commit({ given: [...this.r.ahora.given, `${letra}=${valor[1]}`] }, 'Añadir una ecuación');
    return [{ icono: 'fa-plus', texto: `${letra} = ${valor[0]}`, titulo: `Añadir el valor de ${letra}`, hace }];
  }

  /** Step by step first, then by every way there is, and last by the numbers. */
  private async pregunta(
    { tarea, alterna, ecuaciones, incognitas }: Plan,
    ambito: Ambito,
    sigue: () => boolean,
  ): Promise<Contestada> {
    const motor = TORV.SymPy;
    if (!motor) return { ok: false, error: 'El motor simbólico no está cargado en esta página: recárgala con F5.' };
    const r = await motor.calcula(tarea, sigue);
    if (r.ok || !sigue() || motor.estado() !== 'listo') return r;
    const otra = alterna && (await motor.calcula(alterna, sigue));
    if (otra?.ok) {
      const nota = 'Sin pasos: esta ecuación no se deja despejar operación a operación.';
      return { ...otra, nota: [otra.nota, otra.pasos.length === 0 && nota].filter(Boolean).join(' · ') || null };
    }
    const [letra, mas] = incognitas;
    if (ecuaciones.length !== 1 || mas || ecuaciones[0]!.op !== '=') return r;
    const raices = barre(ecuaciones[0]!, letra!, ambito);
    return raices.length > 0 ? { ok: true, operacion: BARRIDO, raices } : r;
  }

  /** Equations with functions that only calculate: the same sweep serves until something that they read changes. */
  private barridas: { clave: string; raices: number[] } | null = null;

  private soloConNumeros(ambito: Ambito, motivo: string): Evaluada {
    const leidas = leeEcuaciones(this.r, this.r.ahora);
    const incognitas = incognitasDe(this.r.ahora.find);
    const [ecuacion, otra] = leidas.ecuaciones;
    if (!ecuacion || otra || incognitas.length !== 1 || ecuacion.op !== '=') return fallida(motivo);
    const { reads, funcs } = lecturas(leidas, incognitas);
    const valores = [...reads, ...funcs].map((n) => valeAhora(ambito, n));
    const clave = JSON.stringify([this.r.ahora.given, incognitas, valores]);
    if (this.barridas?.clave !== clave) this.barridas = { clave, raices: barre(ecuacion, incognitas[0]!, ambito) };
    const { raices } = this.barridas;
    if (raices.length === 0)
      return fallida(`${motivo} Entre ${DESDE} y ${HASTA} no se ha encontrado ninguna solución.`);
    const plan = {
      ...leidas,
      incognitas,
      libres: incognitas,
      deHoja: [],
      sabidos: new Map(),
      ambito,
      conUnidad: false,
      tarea: { operacion: '' },
    };
    return this.muestra(plan, { ok: true, operacion: BARRIDO, raices }, motivo);
  }

  /**
   * The unknowns that the last answer gave a value. The others keep, for the formulas below, what they are worth above;
   * while there is no answer all of them are awaited.
   */
  private escritos = new Map<string, string[]>();

  private escribe(nombres: string[]): void {
    const { name, find } = this.r.ahora;
    if (name || mismosDatos(nombres, this.escritos.get(find))) return;
    this.escritos = new Map([[find, nombres]]);
    // the graph is computing now: it takes the names in right after
    queueMicrotask(() => this.r.alLlegar());
  }

  private muestra(plan: Plan, contestada: Contestada, motivo = ''): Evaluada {
    if (!contestada.ok) return fallida(contestada.error);
    const { incognitas, ecuaciones, partidas, ambito } = plan;
    const aproximada = 'raices' in contestada && contestada.operacion === BARRIDO;
    const exito = aproximada ? null : (contestada as Exito);
    const todas: (number | null)[][] = aproximada
      ? (contestada as Aproximadas).raices.map((x) => [x])
      : (exito!.soluciones ?? []).map((s) => incognitas.map((n) => s[nombrePy(n)] ?? null));
    const miden = queMiden(ecuaciones, plan.libres, ambito, incognitas);
    const medidas = todas
      .map((s) => new Map(s.flatMap((x, i) => (esFinito(x) ? [[incognitas[i]!, scalar(x)]] : []))))
      .filter((s) => s.size > 0)
      .map((s) => (plan.conUnidad && miden ? conMedidas(s, miden, plan) : s));
    // x = 30° + 360°·n: no one of them is the answer
    const infinitas = !!exito && sonInfinitas(exito, plan);
    const valores = infinitas ? medidas : posibles(medidas);
    const fuera = medidas.filter((s) => !valores.includes(s));
    const numeros = fuera.length > 0 ? valores : todas;
    const exactas = (exito?.exactas?.map((s) => incognitas.map((n) => s[nombrePy(n)] ?? '')) ?? []).filter(
      (_, i) => fuera.length === 0 || valores.includes(medidas[i]!),
    );
    const faltan = plan.conUnidad ? letrasQueQuedan(plan, exito) : [];
    const solucion: Solucion = {
      incognitas,
      valores: infinitas ? [] : valores,
      ...(exito?.operacion === 'sistema' && incognitas.length > 1 && { gauss: plan.tarea }),
    };
    const { name } = this.r.ahora;
    const publica = publicables(solucion, name);
    const seLlama = (n: string): string => comoSeEscribio(this.r.ahora.find, n);
    this.escribe(Object.keys(publica));
    const hecha: Hecha = {
      latex: aproximada
        ? valores.map((v) => enFila(v, '\\approx', 10)).join(',\\quad ')
        : infinitas || valores.length < numeros.length
          ? (enGrados(exito!, valores) ?? exito!.latex)
          : fuera.length > 0
            ? valores.map((v) => enFila(v, '=', 6)).join(',\\quad ')
            : conUnidad(exito!.latex, valores),
      pasos: exito?.pasos ?? [],
      aproximada,
      fichas: [
        infinitas ? INFINITAS : contadas(contestada, numeros.length),
        sistemaDe(exito, incognitas),
        aproximada ? '' : decimales(valores, exactas, seLlama),
        exito && miden && [...miden.values()].some(esAngulo) ? tambienEnGrados(exito, valores) : '',
      ].filter(Boolean),
      comprobaciones: comprueba(ecuaciones, valores, ambito, plan.libres),
      notas: [
        motivo,
        avisoDeMiles(this.r.ahora.given.join(' ; ')),
        ...plan.notas,
        deLaHoja(plan),
        aproximada && notaDeBarrido(numeros.length, motivo),
        fuera.length > 0 && `Se deja fuera ${fuera.map(escrita).join('; ')}: no puede ser negativo.`,
        exito?.nota,
        ...(exito?.avisos ?? []),
        ...faltan.map((n) => `«${comoSeVe(n)}» no tiene valor: la respuesta queda con esa letra.`),
        plan.conUnidad && !miden && valores.length > 0 && NOTA_SI,
        ...partidas.map(
          (p) => `«${p}» se ha leído como ${[...p].join('·')}. Si es una sola letra, defínela más arriba en la hoja.`,
        ),
      ].map((n) => n || null),
      grafica: exito && incognitas.length === 1 ? graficaDespeje(incognitas[0]!, exito) : null,
      solucion,
      ofertas: [...this.sinMiles(), ...faltan.flatMap((n) => this.conSuValor(n))],
    };
    const varias = numeros.length > 1 && !name;
    const nombres = Object.keys(publica).map((n) => `«${seLlama(n)}»`);
    const estado =
      nombres.length > 0
        ? `publica ${nombres.join(', ')}`
        : varias
          ? `sin publicar: ${infinitas ? INFINITAS : cuantas(numeros.length)}`
          : aproximada
            ? 'aproximada'
            : exito!.soluciones?.length
              ? 'solución simbólica'
              : '';
    const titulo =
      varias && !infinitas
        ? `Con varias soluciones no se redefine «${seLlama(incognitas[0]!)}»: escribe un nombre en «Publicar» y se publica como vector.`
        : '';
    return lograda(aproximada ? hecha.latex : exito!.texto, { hecha, estado, titulo }, publica);
  }
}

const enBlanco = (pendiente: string): Evaluada => ({ kind: 'solve', extra: { vista: { pendiente } } });

const INFINITAS = 'infinitas soluciones';

/** A solution with an n that stands for any whole number, or with a letter that is free. */
const sonInfinitas = ({ texto }: Exito, { tarea }: { tarea: Tarea }): boolean =>
  / libre\b/.test(texto) ||
  (/(?<![\p{L}\d_])n(?![\p{L}\d_])/u.test(texto) && !(Array.isArray(tarea.nombres) && tarea.nombres.includes('n')));

type Solucionada = Map<string, Quantity>;

/** The numbers of a solution as the quantities that their equations make them. */
function conMedidas(
  numeros: Solucionada,
  miden: Miden,
  { ecuaciones, libres, ambito, sabidos, deHoja }: Plan,
): Solucionada {
  const si = new Map([...numeros].map(([l, q]) => [l, q.si]));
  const magnitudes = new Map([...si].map(([l, x]) => [l, new Quantity(x, miden.get(l)!.dim)]));
  const todas = conLocales(ambito, Object.fromEntries(conLasDemas(magnitudes, ecuaciones, libres, ambito)));
  const conocidas = [...sabidos.values(), ...deHoja.flatMap((n) => ambito.get(n) ?? [])].filter(isQuantity);
  return new Map([...conSuUnidad(si, miden, ecuaciones, todas)].map(([l, q]) => [l, comoLasDemas(q, conocidas)]));
}

/** A volume among others in litres is in litres too. */
function comoLasDemas(q: Quantity, conocidas: readonly Quantity[]): Quantity {
  const suyas = conocidas.flatMap(({ dim, unit }) => (unit && !unit.offset && dimEq(dim, q.dim) ? [unit] : []));
  const [unidad] = suyas;
  return unidad && !q.unit?.offset && suyas.every((u) => u.texto === unidad.texto)
    ? new Quantity(q.si, q.dim, unidad)
    : q;
}

const [TIEMPO, MASA, SUSTANCIA] = ['s', 'kg', 'mol'].map((u) => parseUnit(u).dim);
const NO_BAJA_DE_CERO = [TIEMPO!, MASA!, SUSTANCIA!];

/** Of several solutions, those where no time, mass or amount of substance is negative; all of them when that leaves none. */
function posibles(valores: readonly Solucionada[]): readonly Solucionada[] {
  const quedan = valores.filter((s) =>
    [...s.values()].every((q) => q.si >= 0 || !NO_BAJA_DE_CERO.some((dim) => dimEq(dim, q.dim))),
  );
  return quedan.length > 0 ? quedan : valores;
}

/** Letters without a value that are left in an answer, beside units that they could be taken for: 70 g. */
function letrasQueQuedan({ libres, incognitas, sabidos }: Plan, exito: Exito | null): string[] {
  const texto = (exito?.exactas ?? []).flatMap((s) => Object.values(s)).join(' ; ');
  const nombres = new Set(texto.match(/[\p{L}_][\p{L}\p{N}_]*/gu));
  return libres.filter(
    (n) => !incognitas.includes(n) && !sabidos.has(n) && (nombres.has(n) || nombres.has(nombrePy(n))),
  );
}

/** The values of the sheet that the answer stands on. */
function deLaHoja({ deHoja, ambito }: Plan): string {
  const dichos = deHoja.flatMap((n) => {
    const v = ambito.get(n);
    return v && isQuantity(v) ? [`${comoSeVe(n)} = ${coma(format(v, { sig: 6 }).texto)}`] : [];
  });
  return dichos.length > 0 ? `De la hoja: ${dichos.join(', ')}.` : '';
}

const sinMedidas = (s: Solucionada): boolean => [...s.values()].every((q) => q.isDimensionless() && !q.unit);

/** The solutions with their units: the only one exactly where its number is the one to read, else as numbers. */
function conUnidad(latex: string, soluciones: readonly Solucionada[]): string {
  const [solucion, otra] = soluciones;
  const larga = /\d{13}/.test(latex);
  if (!solucion || (soluciones.every(sinMedidas) && !larga) || soluciones.some((s) => s.size < solucion.size))
    return latex;
  if (otra) {
    const filas = soluciones.map((s) => enFila(s, '=', 6));
    if (solucion.size === 1) return filas.join(',\\quad ');
    return `\\begin{array}{l} ${filas.map((f, i) => `${i + 1})\\; ${f}`).join(' \\\\ ')} \\end{array}`;
  }
  if (larga) return enFila(solucion, '=', 6);
  const [[, unica] = [], mas] = solucion;
  const una = unica && !mas && !unica.unit?.offset && format(new Quantity(1, unica.dim, unica.unit));
  return una && una.valor === 1 ? latex + una.latex.replace(/^1/, '') : enFila(solucion, '=', 6);
}

const enNumero = (x: number): string => coma(String(Number(x.toPrecision(6))));

/** An angle in radians, as who thinks in degrees reads it. */
function tambienEnGrados({ vueltas }: Exito, valores: readonly Solucionada[]): string {
  const grados = valores.map((s, i) => {
    const [q, otra] = s.values();
    if (!q || otra || q.unit) return null;
    const vuelta = vueltas?.[i] ? ` + ${enNumero((vueltas[i] * 180) / Math.PI)}°·n` : '';
    return `${enNumero((q.si * 180) / Math.PI)}°${vuelta}`;
  });
  return grados.length === 0 || grados.includes(null) ? '' : `en grados: ${grados.join(' · ')}`;
}

/** 30° + 360°·n, where the equations speak of degrees. */
function enGrados({ vueltas }: Exito, valores: readonly Solucionada[]): string | null {
  const angulos = valores.map((s) => (s.size === 1 ? [...s][0]! : null));
  if (!vueltas || angulos.length !== vueltas.length) return null;
  const escritos = angulos.map((par, i) => {
    if (!par?.[1].unit) return null;
    const [letra, q] = par;
    const vuelta = vueltas[i] ? ` + ${format(new Quantity(vueltas[i], q.dim, q.unit), { sig: 6 }).latex} \\cdot n` : '';
    return `${nameToLatex(letra)} = ${format(q, { sig: 6 }).latex}${vuelta}`;
  });
  return escritos.includes(null) ? null : escritos.join(',\\quad ');
}

const enFila = (solucion: Solucionada, signo: string, sig: number): string =>
  [...solucion].map(([l, q]) => `${nameToLatex(l)} ${signo} ${format(q, { sig }).latex}`).join(',\\quad ');

const escrita = (solucion: Solucionada): string =>
  [...solucion].map(([l, q]) => `${comoSeVe(l)} = ${coma(format(q, { sig: 6 }).texto)}`).join(', ');

function contadas(r: Exito | Aproximadas, n: number): string {
  if (r.operacion === 'desigualdad') return 'desigualdad';
  if (r.operacion === BARRIDO) return n === 1 ? '1 raíz aproximada' : `${n} raíces aproximadas`;
  return n > 0 ? cuantas(n) : '';
}

const sistemaDe = (r: Exito | null, incognitas: readonly string[]): string =>
  r?.operacion === 'sistema' && incognitas.length > 1 ? `sistema de ${incognitas.length} incógnitas` : '';

const notaDeBarrido = (n: number, motivo: string): string => {
  const cambios = n === 1 ? '1 cambio de signo' : `${n} cambios de signo`;
  const porque = motivo ? '' : 'El motor simbólico no encontró una solución exacta. ';
  return `${porque}Estas raíces salen de un barrido numérico entre ${DESDE} y ${HASTA} (${cambios}): son aproximadas y puede haber otras fuera de ese intervalo.`;
};
