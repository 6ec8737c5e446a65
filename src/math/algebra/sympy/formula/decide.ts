import { EvalError } from '../../../../core/comun/errores';
import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { soloUnidades } from '../../../../core/evaluador/corrientes';
import { ordenDeI } from '../../../../core/evaluador/matriz/la-identidad';
import { deDiferencia } from '../../../../core/evaluador/sentencia';
import { isFn, isMatrix, isNumber, isQuantity } from '../../../../core/evaluador/valores';
import { conHijos, recorre } from '../../../../core/lenguaje/arbol';
import { ALIAS } from '../../../../core/lenguaje/funciones';
import { sinIndice } from '../../../../core/lenguaje/letras';
import { nombresLibres } from '../../../../core/lenguaje/libres';
import { parse } from '../../../../core/lenguaje/sentencia';
import type { Nodo, NodoBin, NodoCall, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq } from '../../../../core/unidades/dimension';
import { TRANSFORMADAS } from '../letras';
import { canonicaConPasos } from '../tareas/canonicas';
import { derivadasIncognitas, normalizaDerivadas, pela } from '../tareas/derivadas';
import { tareaEDO } from '../tareas/edo';
import { conSusMatrices } from '../tareas/en-letras';
import { llevaInversa, porSuInversa } from '../tareas/inversa';
import { conLetraDePrima } from '../tareas/letra-propia';
import { nodoDe } from '../texto/aPython';
import { CONSTANTES_PY } from '../texto/nombres';
import { type ConUnidad, enLlamada, miraHoja, preparaExpresion } from '../texto/prepara';
import type { Construida, Decision } from '../tipos';
import { ENCARGOS, tareaMatricial } from './comandos';
import { sinFuncionesDeAbajo } from './definidas-abajo';
import { conAmbosSignos } from './dos-signos';
import { comoEcuacion, conMedidas, esIgualdad, reparte, type Sitio, tareaIncognita } from './ecuaciones';
import { esRango, formaDe } from './forma';
import { matricesIguales } from './iguales';
import { avisoConUnidades, avisoUnidadesEscritas, comoEscrita, EN_SI } from './incognita';
import { esTasa } from './letra-i';
import { avisoMedidas, buscaAngulo, conUnidadesEscritas, llevaUnidades } from './medida';
import { avisosDeLetra, funcionesComoLetras } from './sin-parentesis';

const encargoDe = (nombre: string) => (Object.hasOwn(ENCARGOS, nombre) ? ENCARGOS[nombre] : undefined);

/** Other words that people write behind an arrow. */
const ORDENES: Readonly<Record<string, string>> = {
  solucionar: 'resolver',
  solve: 'resolver',
};

function letraDe(cola: string): Nodo | null {
  try {
    const leida = parse(cola);
    return leida.type === 'eval' && leida.expr.type === 'id' ? leida.expr : null;
  } catch {
    return null;
  }
}

/** What is asked, and the letters whose values above don't count in it. */
interface Pedido {
  nodo: Nodo;
  sueltas: readonly string[];
}

/** «→ x, y, m»: as many unknowns as there are equations, and the letters behind them stay in the answer. */
function conLetras(nodo: Nodo, letras: readonly Nodo[]): Pedido {
  const nombres = letras.flatMap((l) => (l.type === 'id' ? l.name : []));
  const dentro = pela(nodo);
  let esMatricial = false;
  recorre(nodo, (n) => void (esMatricial ||= n.type === 'matrix'));
  // the unknowns of A·[x; y] = b are written in it
  if ((esMatricial && letras.length > 1) || esRango(dentro)) return { nodo, sueltas: nombres };
  const ecuaciones = dentro.type === 'call' && dentro.name === 'resolver' ? reparte(dentro.args).ecuaciones : [nodo];
  const args = [...ecuaciones, ...letras.slice(0, ecuaciones.length)];
  return {
    nodo: { type: 'call', name: 'resolver', args, rawName: 'resolver' },
    sueltas: nombres.slice(ecuaciones.length),
  };
}

