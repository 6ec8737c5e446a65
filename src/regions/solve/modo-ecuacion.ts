import type { Ambito } from '../../core/evaluador/contexto';
import { queMiden } from '../../core/evaluador/miden';
import type { EspecGrafo } from '../../core/grafo/tipos';
import { scalar } from '../../core/unidades/magnitud';
import { redondeaTex } from '../../kits/campo';
import { mismosDatos, motivoDe } from '../../kits/comun';
import { graficaDespeje } from '../../math/algebra/operaciones/ejecuta/grafica-despeje';
import { posibles } from '../../math/algebra/sympy/formula/con-sentido';
import { esAngulo } from '../../math/algebra/sympy/formula/su-unidad';
import { MAS_PACIENCIA, SIGUE_BUSCANDO } from '../../math/algebra/sympy/paciencia';
import { SoloNumerico } from '../../math/algebra/sympy/texto/faltas';
import { nombrePy } from '../../math/algebra/sympy/texto/nombres';
import { miraHoja } from '../../math/algebra/sympy/texto/prepara';
import type { Exito, Fallo, Tarea } from '../../math/algebra/sympy/tipos';
import { avisoDeMiles, nombreDeHoja } from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import { barre, DESDE, HASTA } from './barrido';
import { comoSeVe } from './busca';
import { cualSirve } from './con-sentido';
import {
  comoSeEscribio,
  datosDe,
  incognitasDe,
  lecturas,
  leeEcuaciones,
  NoEsta,
  type Plan,
  planea,
} from './ecuaciones';
import { enRadianes } from './en-radianes';
import { Encargo } from './encargo';
import { FormularioEcuaciones } from './formulario-ecuaciones';
import { valeAhora } from './huella';
import { esLineal } from './lineal';
import {
  conMedidas,
  conUnidad,
  deLaHoja,
  enFila,
  enGrados,
  escrita,
  letrasQueQuedan,
  tambienEnGrados,
} from './magnitudes';
import {
  comoEnLaHoja,
  conFraccion,
  conSuValor,
  milesAqui,
  ofertasDeMiles,
  otrasLetras,
  sinValorDeHoja,
} from './ofertas';
import { ConPrima } from './primas';
import type { SolveRegion } from './region';
import { type Evaluada, enEspera, fallida, lograda } from './respuesta';
import { comprueba, decimales, publicables } from './soluciones';
import type { Accion, Hecha, Modo, Solucion } from './tipos';

const BARRIDO = 'barrido';
/** Roots that only a look at the numbers could find. */
interface Aproximadas {
  ok: true;
  operacion: typeof BARRIDO;
  raices: number[];
}

type Contestada = Exito | Fallo | Aproximadas;

/** Whether the engine answered, and did not only come to the end of its time or its samples. */
const hallada = (r: Exito | Fallo): boolean => r.ok && !(r.aMedias && r.soluciones?.length === 0);

const esFinito = (x: number | null): x is number => typeof x === 'number' && Number.isFinite(x);

const cuantas = (n: number): string => (n === 1 ? '1 solución' : `${n} soluciones`);

const NOTA_SI = 'Los valores con unidad han entrado en el SI, y la respuesta sale también en él, sin unidad.';

