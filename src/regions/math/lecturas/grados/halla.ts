import type { GrafoHoja } from '../../../../core/documento/tipos';
import { Evaluator } from '../../../../core/evaluador';
import type { Ambito } from '../../../../core/evaluador/contexto';
import { sinGrupo } from '../../../../core/evaluador/corrientes';
import { type Fn, isFn, isQuantity, type Valor } from '../../../../core/evaluador/valores';
import { conLocales } from '../../../../core/grafo/ambito';
import { recorre } from '../../../../core/lenguaje/arbol';
import { toText } from '../../../../core/lenguaje/imprime';
import { nodosDe, statementReads } from '../../../../core/lenguaje/nombres';
import type { Nodo, NodoCall, Sentencia } from '../../../../core/lenguaje/tipos';
import { D, dimEq, dimIsZero } from '../../../../core/unidades/dimension';

/** What counts angles, and what gives one. */
const DE_ANGULO = /^(?:sin|cos|tan|cot|sec|csc)$/;
const DA_ANGULO = /^a(?:sin|cos|tan|cot|sec|csc)2?$/;
/** The first letter behind the body runs through values of its own. */
const CON_LETRA = /^(?:Sum|Product|Integral|Derivative|Limit|deriv|derivada|integ|integral|root|lim|limite)$/;

const VUELTA = 2 * Math.PI;
/** Ten turns: nobody asks for the sine of more degrees. */
const MAXIMO = 3600;
const HONDURA = 12;

/** Names of angles, in triangles and slopes; and of what turns, which is counted in radians. */
const ANGULO =
  /^(?:alpha|beta|gamma|delta|theta|vartheta|phi|varphi|epsilon|psi|eta|[αβγδθϑφϕεψA-C]|[aá]ngulo\w*)(?:_|\d|$)/;
const GIRO = /^(?:omega|ω|w|puls\w*)(?:_|\d|$)/;
const TIEMPO = /^t(?:_|\d|$)/;

/** A place from which names are read: a formula of the sheet, or the body of one of its functions that a formula calls. */
interface Lugar {
  id: string;
  ambito: Ambito;
  /** What the letters bound there stand for: an argument in its own place, or null for one that runs. */
  atadas: ReadonlyMap<string, { nodo: Nodo; lugar: Lugar } | null>;
  hondura: number;
}

/** Where a number stands that may lack its sign: a written one, or a name that no formula gives its value. */
export type Fuente = { id: string; nodo: Extract<Nodo, { type: 'num' }> } | { id: string; nombre: string };

/** An angle without unit, as large as only degrees are. */
export interface SinGrado {
  /** How the function is called in a message; empty for a sum with an angle in degrees. */
  funcion: string;
  /** The formula in which the function stands. */
  en: string;
  /** What was taken for radians. */
  valor: number;
  /** It stands beside an angle in degrees. */
  conGrados: boolean;
  /** It stands beside a letter that runs through values. */
  conLetra: boolean;
  fuentes: readonly Fuente[];
  /** The parts of the formula itself that the sign would make degrees. */
  partes: readonly Nodo[];
}

interface Llanos {
  suyos: { termino: Nodo; valor: number }[];
  conGrados: boolean;
  conLetra?: boolean;
}

/** What a part of an angle tells of how it is counted; `cambiados`: radians times 180/π, which are degrees without a sign. */
type Cuenta = 'radianes' | 'grados' | 'cambiados' | 'corre' | null;

export function sumandos(n: Nodo): Nodo[] {
  const s = sinGrupo(n);
  if (s.type === 'neg') return sumandos(s.arg);
  return s.type === 'bin' && (s.op === '+' || s.op === '-') ? [...sumandos(s.left), ...sumandos(s.right)] : [s];
}

export function factores(n: Nodo): Nodo[] {
  const s = sinGrupo(n);
  if (s.type === 'neg') return factores(s.arg);
  return s.type === 'bin' && (s.op === '*' || s.op === '/') ? [...factores(s.left), ...factores(s.right)] : [s];
}

/** arctg(3/4)·180/π */
function pasaAGrados(n: Nodo): boolean {
  const s = sinGrupo(n);
  if (s.type !== 'bin' || (s.op !== '*' && s.op !== '/')) return false;
  if (s.op === '*') return pasaAGrados(s.left) || pasaAGrados(s.right);
  const esPi = (f: Nodo): boolean => f.type === 'id' && f.name === 'pi';
  return factores(s.right).some(esPi) && factores(s.left).some((f) => f.type === 'num' && f.value === 180);
}