/** What stands behind the arrow: an order, «→ factorizar», or the letters to solve for, «→ t». */
function conCola(nodo: Nodo, cola: string): Pedido {
  const [orden = '', ...letras] = cola.trim().split(/[\s,]+/);
  const args = [nodo, ...letras.map((l): Nodo => ({ type: 'id', name: l }))];
  const nombre = ORDENES[orden] ?? ALIAS.get(orden) ?? orden;
  if (encargoDe(nombre)) return { nodo: { type: 'call', name: nombre, args, rawName: orden }, sueltas: [] };
  const pedidas = cola.split(/[,;]/).map(letraDe);
  // «→ asintotas» is an order that nobody knows, unless the formula has such a name
  const palabra = cola.trim();
  const esPalabra = /^\p{L}{4,}$/u.test(palabra) && !esIgualdad(nodo) && !nombresLibres(nodo).letras.has(palabra);
  if (pedidas.every((l) => l !== null) && !esPalabra) return conLetras(nodo, pedidas);
  throw new EvalError(
    `No entiendo «${cola.trim()}» detrás de la flecha. Ahí va una orden (resolver, factorizar, desarrollar, simplificar…) o la letra que se despeja.`,
  );
}

function expresion(nodo: Nodo, sitio: Sitio): Decision {
  const p = preparaExpresion(nodo, sitio);
  const valorDe = miraHoja(sitio);
  // the engine has the numbers of [3 N, 4 N] alone
  const sinUnidades = Object.keys(p.sustituidas).some((n) => {
    const v = valorDe(n);
    return v !== undefined && isMatrix(v) && conMedidas(v);
  });
  return {
    tarea: { operacion: formaDe(nodo), expresion: p.python, variable: p.libres[0] ?? 'x', nombres: p.libres },
    ...(sinUnidades && { avisos: [EN_SI] }),
  };
}

/** The function of a derivative that is the whole formula and that nobody has defined: f′(x), dy/dx, ∂²f/∂x∂y. */
function derivadaSinFormula(normal: Nodo, sitio: Sitio, deLetras: boolean): string | null {
  const esDerivada = normal.type === 'prime' || (normal.type === 'call' && normal.name === 'Derivative');
  if (!esDerivada) return null;
  const [f, ...letras] = normal.type === 'prime' ? [normal.arg] : normal.args.map(pela);
  const valor = f?.type === 'id' ? miraHoja(sitio)(f.name) : undefined;
  // d/dx a is 0 below a number a, and dy/dx asks for a function
  const conocida = f?.type !== 'id' || (valor !== undefined && !(isQuantity(valor) && deLetras));
  return conocida || letras.some((l) => l.type === 'id' && l.name === f.name) ? null : f.name;
}

/** The letter that a call binds: dx in an integral, the t of a transform. */
function letraLigada({ name, args }: NodoCall): string | null {
  const letra = args[1];
  if (letra?.type === 'id') return letra.name;
  return Object.hasOwn(TRANSFORMADAS, name) ? TRANSFORMADAS[name]!.de : null;
}

/** f(x) inside ∫ f(x) dx or ℒ{f(t)}, where nobody has defined f: it would be read as f times x. */
function funcionSinFormula(llamada: NodoCall, sitio: Sitio): string | null {
  const variable = letraLigada(llamada);
  const [cuerpo] = llamada.args;
  if (!variable || !cuerpo) return null;
  const valorDe = miraHoja(sitio);
  const { nombres } = derivadasIncognitas(cuerpo, sitio);
  let hallada: string | null = null;
  recorre(cuerpo, (n) => {
    if (n.type !== 'bin' || !n.implicit || n.right.type !== 'group') return undefined;
    const dentro = pela(n.right);
    const f = n.left.type === 'bin' && n.left.implicit ? n.left.right : n.left;
    const esFuncion = dentro.type === 'id' && dentro.name === variable && f.type === 'id' && !CONSTANTES_PY.has(f.name);
    if (esFuncion && f.name !== variable && !nombres.includes(f.name) && valorDe(f.name) === undefined)
      hallada ??= f.name;
    return undefined;
  });
  return hallada;
}

