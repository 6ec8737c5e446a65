import { recorre } from '../../lenguaje/arbol';
import { TAPABLES } from '../../lenguaje/funciones';
import { letrasDe, sinIndice } from '../../lenguaje/letras';
import type { Nodo, NodoBin, NodoCall, NodoId, NodoPow, NodoPrima } from '../../lenguaje/tipos';
import { isUnit } from '../../unidades/registro';
import { espinaDe, type Paso } from '../binarios';
import { derivaArbol } from '../calculo/reglas';
import { ORDEN } from '../compara';
import type { Ambito, Contexto } from '../contexto';
import { loDeDentro, sinGrupo, soloUnidades } from '../corrientes';
import { evaluate } from '../despacho';
import { esComando, esDeLibro } from '../funciones/llama';
import { derivada } from '../funciones/prima';
import { type Fn, isBool, isFn } from '../valores';
import { Espia, leeFija, piezaDe } from './fijas';
import { deSistema } from './funciones';
import {
  cociente,
  comparacion,
  type Duda,
  fija,
  MasAlla,
  modulo,
  opuesta,
  type Pieza,
  type Puestos,
  potencia,
  producto,
  suma,
} from './pieza';

/** Functions that call functions that call functions: nobody writes more than this. */
const HONDURA = 12;

/** What one compilation shares: places for numbers, and whether the running function is in doubt. */
export interface Taller {
  ctx: Contexto;
  duda: Duda;
  puestos: number;
}

const SOLO = { como: 'sola', cima: null } as const;
type Donde = { como: Paso['como']; cima: NodoBin | null };

/** Turns trees into functions of numbers. Whatever it does not know in full is beyond it. */
export class Compilador {
  private readonly espia: Espia;

  constructor(
    readonly taller: Taller,
    readonly ambito: Ambito | null,
    private readonly locales: ReadonlyMap<string, Pieza>,
    private readonly hondura = 0,
    private readonly indices: readonly string[] = [],
  ) {
    this.espia = new Espia(ambito, locales);
  }

  /** A place for one more number. */
  pone(base: Partial<Pieza> = {}): Pieza & { puesto: number } {
    const puesto = this.taller.puestos++;
    return { ...fija(0), ...base, fija: undefined, puesto, f: (v) => v[puesto]! } as Pieza & { puesto: number };
  }

  /** The same sheet with more local names. */
  con(nombres: Iterable<readonly [string, Pieza]>, indice?: string): Compilador {
    const indices = indice === undefined ? this.indices : [...this.indices, indice];
    return new Compilador(this.taller, this.ambito, new Map([...this.locales, ...nombres]), this.hondura, indices);
  }

  /** The slope of an expression in a letter as one more expression; null where no rule gives it. */
  pendiente(cuerpo: Nodo, variable: string, donde: Pieza): Pieza | null {
    const arbol = derivaArbol(cuerpo, variable, this.ambito);
    return arbol && this.con([[variable, donde]]).pieza(arbol);
  }

  pieza(nodo: Nodo, donde: Donde = SOLO): Pieza {
    if (!this.esMovil(nodo)) return this.deLaHoja(nodo, donde);
    switch (nodo.type) {
      case 'group':
        return this.pieza(nodo.arg, soloUnidades(nodo.arg, []) === null ? SOLO : donde);
      case 'neg':
        return opuesta(this.pieza(loDeDentro(nodo.arg)));
      case 'id':
        return this.nombre(nodo, donde);
      case 'bin':
        return donde.como !== 'sola' && soloUnidades(nodo, []) !== null
          ? this.opera(nodo, this.pieza(nodo.left, donde), this.pieza(nodo.right, donde))
          : this.espina(nodo, null);
      case 'pow':
        return this.potencia(nodo, donde);
      case 'call':
        return this.llamada(nodo);
      case 'prime':
        return this.prima(nodo);
      default:
        throw new MasAlla();
    }
  }

  /** Whether a local name may enter the value. */
  private esMovil(nodo: Nodo): boolean {
    let movil = false;
    const esLocal = (n: string): boolean => this.locales.has(n);
    recorre(nodo, (n) => {
      if (n.type === 'id') movil ||= esLocal(n.name) || this.esIndizado(n.name) || !!letrasDe(n.name)?.some(esLocal);
      return movil ? [] : undefined;
    });
    return movil;
  }

  /** x_i under a sum over i: the evaluator looks for its list. */
  private esIndizado(nombre: string): boolean {
    return this.indices.some((i) => sinIndice(nombre, i) !== null);
  }

  private deLaHoja(nodo: Nodo, { como, cima }: Donde): Pieza {
    const leida = leeFija(nodo, como, cima, this.espia, this.taller.ctx);
    if ('letras' in leida) throw new MasAlla();
    return leida;
  }

  private nombre(nodo: NodoId, donde: Donde): Pieza {
    const letras = this.letras(nodo, donde);
    return letras.reduce((a, b) => producto(a, b, this.taller.duda));
  }

  /** The factors of a name: one, or those of letters written together. */
  private letras(nodo: NodoId, { como, cima }: Donde): Pieza[] {
    const { name, unitHint } = nodo;
    const local = this.locales.get(name);
    if (this.esIndizado(name) || (local && isUnit(name) && unitHint)) {
      throw new MasAlla();
    }
    if (local) return [local];
    const leida = leeFija(nodo, como, cima, this.espia, this.taller.ctx);
    if (!('letras' in leida)) return [leida];
    return leida.letras.map((letra, i) => this.locales.get(letra) ?? piezaDe(leida.valores[i]!));
  }