/** 3.1416, 6.28, 7.854: a part of a turn that somebody wrote with its digits. */
function esDeVuelta(x: number, escrito: string): boolean {
  const cifras = /\.(\d+)/.exec(escrito)?.[1]?.length ?? 0;
  if (cifras < 2) return false;
  const paso = cifras < 3 ? Math.PI : Math.PI / 12;
  const veces = Math.round(x / paso);
  return veces > 0 && Math.abs(x - veces * paso) <= 0.7 * 10 ** -cifras;
}

/** The φ of e^(i·φ), which turns by an angle as a sine does; null for i·ω·t and any other exponent. */
function anguloDeGiro(n: Nodo): Nodo | null {
  const esDeE = n.type === 'pow' && n.base.type === 'id' && n.base.name === 'e';
  const exponente = esDeE ? n.exp : n.type === 'call' && n.name === 'exp' ? n.args[0] : null;
  if (!exponente) return null;
  const suyos = factores(exponente);
  const resto = suyos.filter((f) => f.type !== 'id' || !/^iu?$/.test(f.name));
  const letras = resto.filter((f) => f.type !== 'num');
  return resto.length === suyos.length - 1 && letras.length < 2 ? (letras[0] ?? resto[0] ?? null) : null;
}

/** What only degrees are beside an angle: 90 − α, 180 − α, 360/α. */
const VUELTAS_EN_GRADOS = new Set([90, 180, 270, 360]);

const esDeGrados = (n: Nodo): boolean => {
  const s = sinGrupo(n);
  return s.type === 'num' && VUELTAS_EN_GRADOS.has(s.value);
};

/** The factors above and below the stroke. */
function cociente(n: Nodo, abajo = false): { termino: Nodo; abajo: boolean }[] {
  const s = sinGrupo(n);
  if (s.type === 'neg') return cociente(s.arg, abajo);
  if (s.type !== 'bin' || (s.op !== '*' && s.op !== '/')) return [{ termino: s, abajo }];
  return [...cociente(s.left, abajo), ...cociente(s.right, abajo !== (s.op === '/'))];
}

export class Buscador {
  constructor(private readonly graph: GrafoHoja) {}

  private valor(expr: Nodo, { ambito }: Lugar): Valor | undefined {
    return Evaluator.runStatement({ type: 'eval', expr, unit: null }, ambito).value;
  }

  private nombre(n: string, { ambito }: Lugar): Valor | undefined {
    try {
      return ambito.get(n);
    } catch {
      return undefined;
    }
  }

  lugar(id: string, params: readonly string[] | null = null): Lugar {
    const atadas = new Map((params ?? []).map((p) => [p, null]));
    return this.conAtadas({ id, ambito: this.graph.scopeFor(id), atadas: new Map(), hondura: 0 }, atadas);
  }

  private conAtadas(de: Lugar, mas: Lugar['atadas']): Lugar {
    if (mas.size === 0) return de;
    const valores = [...mas].map(([n, a]) => [n, a ? this.valor(a.nodo, a.lugar) : undefined]);
    return {
      ...de,
      ambito: conLocales(de.ambito, Object.fromEntries(valores) as Record<string, Valor>),
      atadas: new Map([...de.atadas, ...mas]),
    };
  }

  /** The formula that gives a name its value, as seen from a place. */
  private definicion(nombre: string, { id }: Lugar) {
    const desde = this.graph.nodes.get(id);
    const nodo = desde && this.graph._resuelve(nombre, desde.order, id).nodo;
    return nodo ? this.graph.nodes.get(nodo.id) : undefined;
  }

  /** What an expression tells of how it is counted, looking through the names that it is made of. */
  private cuenta(expr: Nodo, lugar: Lugar, hondura = 0): Cuenta {
    if (hondura > HONDURA) return null;
    if (pasaAGrados(expr)) return 'cambiados';
    let dice: Cuenta = null;
    recorre(expr, (n) => {
      if (dice === 'radianes') return [];
      const suya = this.cuentaDe(n, lugar, hondura);
      const conSigno = (suya === 'grados' && dice === 'cambiados') || (suya === 'cambiados' && dice === 'grados');
      if (conSigno) dice = 'radianes';
      else if (suya === 'radianes' || dice === null) dice = suya;
      return n.type === 'call' && DE_ANGULO.test(n.name) ? [] : undefined;
    });
    return dice;
  }