/** lim aₙ and Σ aₙ below a(n) := …: the term is the value of that function. */
function conTerminos(llamada: NodoCall, sitio: Sitio): NodoCall {
  const n = letraLigada(llamada);
  if (!n) return llamada;
  const valorDe = miraHoja(sitio);
  const cambia = (nodo: Nodo): Nodo => {
    if (nodo.type !== 'id') return conHijos(nodo, cambia);
    const a = valorDe(nodo.name) === undefined ? sinIndice(nodo.name, n) : null;
    const f = a === null ? undefined : valorDe(a);
    return f && isFn(f) ? { type: 'call', name: a!, args: [{ type: 'id', name: n }], rawName: a! } : nodo;
  };
  return { ...llamada, args: llamada.args.map(cambia) };
}

/** The limit of aₙ where nobody has said what aₙ is: to the engine it would be a letter like any other. */
function terminoSinFormula(llamada: NodoCall, sitio: Sitio): Decision | null {
  const n = llamada.name === 'Limit' || llamada.name === 'limite' ? letraLigada(llamada) : null;
  const [cuerpo] = llamada.args;
  if (!n || !cuerpo) return null;
  const termino = [...nombresLibres(cuerpo).letras].find((l) => sinIndice(l, n) && miraHoja(sitio)(l) === undefined);
  const a = termino && sinIndice(termino, n);
  return a ? { error: `«${termino}» no tiene fórmula más arriba. Escribe su término general: ${a}(${n}) := …` } : null;
}

const sinFormula = (f: string, variable = 'x'): Decision => ({
  error: `«${f}» no está definida más arriba. Escribe su fórmula: ${f}(${variable}) := …`,
});

/** f′(x) of a function that the sheet has is d/dx f(x), which tells its rules. Below x := 2 it is a number. */
function derivadaDeFuncion(n: Nodo, sitio: Sitio): Construida {
  if (n.type !== 'prime' || n.arg.type !== 'id') return null;
  const valorDe = miraHoja(sitio);
  const f = valorDe(n.arg.name);
  if (!f || !isFn(f) || f.params.length !== 1) return null;
  const [letra = { type: 'id', name: f.params[0]! }, ...mas] = n.args ?? [];
  if (letra.type !== 'id' || mas.length > 0 || valorDe(letra.name) !== undefined) return null;
  const orden: Nodo[] = n.orden > 1 ? [{ type: 'num', value: n.orden, text: `${n.orden}` }] : [];
  const de: Nodo = { type: 'call', name: n.arg.name, args: [letra] };
  return canonicaConPasos({ type: 'call', name: 'Derivative', args: [de, letra, ...orden] }, sitio);
}

function decideNodo(escrito: Nodo, sitio: Sitio): Decision {
  // (x·y′)′ = 0 is an equation for y
  const deOtra = derivadasIncognitas(escrito, sitio).hay;
  const pelado = pela(deOtra ? escrito : conLetraDePrima(escrito, miraHoja(sitio)));
  const inversa = porSuInversa(pelado, miraHoja(sitio));
  if (inversa) return tareaIncognita('resolver', inversa.ecuacion, sitio, inversa.letra, inversa.de);
  const conInversa = llevaInversa(pelado, miraHoja(sitio));
  if (conInversa) return { error: `La inversa de «${conInversa}» se halla sola: ${conInversa}⁻¹(x) →` };
  const n = pelado.type === 'call' ? conTerminos(pelado, sitio) : pelado;
  const sinTermino = n.type === 'call' && terminoSinFormula(n, sitio);
  if (sinTermino) return sinTermino;
  const ajena = n.type === 'call' ? funcionSinFormula(n, sitio) : null;
  if (ajena) return sinFormula(ajena, letraLigada(n as NodoCall) ?? 'x');
  const normal = normalizaDerivadas(n, sitio);
  const f = derivadaSinFormula(normal, sitio, n.type !== 'call');
  if (f) {
    return {
      error: `«${f}» no está definida más arriba. Escribe su fórmula (${f}(x) := …) para derivarla, o una ecuación (${f}' = …) para hallarla.`,
    };
  }
  const encargo = n.type === 'call' ? encargoDe(n.name)?.(n as NodoCall, sitio) : derivadaDeFuncion(n, sitio);
  if (encargo) return encargo;
  if (derivadasIncognitas(normal, sitio).hay) {
    const edo = tareaEDO(comoEcuacion(normal), sitio);
    if (edo) return edo;
  }
  if (n.type === 'logic' || (n.type === 'cmp' && !esIgualdad(n))) return tareaIncognita('desigualdad', n, sitio);
  if (n.type !== 'cmp') return expresion(n, sitio);
  return tareaMatricial(n, sitio) ?? matricesIguales(n, sitio) ?? tareaIncognita('resolver', n, sitio);
}