  /** A long sum or product, from its foot. */
  private espina(nodo: NodoBin, fuera: NodoBin | null): Pieza {
    const { hoja, cima, pasos } = espinaDe(nodo, fuera);
    const dentro = sinGrupo(hoja);
    const sigue = pasos[0]!.nodo.op === '/' && dentro.type === 'bin';
    let valor = sigue && this.esMovil(dentro) ? this.espina(dentro, cima) : this.pieza(loDeDentro(hoja));
    for (const { nodo: paso, como, multiplicada } of pasos) {
      const derecha = multiplicada
        ? this.espina(multiplicada, cima)
        : this.pieza(loDeDentro(paso.right), { como, cima });
      valor = this.opera(paso, valor, derecha);
    }
    return valor;
  }

  private opera({ op }: NodoBin, a: Pieza, b: Pieza): Pieza {
    const { duda } = this.taller;
    switch (op) {
      case '+':
        return suma(a, b, 1, duda);
      case '-':
        return suma(a, b, -1, duda);
      case '*':
      case '×':
        return producto(a, b, duda);
      case '/':
        return cociente(a, b, duda);
      case 'mod':
        return modulo(a, b, duda);
      case '^':
      case '**':
        return potencia(a, b, duda);
      default:
        throw new MasAlla();
    }
  }

  /** A power written on letters put together belongs to the last of them. */
  private potencia({ base, exp }: NodoPow, donde: Donde): Pieza {
    const { duda } = this.taller;
    const e = this.pieza(exp);
    if (base.type !== 'id') return potencia(this.pieza(loDeDentro(base), donde), e, duda);
    const letras = this.letras(base, donde);
    const ultima = potencia(letras.at(-1)!, e, duda);
    return [...letras.slice(0, -1), ultima].reduce((a, b) => producto(a, b, duda));
  }

  private llamada(nodo: NodoCall): Pieza {
    const { name, rawName } = nodo;
    if (esComando(nodo, this.espia) || esDeLibro(nodo)) throw new MasAlla();
    const escrito = rawName === undefined ? undefined : this.espia.get(rawName);
    const valor = escrito ?? (rawName && TAPABLES.has(rawName) ? undefined : this.espia.get(name));
    if (valor === undefined) return deSistema(nodo, this);
    if (!isFn(valor)) throw new MasAlla();
    return this.aplica(
      valor,
      nodo.args.map((a) => this.pieza(a)),
    );
  }

  private prima({ arg, args, orden }: NodoPrima): Pieza {
    const f = arg.type === 'id' ? this.espia.get(arg.name) : undefined;
    if (!f || !isFn(f) || !args) throw new MasAlla();
    return this.aplica(
      derivada(f, orden, null),
      args.map((a) => this.pieza(a)),
    );
  }

  /** The body of a function of the sheet, with its parameters in places of their own. */
  aplica(fn: Fn, args: readonly Pieza[]): Pieza {
    const { params, body, scope, nativo, nativoNodos } = fn;
    if (nativo || nativoNodos || !scope || args.length !== params.length || this.hondura >= HONDURA)
      throw new MasAlla();
    const pasan: [Pieza['f'], number][] = [];
    const locales = params.map((p, i): [string, Pieza] => {
      const arg = args[i]!;
      if (arg.fija !== undefined || arg.puesto !== undefined) return [p, arg];
      const sitio = this.pone({ dim: arg.dim, desnuda: arg.desnuda, otra: arg.otra });
      pasan.push([arg.f, sitio.puesto]);
      return [p, sitio];
    });
    const cuerpo = new Compilador(this.taller, scope, new Map(locales), this.hondura + 1).pieza(body);
    if (pasan.length === 0) return cuerpo;
    const { f } = cuerpo;
    const [[g, k], ...mas] = pasan as [[Pieza['f'], number]];
    const pon =
      mas.length === 0
        ? (v: Puestos): void => void (v[k] = g(v))
        : (v: Puestos): void => {
            for (const [h, i] of pasan) v[i] = h(v);
          };
    const conArgumentos = (v: Puestos): number => {
      pon(v);
      return f(v);
    };
    return { ...cuerpo, fija: undefined, puesto: undefined, f: conArgumentos } as Pieza;
  }

  /** A condition: 1, 0, or NaN where it cannot be told. */
  condicion(nodo: Nodo): Pieza['f'] {
    if (!this.esMovil(nodo)) {
      this.espia.visto = false;
      const v = evaluate(nodo, this.espia, { ...this.taller.ctx, depth: 0, avisos: undefined });
      if (!isBool(v) || this.espia.visto) throw new MasAlla();
      return () => Number(v.bool);
    }
    switch (nodo.type) {
      case 'group':
        return this.condicion(nodo.arg);
      case 'not': {
        const f = this.condicion(nodo.arg);
        return (v) => 1 - f(v);
      }
      case 'cmp': {
        const { op, left, right } = nodo;
        const enFila = left.type === 'cmp' && ORDEN.has(left.op) && ORDEN.has(op);
        const f = comparacion(op, this.pieza(enFila ? left.right : left), this.pieza(right), this.taller.duda);
        if (!enFila) return f;
        const g = this.condicion(left);
        return (v) => f(v) * g(v);
      }
      case 'logic': {
        const [f, g] = [this.condicion(nodo.left), this.condicion(nodo.right)];
        if (nodo.op === '∧') return (v) => f(v) && g(v);
        // what has no truth stays without one
        if (nodo.op === '∨')
          return (v) => {
            const p = f(v);
            return p === 0 ? g(v) : p;
          };
        throw new MasAlla();
      }
      default:
        throw new MasAlla();
    }
  }
}
