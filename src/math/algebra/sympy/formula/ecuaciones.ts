import { constantesDe } from '../../../../core/evaluador/constante-o-letra';
import { constanteFisica } from '../../../../core/evaluador/fisicas';
import { queMiden } from '../../../../core/evaluador/miden';
import { isMatrix, isQuantity, type Matrix, type Valor } from '../../../../core/evaluador/valores';
import { recorre } from '../../../../core/lenguaje/arbol';
import { seCancela } from '../../../../core/lenguaje/cancela';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import type { Nodo, NodoCmp } from '../../../../core/lenguaje/tipos';
import { mideComo, puedeMedir } from '../../../../core/unidades/de-ley';
import { dimEq, dimIsZero } from '../../../../core/unidades/dimension';
import { PREFERIDAS } from '../letras';
import { pela } from '../tareas/derivadas';
import { escribeNodo } from '../texto/aPython';
import { nombrePy } from '../texto/nombres';
import { type Lugar, miraHoja, preparaExpresion } from '../texto/prepara';
import type { Decision, Preparada } from '../tipos';
import { constantesBuscadas } from './constante-buscada';
import { deNuevoAqui, esElMasViejo } from './de-nuevo';
import { compruebaIgualdad } from './iguales';
import {
  buscadaDeNuevo,
  comoEscrita,
  eligeIncognita,
  type Incognita,
  incognitaAusente,
  variasSinValor,
} from './incognita';
import { puedeSerLetra } from './letra-i';
import { llevaUnidades } from './medida';
import { avisosDeAjenos, vectoresAjenos } from './vectores-ajenos';

/** Where a formula stands, with the record of a region that may name its unknown. */
export type Sitio =
  | (Lugar & {
      data?: Readonly<Record<string, unknown>>;
      /** The equation stands alone, without the arrow that asks for an answer. */
      sinFlecha?: boolean;
    })
  | null;

export const esIgualdad = (n: Nodo): n is NodoCmp => n.type === 'cmp' && n.op === '=';

/** What has no equals sign is made zero. */
export const comoEcuacion = (nodo: Nodo): NodoCmp => {
  const n = pela(nodo);
  return esIgualdad(n) ? n : { type: 'cmp', op: '=', left: n, right: { type: 'num', value: 0, text: '0' } };
};

/**
 * Out of the letters that the engine sees, those that the sheet has no value for; all of them if it has one for each, but
 * a constant of physics is never asked for.
 */
function sinValor(libres: readonly string[], sitio: Sitio): readonly string[] {
  const conocidas = new Map(sitio?.conUnidades?.map(({ nombre, constante }) => [nombrePy(nombre), constante]));
  const quedan = libres.filter((l) => !conocidas.has(l));
  return quedan.length > 0 ? quedan : libres.filter((l) => !conocidas.get(l));
}

/** The mass of m·g·sen α = m·a: nobody asks for a letter that goes away. In x² = 3x somebody does. */
const seVa = (nodo: Nodo, letra: string): boolean =>
  esIgualdad(nodo) && !/^[xyz]/.test(letra) && seCancela(nodo, comoEscrita(letra));

/** The letters that are left in the engine's text of an equation; all of them where none is. */
function escritas(libres: readonly string[], texto: string): readonly string[] {
  const nombres = new Set(texto.split(/[^\p{L}\p{N}_]+/u));
  const quedan = libres.filter((l) => nombres.has(l));
  return quedan.length > 0 ? quedan : libres;
}

/** Out of some letters those that can be asked for; all of them where none is left. */
function queQuedan(letras: readonly string[], nodo: Nodo): readonly string[] {
  const quedan = letras.filter((l) => !seVa(nodo, l));
  return quedan.length > 0 ? quedan : letras;
}

/** The name that stands alone on the left of an equation and nowhere else in it. */
function despejada(nodo: Nodo): string | null {
  if (!esIgualdad(nodo)) return null;
  const sola = pela(nodo.left);
  return sola.type === 'id' && !nombresLibres(nodo.right).letras.has(sola.name) ? sola.name : null;
}

const POR_CALCULAR = new Set(['Integral', 'Derivative', 'Sum', 'Limit']);