const NO_CUADRAN =
  'Las unidades no cuadran: en alguna ecuación un lado no mide lo mismo que el otro. Se ha resuelto solo con los números, en el SI: revisa los datos.';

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
  /** The equations, with their units as the form shows them. */
  dadas(): string[] {
    return this.r.ahora.given.map((g, i) => redondeaTex(g, this.formulario.unidades[i] ?? new Set()));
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
    // the sheet keeps its x until there is something to look for
    if (sinEcuaciones(ahora)) return {};
    const letras = incognitasDe(ahora.find);
    const writes = ahora.name
      ? nombreDeHoja(ahora.name)
      : (this.escritos.get(ahora.find) ?? letras.filter((n) => nombreDeHoja(n)));
    try {
      const leidas = leeEcuaciones(this.r, ahora);
      const { ecuaciones, partidas, escritos } = leidas;
      // m = 2 kg is said here: the m that another block finds is not read
      const dichas = ecuaciones.length > 1 ? datosDe(ecuaciones, { get: miraHoja(this.r) }).keys() : [];
      const propias = [...letras, ...dichas];
      const { reads, funcs } = lecturas(leidas, propias);
      const matrices = escritos.filter((n) => !reads.has(n) && !propias.includes(n));
      // a letter without a value stays a letter, so nothing further down keeps the block waiting; a name that was parted is
      // whole again once the sheet defines it
      return { writes, funcs, posibles: [...reads, ...partidas, ...matrices] };
    } catch {
      return { writes };
    }
  }

  calcula(ambito: Ambito): Evaluada {
    const { ahora } = this.r;
    if (sinEcuaciones(ahora)) {
      return enBlanco('escribe una ecuación en «Dado» (x^2 - 5x + 6 = 0, v = v_0 + a t…) y la incógnita en «Buscar»');
    }
    let plan: Plan;
    try {
      plan = planea(this.r, ahora, ambito);
    } catch (error) {
      if (error instanceof SoloNumerico) return this.soloConNumeros(ambito, error.message);
      if (error instanceof ConPrima) return fallida(error.message, [], error.ofertas);
      return fallida(motivoDe(error), [], error instanceof NoEsta ? otrasLetras(this.r, error.letras) : []);
    }
    this.formulario.redondea(plan.unidades);
    const texto = JSON.stringify(plan.tarea);
    if (texto !== this.buscada.texto) this.buscada = { texto, paciencia: 1 };
    const { paciencia } = this.buscada;
    const clave = `${texto}${paciencia}`;
    const contestada = this.encargo.de(clave);
    if (contestada) return this.muestra(plan, contestada);
    this.encargo.pide(
      clave,
      (sigue) => this.pregunta(plan, ambito, sigue, paciencia),
      () => this.r.alLlegar(),
    );
    return enEspera('el bloque de resolución', 'resolviendo…', true);
  }

  /** What is being looked for, and how many times longer than usual. */
  private buscada = { texto: '', paciencia: 1 };

  /** One press for what a longer search may find. */
  private sigueBuscando(): Accion {
    return {
      ...SIGUE_BUSCANDO,
      hace: () => {
        this.buscada.paciencia *= MAS_PACIENCIA;
        this.r.alLlegar();
      },
    };
  }

  /** Step by step first, then by every way there is, and last by the numbers. */
  private async pregunta(
    { tarea, alterna, ecuaciones, incognitas }: Plan,
    ambito: Ambito,
    sigue: () => boolean,
    paciencia: number,
  ): Promise<Contestada> {
    const motor = TORV.SymPy;
    if (!motor) return { ok: false, error: 'El motor simbólico no está cargado en esta página: recárgala con F5.' };
    const calcula = (t: Tarea): Promise<Exito | Fallo> => motor.calcula(paciencia > 1 ? { ...t, paciencia } : t, sigue);
    const r = await calcula(tarea);
    if (hallada(r) || !sigue() || motor.estado() !== 'listo') return r;
    const otra = !r.ok && alterna ? await calcula(alterna) : null;
    if (otra?.ok && hallada(otra)) {
      const nota = 'Sin pasos: esta ecuación no se deja despejar operación a operación.';
      return { ...otra, nota: [otra.nota, otra.pasos.length === 0 && nota].filter(Boolean).join(' · ') || null };
    }
    const [letra, mas] = incognitas;
    const sinNada = otra?.ok ? otra : r;
    if (ecuaciones.length !== 1 || mas || ecuaciones[0]!.op !== '=') return sinNada;
    const raices = barre(ecuaciones[0]!, letra!, ambito);
    return raices.length > 0 ? { ok: true, operacion: BARRIDO, raices } : sinNada;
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
    const sigue = 'aMedias' in contestada && contestada.aMedias ? [this.sigueBuscando()] : [];
    if (!contestada.ok) return fallida(contestada.error, [], sigue);
    const { incognitas, ecuaciones, partidas, ambito } = plan;
    const aproximada = 'raices' in contestada && contestada.operacion === BARRIDO;
    const exito = aproximada ? null : (contestada as Exito);
    const todas: (number | null)[][] = aproximada
      ? (contestada as Aproximadas).raices.map((x) => [x])
      : (exito!.soluciones ?? []).map((s) => incognitas.map((n) => s[nombrePy(n)] ?? null));
    // v₀ = 0 says nothing of what it measures
    const abiertas = plan.libres.filter((n) => incognitas.includes(n) || !plan.sabidos.get(n)?.si);
    const miden = queMiden(ecuaciones, abiertas, ambito, incognitas);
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
      ...(exito?.operacion === 'sistema' && incognitas.length > 1 && esLineal(plan) && { gauss: plan.tarea }),
    };
    const { name } = this.r.ahora;
    const publica = publicables(solucion, name);
    const seLlama = (n: string): string => comoSeEscribio(this.r.ahora.find, n);
    this.escribe(Object.keys(publica));
    const latex = aproximada
      ? valores.map((v) => enFila(v, '\\approx', 10)).join(',\\quad ')
      : infinitas || valores.length < numeros.length
        ? (enGrados(exito!, valores) ?? exito!.latex)
        : fuera.length > 0
          ? valores.map((v) => enFila(v, '=', 6)).join(',\\quad ')
          : conUnidad(exito!.latex, valores);
    // the answer stands there with its decimals already
    const escritas = !!exito && !latex.startsWith(exito.latex);
    const fraccion = conFraccion(this.r);
    const dudas = comoEnLaHoja(this.r);
    const angulos = enRadianes(this.r, plan);
    const hecha: Hecha = {
      latex,
      pasos: exito?.pasos ?? [],
      aproximada,
      fichas: [
        infinitas ? INFINITAS : contadas(contestada, numeros.length),
        sistemaDe(exito, incognitas),
        aproximada || escritas ? '' : decimales(valores, exactas, seLlama),
        exito?.vueltas && miden && [...miden.values()].some(esAngulo) ? tambienEnGrados(exito, valores) : '',
      ].filter(Boolean),
      comprobaciones: comprueba(ecuaciones, valores, ambito, plan.libres),
      notas: [
        motivo,
        ...angulos.notas,
        avisoDeMiles(milesAqui(this.r)),
        ...fraccion.notas,
        ...dudas.notas,
        ...plan.notas,
        deLaHoja(plan),
        aproximada && notaDeBarrido(numeros.length, motivo),
        fuera.length > 0 && `Se deja fuera ${fuera.map(escrita).join('; ')}: no puede ser negativo.`,
        cualSirve(solucion.valores, ecuaciones),
        exito?.nota,
        ...(exito?.avisos ?? []),
        ...faltan.map((n) => `«${comoSeVe(n)}» no tiene valor: la respuesta queda con esa letra.`),
        plan.conUnidad &&
          !miden &&
          valores.length > 0 &&
          (queMiden(ecuaciones, abiertas, ambito, []) ? NOTA_SI : NO_CUADRAN),
        ...partidas.map(
          (p) => `«${p}» se ha leído como ${[...p].join('·')}. Si es una sola letra, defínela más arriba en la hoja.`,
        ),
      ].map((n) => n || null),
      grafica: exito && incognitas.length === 1 ? graficaDespeje(incognitas[0]!, exito) : null,
      solucion,
      ofertas: [
        ...sigue,
        ...angulos.ofertas,
        ...ofertasDeMiles(this.r),
        ...fraccion.ofertas,
        ...dudas.ofertas,
        ...sinValorDeHoja(this.r, plan),
        ...faltan.flatMap((n) => conSuValor(this.r, n)),
      ],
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

const sinEcuaciones = ({ given }: { readonly given: readonly string[] }): boolean => given.every((g) => !g.trim());

const enBlanco = (pendiente: string): Evaluada => ({ kind: 'solve', extra: { vista: { pendiente } } });

const INFINITAS = 'infinitas soluciones';

/** A solution that comes back, with an n that stands for any whole number, or one with a letter that is free. */
function sonInfinitas({ vueltas, exactas }: Exito, { tarea }: { tarea: Tarea }): boolean {
  if (vueltas?.some(Boolean)) return true;
  const conN = !(Array.isArray(tarea.nombres) && tarea.nombres.includes('n'));
  const deVarias = ([incognita, valor]: [string, string]): boolean =>
    valor === incognita || (conN && /(?<![\p{L}\d_])n(?![\p{L}\d_])/u.test(valor));
  return (exactas ?? []).some((solucion) => Object.entries(solucion).some(deVarias));
}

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