/** |A − λI| = 0 with the identity written out. */
function conIdentidad(nodo: Nodo, ambito: Ambito): Nodo {
  const orden = ordenDeI(nodo, ambito);
  if (orden === null) return nodo;
  const lados = Array.from({ length: orden }, (_, i) => i);
  const rows = lados.map((i) => lados.map((j): Nodo => ({ type: 'num', value: Number(i === j) })));
  const va = (n: Nodo): Nodo => (n.type === 'id' && n.name === 'I' ? { type: 'matrix', rows } : conHijos(n, va));
  return va(nodo);
}

/** α = arctg(3/4) and 2α = arctg(3/4), but not α = 2. */
function daAngulo(nodo: Nodo, letra: string, ambito: Ambito): boolean {
  if (!esIgualdad(nodo)) return false;
  const { left } = nodo;
  const sola = left.type === 'bin' && left.op === '*' && left.left.type === 'num' ? left.right : left;
  if (sola.type !== 'id' || sola.name !== letra) return false;
  try {
    const valor = Evaluator.evaluate(nodo.right, ambito, {});
    return isQuantity(valor) && valor.unit?.texto === 'rad' && dimEq(valor.dim, D.angulo);
  } catch {
    return false;
  }
}

/**
 * The numbers of f = p·n/60: once the poles are counted in, 30·f says no more that it counts by the minute. They stay letters
 * as quantities do, where one other letter is looked for.
 */
function conMinutos(nodo: Nodo, ambito: Ambito): ConUnidad[] {
  let [hay60, esProducto] = [false, esIgualdad(nodo)];
  recorre(nodo, (n) => {
    hay60 ||= n.type === 'num' && (n.value === 60 || n.value === 120);
    esProducto &&= /^(?:cmp|num|id|group)$/.test(n.type) || (n.type === 'bin' && /^[*/]$/.test(n.op));
    return undefined;
  });
  const letras = hay60 && esProducto ? [...nombresLibres(nodo).letras].filter((n) => n !== 'pi') : [];
  const valores = letras.map((nombre) => ({ nombre, valor: ambito.get(nombre) }));
  const hayGiro = valores.some(
    ({ valor: v }) => v && isQuantity(v) && (dimEq(v.dim, D.frec) || dimEq(v.dim, D.velAng)),
  );
  if (!hayGiro || valores.filter(({ valor }) => valor === undefined).length !== 1) return [];
  return valores.flatMap(({ nombre, valor }) => (isNumber(valor) ? [{ nombre, valor }] : []));
}

const MAX_LLAMADAS = 40;

/** What gives an expression another form, where somebody may have meant the letter and not its value. */
const DE_EXPRESION = /^(?:desarrollar|simplificar|derivada|integral|limite|sumatoria|producto_serie|mat_rango)$/;

/** h(t) = 0 below h(t) := 20 m − 4,9 m/s²·t²: the height written out, whose units say what the t measures. */
function conReglasMedidas(nodo: Nodo, ambito: Ambito): Nodo {
  let [hayRegla, esFormula, llamadas] = [false, true, 0];
  const va = (n: Nodo): Nodo => {
    const f = n.type === 'call' ? ambito.get(n.name) : undefined;
    if (n.type !== 'call' || !f || !isFn(f) || f.esPrograma || f.nativo || f.nativoNodos) return conHijos(n, va);
    hayRegla = true;
    recorre(f.body, (x) => void (esFormula &&= !/^(?:cmp|logic|matrix|prime)$/.test(x.type)));
    const args = n.args.map((a): Nodo => (a.type === 'id' && !a.unitHint ? { ...a, unitHint: false } : va(a)));
    // the letters of its formula may be functions too, but none that calls itself
    esFormula &&= ++llamadas < MAX_LLAMADAS;
    return esFormula && f.params.length === args.length ? va(enLlamada(f, args, ambito)) : n;
  };
  const otro = nodo.type === 'cmp' ? va(nodo) : nodo;
  return hayRegla && esFormula && llevaUnidades(conUnidadesEscritas(otro, ambito)) ? otro : nodo;
}