/** y = f′(3)(x − 3) + f(3): a function of the sheet, an integral or a sum stands there to be worked out. */
function porCalcular(nodo: Nodo, sitio: Sitio): boolean {
  const valorDe = miraHoja(sitio);
  let hay = false;
  recorre(nodo, (n) => {
    hay ||= n.type === 'prime' || (n.type === 'call' && (POR_CALCULAR.has(n.name) || valorDe(n.name) !== undefined));
    return undefined;
  });
  return hay;
}

/** In v = λ·f the letter v stands alone already: whoever asks wants another one, and a law written down asks nothing. */
function sinDespejada(libres: readonly string[], nodo: Nodo, sitio: Sitio): readonly string[] {
  const sola = despejada(nodo);
  if (sola !== null && libres.includes(nombrePy(sola)) && porCalcular(nodo, sitio)) return [nombrePy(sola)];
  const otras = sola === null ? [] : libres.filter((l) => l !== nombrePy(sola));
  return otras.length > 0 ? otras : libres;
}

/** V = R·I below the values of R and I: there is nothing to solve, the sign is one point short. */
function faltanDosPuntos(libres: readonly string[], nodo: Nodo, sitio: Sitio): (Decision & { error: string }) | null {
  const sola = sitio?.sinFlecha && sitio.conUnidades?.length ? despejada(nodo) : null;
  const [unica, ...mas] = sinValor(libres, sitio);
  if (sola === null || unica !== nombrePy(sola) || mas.length > 0) return null;
  return {
    error: `«${sola}» todavía no tiene un valor definido. Para dárselo aquí, escribe «:=» en lugar de «=»: ${sola} := …`,
    motivo: { clase: 'sin-valor', nombre: sola, calculable: true },
  };
}

/** The letters of light, of Planck and of gravitation have their values where the equation speaks of them. */
function notaConstantes(nodo: Nodo, sitio: Sitio, pedida: string): void {
  if (!esIgualdad(nodo) || !sitio?.conUnidades) return;
  for (const nombre of constantesDe(nodo, { get: miraHoja(sitio) }, pedida))
    if (!sitio.conUnidades.some((c) => c.nombre === nombre))
      sitio.conUnidades.push({ nombre, valor: constanteFisica(nombre)!, constante: true });
}

/** y = x² − 4x + 3 says what y is, and whoever writes it asks for no x. */
const esCurva = (nodo: Nodo, libres: readonly string[]): boolean =>
  despejada(nodo) === 'y' && libres.length === 2 && libres.includes('x');

/** m = M·I·t/(z·F) below a time t is a law that waits for its data: nobody asks for the z while the M and the I are missing. */
function esperaDatos(sinValor: readonly string[], nodo: Nodo, sitio: Sitio): boolean {
  const sola = sitio?.sinFlecha && sitio.conUnidades?.some((c) => !c.constante) ? despejada(nodo) : null;
  return sola !== null && sinValor.length > 2 && sinValor.includes(nombrePy(sola)) && !porCalcular(nodo, sitio);
}

/** Forces, and not numbers. */
export const conMedidas = (m: Matrix): boolean => m.data.flat().some((c) => isQuantity(c) && !c.isDimensionless());

/** The values of the sheet that went in, but for its matrices: |A| = 0 looks for no number A. */
function sinMatrices({ sustituidas }: Preparada, nodo: Nodo, sitio: Sitio): Readonly<Record<string, string>> {
  const valorDe = miraHoja(sitio);
  let conVector = false;
  recorre(nodo, (n) => void (conVector ||= n.type === 'matrix'));
  // a list of plain numbers may be data, and 3x + 1 = 22 below them speaks of another x
  const esOtraCosa = (v: Valor | undefined): boolean =>
    v !== undefined && isMatrix(v) && (conVector || (v.rows > 1 && v.cols > 1) || conMedidas(v));
  return Object.fromEntries(Object.entries(sustituidas).filter(([n]) => !esOtraCosa(valorDe(n))));
}

/** The letters that stand in an equation and have a value above, where no other letter stands there. */
function todasConValor(p: Preparada, nodo: Nodo, sitio: Sitio): string[] {
  const conUnidades = sitio?.conUnidades ?? [];
  if (p.libres.some((l) => !conUnidades.some(({ nombre }) => nombrePy(nombre) === l) && !seVa(nodo, l))) return [];
  const valorDe = miraHoja(sitio);
  const numeros = sinMatrices(p, nodo, sitio);
  return [...nombresLibres(nodo).letras].filter(
    (n) =>
      (Object.hasOwn(numeros, n) && valorDe(n) !== undefined) ||
      conUnidades.some(({ nombre, constante }) => nombre === n && !constante),
  );
}