  private cuentaDe(n: Nodo, lugar: Lugar, hondura: number): Cuenta {
    if (n.type === 'num') return esDeVuelta(n.value, n.text ?? '') ? 'radianes' : null;
    if (n.type === 'call') return DA_ANGULO.test(n.name) || n.name === 'rad' ? 'radianes' : null;
    if (n.type !== 'id') return null;
    const atada = lugar.atadas.get(n.name);
    if (atada) return this.cuenta(atada.nodo, atada.lugar, hondura + 1);
    if (atada === null) return 'corre';
    if (n.name === 'pi' || n.name === 'π' || GIRO.test(n.name)) return 'radianes';
    const v = this.nombre(n.name, lugar);
    const q = v ?? this.valor(n, lugar);
    if (!isQuantity(q)) return 'corre';
    if (!q.isDimensionless()) return 'radianes';
    const nodo = v === undefined ? undefined : this.definicion(n.name, lugar);
    const s = nodo?.statement;
    const formula = s?.type === 'define' && !s.params && !s.unit ? s.expr : null;
    if (formula && pasaAGrados(formula)) return 'cambiados';
    if (!dimIsZero(q.dim)) return q.unit && q.unit.factor !== 1 ? 'grados' : 'radianes';
    if (!formula) return null;
    return this.cuenta(formula, this.lugar(nodo!.id), hondura + 1);
  }

  /** ω·t, k·x, 5·t: a letter times another is what a wave has in its sine, and 2·α an angle. */
  private esFase(termino: Nodo): boolean {
    const suyos = factores(termino);
    const nombres = suyos.flatMap((f) => (f.type === 'id' && !f.unitHint ? [f.name] : []));
    if (nombres.some((n) => ANGULO.test(n))) return false;
    return nombres.length > 1 || (suyos.length > 1 && nombres.some((n) => TIEMPO.test(n)));
  }

  /** The numbers that an angle is made of. */
  private fuentes(expr: Nodo, lugar: Lugar, hondura = 0): Fuente[] {
    const n = sinGrupo(expr);
    const v = this.valor(n, lugar);
    const conUnidad = isQuantity(v) && !dimIsZero(v.dim) && this.cuenta(n, lugar) !== 'cambiados';
    if (hondura > HONDURA || conUnidad) return [];
    if (n.type === 'neg') return this.fuentes(n.arg, lugar, hondura);
    if (n.type === 'num') return n.value === 0 ? [] : [{ id: lugar.id, nodo: n }];
    if (n.type === 'id') {
      const atada = lugar.atadas.get(n.name);
      if (atada) return this.fuentes(atada.nodo, atada.lugar, hondura + 1);
      const nodo = this.definicion(n.name, lugar);
      const s = nodo?.statement;
      if (nodo && s?.type === 'define' && s.expr && !s.params && !pasaAGrados(s.expr))
        return this.fuentes(s.expr, this.lugar(nodo.id), hondura + 1);
      return nodo ? [{ id: nodo.id, nombre: n.name }] : [];
    }
    if (n.type === 'bin' && (n.op === '+' || n.op === '-'))
      return sumandos(n).flatMap((t) => this.fuentes(t, lugar, hondura + 1));
    // 2·α, 360/n: of a product one factor is the angle
    if (n.type === 'bin' && (n.op === '*' || n.op === '/')) {
      const suyos = n.op === '/' ? factores(n.left) : factores(n);
      const peso = (f: Nodo): number => {
        const v = this.valor(f, lugar);
        const angulo = f.type === 'id' && ANGULO.test(f.name) ? 1e6 : 0;
        return angulo + (isQuantity(v) ? Math.abs(v.si) : 0);
      };
      const [mayor] = suyos.toSorted((a, b) => peso(b) - peso(a));
      return mayor ? this.fuentes(mayor, lugar, hondura + 1) : [];
    }
    return [];
  }