/** The 2 °C/m of a gradient are degrees of difference. */
function conGradientes(n: Nodo): Nodo {
  const arriba = n.type === 'bin' && n.op === '/' ? pela(n.left) : null;
  const esGradiente = arriba?.type === 'bin' && arriba.left.type === 'num' && llevaUnidades(arriba.right);
  return esGradiente && soloUnidades((n as NodoBin).right, []) !== null
    ? { ...(n as NodoBin), left: { ...arriba, right: deDiferencia(arriba.right) } }
    : conHijos(n, conGradientes);
}

/** The one task that a formula asks of the engine, or why there is none. May throw in words for the user. */
export function tareaDeSentencia(st: Sentencia, region: Sitio): Decision {
  const ambito = { get: miraHoja(region) };
  const deArriba = nodoDe(st);
  const tecleado = deArriba && sinFuncionesDeAbajo(deArriba, region);
  const escrito = tecleado && conReglasMedidas(tecleado, ambito);
  const medida = escrito && conGradientes(conUnidadesEscritas(conIdentidad(escrito, ambito), ambito));
  const nodo = medida && conAmbosSignos(conSusMatrices(medida, region), region);
  if (!nodo) return { error: 'La fórmula está vacía: no hay nada que pedirle al motor simbólico.' };
  const conUnidades = conMinutos(nodo, ambito);
  const sinFlecha = !('symbolic' in st && st.symbolic);
  const funciones = funcionesComoLetras(nodo, region);
  const cola = 'tail' in st ? st.tail : null;
  const pedido = cola ? conCola(nodo, cola) : { nodo, sueltas: [] };
  const tasa = esIgualdad(nodo) && esTasa(nodo, ambito.get) ? ['i'] : [];
  const deMinutos = conUnidades.map((c) => c.nombre);
  const comoLetras = [...funciones.map((f) => f.name), ...pedido.sueltas, ...tasa, ...deMinutos];
  const { doc, id, data } = region ?? {};
  const debajo = new Map<string, string>();
  const entran = new Set<string>();
  const sitio: Sitio = region && { doc, id, data, conUnidades, comoLetras, debajo, sinFlecha, entran };
  const decidida = decideNodo(pedido.nodo, sitio);
  if ('error' in decidida) return decidida;
  const { operacion, variable } = decidida.tarea;
  const busca = operacion === 'resolver' || operacion === 'despejar';
  const [aviso] = decidida.sistema
    ? []
    : (avisoConUnidades(conUnidades, busca ? comoEscrita(String(variable)) : null) ?? []);
  const avisos = [...(decidida.sistema ? [EN_SI] : avisoUnidadesEscritas(nodo)), ...(decidida.avisos ?? [])];
  const sinValor = [...new Set(debajo.values())].map((f) => {
    const suyas = [...debajo].flatMap(([a, de]) => (de === f ? `«${a}»` : []));
    return `«${f}» no ve el valor de ${suyas.join(', ')}: está escrito debajo de la función.`;
  });
  const lecturas = [
    ...avisosDeLetra(funciones),
    ...sinValor,
    ...(decidida.lecturas ?? []),
    ...avisoMedidas(escrito, nodo, ambito),
  ];
  const deFuncion = conUnidades.filter((c) => ambito.get(c.nombre) !== c.valor);
  return {
    ...decidida,
    ...(lecturas.length > 0 && { lecturas }),
    ...(entran.size > 0 && DE_EXPRESION.test(operacion) && { entraron: [...entran] }),
    ...(busca &&
      (llevaUnidades(nodo) || buscaAngulo(nodo, comoEscrita(String(variable)), ambito)) && { ecuacion: nodo }),
    ...(busca && aviso && esIgualdad(nodo) && { ley: nodo }),
    ...(busca && daAngulo(nodo, comoEscrita(String(variable)), ambito) && { esAngulo: true as const }),
    ...(avisos.length > 0 && { avisos }),
    ...(deFuncion.length > 0 && { deFuncion: new Map(deFuncion.map((c) => [c.nombre, c.valor])) }),
    ...(conUnidades.length > 0 && { conUnidades: { nombres: conUnidades.map((c) => c.nombre), aviso } }),
  };
}