/**
 * Out of letters that all have a value, those with which the equation makes sense: Q = C·V below a heat Q asks for the charge,
 * since by the two others something else would be measured than what is called so. All of them where that leaves none.
 */
function conSuMedida(letras: readonly string[], nodo: Nodo, sitio: Sitio): readonly string[] {
  if (!esIgualdad(nodo)) return letras;
  const valorDe = miraHoja(sitio);
  const miden = letras.map((l) => {
    const [suya, pide] = [valorDe(l), queMiden([nodo], [l], { get: valorDe })?.get(l)];
    const igual = !!pide && (!isQuantity(suya) || dimEq(suya.dim, pide.dim, true));
    const puede = pide && (/^[xyz]/.test(l) && dimIsZero(pide.dim, true) ? null : mideComo(l, pide.dim));
    return { l, mide: igual || puede, cabe: !!pide && puedeMedir(l, pide.dim) };
  });
  const cuales = (vale: (mide: boolean | null | undefined) => boolean): string[] =>
    miden.flatMap(({ l, mide }) => (vale(mide) ? l : []));
  // sen α = n·sen r below a radius r: no other letter makes an angle of that one
  const [otras, unica] = [cuales((mide) => mide !== undefined), cuales((mide) => mide === null)];
  if (otras.length === 1 && unica.length === 1 && letras.length > 1) return unica;
  const quedan = cuales((mide) => mide === true || mide === undefined);
  // N = N₀·e^(−λ·t) below the λ of a wave: only another λ makes a number of its exponent
  if (quedan.length > 0 && miden.every(({ mide }) => !mide))
    return miden.flatMap(({ l, cabe }) => (cabe || quedan.includes(l) ? l : []));
  return quedan.length > 0 ? quedan : letras;
}

/** Nothing says which of them is asked for. */
function preguntaCual(todas: readonly string[], nodo: Nodo, sitio: Sitio): Decision {
  const letras = [...conSuMedida(queQuedan(todas, nodo), nodo, sitio)];
  const posibles = sinDespejada(letras.map(nombrePy), nodo, sitio);
  const letra = comoEscrita(PREFERIDAS.find((l) => posibles.includes(l)) ?? posibles[0]!);
  return {
    error: `Todas las letras ya tienen valor en la hoja (${letras.join(', ')}). Di cuál es la incógnita detrás de la flecha: → ${letra}.`,
    motivo: { clase: 'que-letra', letra, conValor: letras },
  };
}

/** x + yi = 2 + 3i: two real numbers are asked for, one by each part. In z + w·i they may be complex. */
function sonDosPartes(nodo: Nodo, letras: readonly string[], sitio: Sitio): boolean {
  if (!esIgualdad(nodo) || letras.length !== 2 || !letras.every((l) => /^[a-dk-npqr-vxy](?:_?\d)?$/.test(l)))
    return false;
  let hayI = false;
  recorre(nodo, (n) => void (hayI ||= n.type === 'id' && n.name === 'i' && !n.unitHint));
  return hayI && despejada(nodo) === null && miraHoja(sitio)('i') === undefined;
}

/**
 * An equation or an inequality in one unknown: the one given, or the likeliest letter. `sueltas` stay letters, whatever
 * their value.
 */