  /** The parts of an angle that were taken for radians and are none. */
  private llanos(arg: Nodo, lugar: Lugar): Llanos {
    const partes = sumandos(arg).map((termino) => {
      const cuenta = this.cuenta(termino, lugar);
      const cabe = cuenta !== 'radianes' && cuenta !== 'corre' && !this.esFase(termino);
      const v = cabe ? this.valor(termino, lugar) : undefined;
      const llano = isQuantity(v) && v.si !== 0 && (dimIsZero(v.dim) || cuenta === 'cambiados') ? v.si : null;
      return { termino, cuenta, llano };
    });
    const cambiados = partes.some((p) => p.cuenta === 'cambiados');
    const conGrados = cambiados || partes.some((p) => p.cuenta === 'grados');
    const suyos = partes.flatMap(({ termino, llano }) => (llano === null ? [] : [{ termino, valor: llano }]));
    const suma = Math.abs(suyos.reduce((s, { valor }) => s + valor, 0));
    const mayor = Math.max(suma, ...suyos.map((s) => Math.abs(s.valor)));
    const conLetra = partes.some((p) => p.cuenta === 'corre');
    return { conGrados, conLetra, suyos: mayor <= MAXIMO && (conGrados || mayor > VUELTA) ? suyos : [] };
  }

  /** x·sen x is a function of numbers: what also stands outside of its sine is no angle in degrees. */
  private tambienFuera(arg: Nodo, raiz: Nodo): boolean {
    const a = factores(arg).find((f) => f.type === 'id');
    if (a?.type !== 'id' || ANGULO.test(a.name)) return false;
    let fuera = false;
    recorre(raiz, (n) => {
      if (n.type === 'id' && n.name === a.name) fuera = true;
      return n.type === 'call' && DE_ANGULO.test(n.name) ? [] : undefined;
    });
    return fuera;
  }

  /** The angles without sign of an expression, in the functions of the sheet that it calls too. */
  *enExpresion(raiz: Nodo, lugar: Lugar): Generator<SinGrado> {
    const pendientes: [Nodo, Lugar][] = [[raiz, lugar]];
    for (let [n, l] = pendientes.shift() ?? []; n && l; [n, l] = pendientes.shift() ?? []) {
      const [aqui, mas]: [Lugar, [Nodo, Lugar][]] = [l, []];
      const llamadas: NodoCall[] = [];
      const giros: Nodo[] = [];
      recorre(n, (x) => {
        const giro = anguloDeGiro(x);
        if (giro) giros.push(giro);
        if (x.type !== 'call') return undefined;
        llamadas.push(x);
        const [cuerpo, letra, ...resto] = x.args;
        if (!CON_LETRA.test(x.name) || letra?.type !== 'id' || !cuerpo) return undefined;
        mas.push([cuerpo, this.conAtadas(aqui, new Map([[letra.name, null]]))]);
        return resto;
      });
      for (const giro of giros) {
        const llanos = this.llanos(giro, aqui);
        if (llanos.suyos.length > 0) yield this.hallado(`e^(i·${toText(giro)})`, llanos, aqui);
      }
      for (const c of llamadas) {
        if (DE_ANGULO.test(c.name) && c.args.length === 1) {
          const llanos = this.tambienFuera(c.args[0]!, n) ? null : this.llanos(c.args[0]!, aqui);
          if (llanos?.suyos.length) yield this.hallado(c.rawName ?? c.name, llanos, aqui);
        } else {
          const f = this.nombre(c.rawName ?? c.name, aqui);
          if (f && isFn(f)) yield* this.enFuncion(f, c, aqui);
        }
      }
      pendientes.push(...mas);
    }
  }

  private hallado(funcion: string, { suyos, conGrados, conLetra = false }: Llanos, lugar: Lugar): SinGrado {
    const valor = suyos.reduce((a, b) => (Math.abs(b.valor) > Math.abs(a.valor) ? b : a)).valor;
    return {
      funcion: funcion === 'sin' ? 'sen' : funcion,
      en: lugar.id,
      valor,
      conGrados,
      conLetra,
      fuentes: suyos.flatMap(({ termino }) => this.fuentes(termino, lugar)),
      partes: suyos.map(({ termino }) => termino),
    };
  }