export function tareaIncognita(
  operacion: string,
  nodo: NodoCmp | Nodo,
  lugar: Sitio,
  incognita?: string,
  sueltas: readonly string[] = [],
): Decision {
  const sitio = esIgualdad(nodo) ? conConstantes([nodo], lugar) : lugar;
  const pedida = incognita ?? (typeof sitio?.data?.variable === 'string' ? sitio.data.variable.trim() : '');
  const ajenos = nodo.type === 'cmp' ? vectoresAjenos([nodo], sitio).filter((n) => n !== pedida) : [];
  const excluir = [...(pedida ? [pedida] : []), ...sueltas, ...ajenos];
  let p = preparaExpresion(nodo, sitio, { excluir });
  notaConstantes(nodo, sitio, pedida);
  const dadas = pedida ? [] : todasConValor(p, nodo, sitio);
  if (dadas.length > 0 && esIgualdad(nodo) && puedeSerLetra(nodo, miraHoja(sitio))) {
    const deI = tareaIncognita(operacion, nodo, sitio, 'i', sueltas);
    return 'error' in deI ? deI : { ...deI, lecturas: ['«i» se buscó como letra: no es la unidad imaginaria.'] };
  }
  // 2x = 10 below x := 5 is solved once more
  const sinPregunta = !pedida && (dadas.length > 1 || (p.libres.length === 0 && dadas.length === 0));
  const cierta = sinPregunta && esIgualdad(nodo) && compruebaIgualdad(nodo, sitio);
  if (cierta) return cierta;
  const sola = dadas.length > 1 && !sitio?.sinFlecha ? despejada(nodo) : null;
  const otras = dadas.filter((n) => n !== sola);
  if (sola !== null && !/^[xyz]/.test(sola) && otras.length < dadas.length && esElMasViejo(sola, otras, sitio))
    return tareaIncognita(operacion, nodo, sitio, sola, sueltas);
  if (dadas.length > 1) return preguntaCual(dadas, nodo, sitio);
  const corta = !pedida && faltanDosPuntos(p.libres, nodo, sitio);
  if (corta) return corta;
  const preguntadas = sinValor(escritas(p.libres, escribeNodo(nodo, p)), sitio);
  if (!pedida && sonDosPartes(nodo, preguntadas, sitio)) {
    const [ecuaciones, variables] = [escribeNodo(nodo, p), preguntadas.join(' ')];
    return { tarea: { operacion: 'sistema', ecuaciones, variables, nombres: p.libres, reales: 1 } };
  }
  const posibles = queQuedan(sinDespejada(preguntadas, nodo, sitio), nodo);
  if (!pedida && sitio?.sinFlecha && esCurva(nodo, p.libres) && !porCalcular(nodo, sitio)) {
    return {
      error:
        'Es la ecuación de una curva: no hay nada que despejar. Para la otra letra, escríbela detrás de la flecha: → x.',
      motivo: { clase: 'que-letra', letra: 'x' },
    };
  }
  const [dada] = p.libres.length === 0 ? dadas : [];
  const elegida: Incognita = pedida
    ? { variable: nombrePy(pedida) }
    : dada
      ? { variable: nombrePy(dada), redefine: dada }
      : esperaDatos(preguntadas, nodo, sitio)
        ? variasSinValor(posibles)
        : eligeIncognita(posibles, null, sinMatrices(p, nodo, sitio));
  if ('error' in elegida) {
    const primera = PREFERIDAS.find((l) => posibles.includes(l)) ?? posibles[0];
    if (!primera) return elegida;
    const letra = comoEscrita(primera);
    return {
      error: `${elegida.error} Escríbela detrás de la flecha: → ${letra}.`,
      motivo: { clase: 'que-letra', letra },
    };
  }
  const { variable, redefine } = elegida;
  // The only letter of the equation has a value above: it is what is asked for.
  if (redefine) p = preparaExpresion(nodo, sitio, { excluir: [...excluir, redefine] });
  if (!p.libres.includes(variable)) {
    return {
      error: incognitaAusente(
        pedida || comoEscrita(variable),
        [nodo],
        nodo.type === 'cmp' && esIgualdad(nodo) ? 'la ecuación' : 'la desigualdad',
      ),
    };
  }
  const deNuevo = redefine ?? ajenos.find((n) => nombrePy(n) === variable);
  const lecturas = [
    ...(deNuevo ? [buscadaDeNuevo(deNuevo)] : []),
    ...avisosDeAjenos(ajenos.filter((n) => n !== deNuevo)),
  ];
  return {
    tarea: { operacion, expresion: escribeNodo(nodo, p), variable, nombres: p.libres },
    ...(lecturas.length > 0 && { lecturas }),
  };
}

/** As many unknowns as equations: the letters without a value, and of them those that people solve for first. */
export function incognitasDe(libres: readonly string[], cuantas: number, sitio: Sitio): string[] {
  const nuevas = sinValor(libres, sitio);
  const propias = PREFERIDAS.filter((l) => nuevas.includes(l));
  const elegidas = [...new Set([...propias, ...nuevas, ...libres])].slice(0, cuantas);
  return libres.filter((l) => elegidas.includes(l));
}