  /** h(45) below h(α) := 10·tg α */
  private *enFuncion({ body, params, scope }: Fn, { name, args }: NodoCall, lugar: Lugar): Generator<SinGrado> {
    const id = this.definicion(name, lugar)?.id;
    if (id === undefined || !scope || lugar.hondura > 3 || !body) return;
    const dadas = new Map(params.flatMap((p, i) => (args[i] ? [[p, { nodo: args[i], lugar }] as const] : [])));
    const dentro = this.conAtadas({ id, ambito: scope, atadas: new Map(), hondura: lugar.hondura + 1 }, dadas);
    // what comes from elsewhere is told, and marked, where the function stands
    for (const s of this.enExpresion(body, dentro))
      yield { ...s, partes: s.fuentes.some((f) => f.id === lugar.id) ? args : [] };
  }

  /** 180 − α below an angle in degrees is no angle: the number counts as radians. */
  *enSumas(lados: readonly Nodo[], lugar: Lugar): Generator<SinGrado> {
    const sumas: Nodo[][] = lados.length > 1 ? [lados.flatMap(sumandos)] : [];
    for (const lado of lados)
      recorre(lado, (n) => {
        // its own sum is told where it stands
        if (n.type === 'call' && DE_ANGULO.test(n.name)) return [];
        if (n.type !== 'bin' || (n.op !== '+' && n.op !== '-')) return undefined;
        const suyos = sumandos(n);
        if (lados.length === 1 || n !== sinGrupo(lado)) sumas.push(suyos);
        return suyos;
      });
    for (const suma of sumas) {
      const conVuelta = suma.some(esDeGrados);
      const enGrados = suma.some((t) => (conVuelta || this.cuenta(t, lugar) === 'grados') && this.esAngulo(t, lugar));
      const suyos = enGrados
        ? suma.flatMap((termino) => {
            const v = this.cuenta(termino, lugar) === null ? this.valor(termino, lugar) : undefined;
            const cabe = isQuantity(v) && dimIsZero(v.dim) && Math.abs(v.si) >= 5 && Math.abs(v.si) <= MAXIMO;
            return cabe && this.fuentes(termino, lugar).length > 0 ? [{ termino, valor: v.si }] : [];
          })
        : [];
      if (suyos.length > 0) yield this.hallado('', { suyos, conGrados: true }, lugar);
    }
  }

  /** α/360 and 360/α below an angle: the number counts as radians there too. */
  *enCocientes(lados: readonly Nodo[], lugar: Lugar): Generator<SinGrado> {
    const productos: Nodo[] = [];
    for (const lado of lados)
      recorre(lado, (n) => {
        if (n.type !== 'bin' || (n.op !== '*' && n.op !== '/')) return undefined;
        productos.push(n);
        return cociente(n).map((f) => f.termino);
      });
    for (const producto of productos) {
      const suyos = cociente(producto);
      const angulos = suyos.filter((f) => this.esAngulo(f.termino, lugar));
      const [angulo] = angulos;
      const vuelta = suyos.find((f) => f.abajo !== angulo?.abajo && esDeGrados(f.termino));
      if (angulos.length === 1 && vuelta?.termino.type === 'num') {
        const { termino } = vuelta;
        yield this.hallado('', { suyos: [{ termino, valor: termino.value }], conGrados: true }, lugar);
      }
    }
  }

  private esAngulo(n: Nodo, lugar: Lugar): boolean {
    const v = this.valor(n, lugar);
    return isQuantity(v) && !dimIsZero(v.dim) && dimEq(v.dim, D.angulo);
  }

  /** All of a formula. */
  deFormula(id: string, s: Sentencia | null | undefined): SinGrado[] {
    const lados = nodosDe(s);
    if (!s || lados.length === 0) return [];
    const lugar = this.lugar(id, s.type === 'define' ? s.params : null);
    const enFunciones = lados.flatMap((n) => [...this.enExpresion(n, lugar)]);
    return this.hayAngulos(s, lugar)
      ? [...enFunciones, ...this.enSumas(lados, lugar), ...this.enCocientes(lados, lugar)]
      : enFunciones;
  }

  private hayAngulos(s: Sentencia, lugar: Lugar): boolean {
    let daAngulo = false;
    for (const lado of nodosDe(s))
      recorre(lado, (n) => {
        daAngulo ||= n.type === 'call' && DA_ANGULO.test(n.name);
      });
    if (daAngulo) return true;
    return [...statementReads(s).vars].some((n) => {
      const v = this.nombre(n, lugar);
      return n === 'deg' || (isQuantity(v) && dimEq(v.dim, D.angulo) && !dimIsZero(v.dim));
    });
  }
}