/** Where an e or an i of the equations is asked for, it is a letter like any other. */
function conConstantes(ecuaciones: readonly NodoCmp[], sitio: Sitio): Sitio {
  const buscadas = constantesBuscadas(ecuaciones, miraHoja(sitio));
  return buscadas.length > 0 ? { ...sitio, comoLetras: [...(sitio?.comoLetras ?? []), ...buscadas] } : sitio;
}

/** Several equations together, in the letters given or in as many as there are equations. */
export function tareaSistema(nodos: readonly Nodo[], pedidas: readonly string[], lugar: Sitio): Decision {
  const ecuaciones = nodos.map(comoEcuacion);
  const sitio = conConstantes(ecuaciones, lugar);
  const nuevas = pedidas.length > 0 ? [] : deNuevoAqui(ecuaciones, sitio);
  const ajenos = vectoresAjenos(ecuaciones, sitio).filter((n) => !pedidas.includes(n));
  const excluir = [...pedidas, ...nuevas, ...ajenos];
  const libres = new Set<string>();
  const lineas = ecuaciones.map((ecuacion) => {
    const p = preparaExpresion(ecuacion, sitio, { excluir });
    for (const n of p.libres) libres.add(n);
    return escribeNodo(ecuacion, p);
  });
  const nombres = [...libres];
  const elegidas = pedidas.map(nombrePy);
  const quedan = nombres.filter((n) => !elegidas.includes(n));
  // x + y = 5, x − y = 1 for the y alone needs the x too
  const variables = [...elegidas, ...incognitasDe(quedan, Math.max(0, ecuaciones.length - elegidas.length), sitio)];
  if (variables.length === 0) return { error: 'No hay ninguna incógnita en las ecuaciones.' };
  const ausente = variables.find((v) => !libres.has(v));
  if (ausente) return { error: incognitaAusente(comoEscrita(ausente), nodos, 'las ecuaciones') };
  const decidida: Decision = sistemaConMedidas(ecuaciones, variables, sitio) ?? {
    tarea: { operacion: 'sistema', ecuaciones: lineas.join('\n'), variables: variables.join(' '), nombres },
  };
  const lecturas = [...nuevas.map(buscadaDeNuevo), ...avisosDeAjenos(ajenos)];
  return lecturas.length > 0 ? { ...decidida, lecturas } : decidida;
}

/**
 * A system between quantities, with their numbers in SI, where it tells what each unknown measures and every other letter
 * has a value.
 */
function sistemaConMedidas(
  ecuaciones: readonly NodoCmp[],
  variables: readonly string[],
  sitio: Sitio,
): Decision | null {
  if (!sitio?.conUnidades?.length && !ecuaciones.some(llevaUnidades)) return null;
  const incognitas = [...nombresLibres({ type: 'matrix', rows: [[...ecuaciones]] }).letras].filter((n) =>
    variables.includes(nombrePy(n)),
  );
  const miden = queMiden(ecuaciones, incognitas, { get: miraHoja(sitio) });
  if (!miden) return null;
  const libres = new Set<string>();
  const lineas = ecuaciones.map((ecuacion) => {
    const p = preparaExpresion(ecuacion, { ...sitio, enSI: true }, { excluir: incognitas });
    for (const n of p.libres) libres.add(n);
    return escribeNodo(ecuacion, p);
  });
  if (libres.size > variables.length) return null;
  return {
    tarea: {
      operacion: 'sistema',
      ecuaciones: lineas.join('\n'),
      variables: variables.join(' '),
      nombres: [...variables],
    },
    sistema: { ecuaciones, miden },
  };
}

/** The equations of a call and the letters behind them: solve(x + y = 3, x − y = 1, x, y). */
export function reparte(args: readonly Nodo[]): { ecuaciones: Nodo[]; incognitas: string[] } {
  const ecuaciones: Nodo[] = [];
  const incognitas: string[] = [];
  args.forEach((a, k) => {
    if (k > 0 && a.type === 'id') incognitas.push(a.name);
    else ecuaciones.push(pela(a));
  });
  return { ecuaciones, incognitas };
}
