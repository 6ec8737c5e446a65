import { nombreUnico } from '../../../../core/grafo/nombres';
import { AST } from '../../../../core/lenguaje';
import { recorre } from '../../../../core/lenguaje/arbol';
import { nodosDe } from '../../../../core/lenguaje/nombres';
import type { Nodo, OpcionesLectura, Sentencia } from '../../../../core/lenguaje/tipos';
import { isUnit } from '../../../../core/unidades/registro';
import { motivoDe } from '../../../../kits/comun';
import type { Registro } from '../arbol';
import { comparaArriba, ErrorTexto, literal, partesTexto, sacaTextos } from '../lee/comillas';
import { condicion } from '../lee/condicion';
import { legible } from '../lee/limpia';
import type { AvisoPrograma, Condicion, ErrorPrograma } from '../tipos';
import type { Cuenta, Decision } from './codigo';
import { explica } from './pistas';

/** What stands for a field that did not read: a program with errors never runs it. */
const NADA: Cuenta = { c: 'falla', msg: 'falta la fórmula.' };

const DIMINUTO = /10\s*(?:\^|\*\*)\s*\(?\s*-\s*(\d+)\s*\)?|\d+(?:\.\d+)?e-(\d+)/gi;

const SIN_LADO = /^([<>≤≥]=?)|([<>≤≥]=?)$/;
/** «x = 3 ∨ 4»: the comparison, its left side and its sign. */
const COMPARA = /^(.+?)([=≠<>≤≥]=?)[^=≠<>≤≥]+$/s;
const NUMERO = /^-?\d+(?:\.\d+)?$/;

const dentroDe = (que: string, detalle: string): string => (que ? `${que} (${detalle})` : detalle);

export const conDetalle = (que: string, ...detalles: (string | false)[]): string => {
  const dichos = detalles.filter(Boolean);
  return dichos.length ? `${que} (${dichos.join(', ')})` : que;
};

/** λ typed as a letter and lambda are one name, as the sheet knows it. */
function conNombresUnicos(st: Sentencia): Sentencia {
  if (st.type === 'define') st.name = nombreUnico(st.name);
  for (const nodo of nodosDe(st)) {
    recorre(nodo, (n) => {
      if (n.type === 'id' || n.type === 'call') n.name = nombreUnico(n.name);
      return undefined;
    });
  }
  return st;
}

/** Reads the formulas of a program and of its functions, and notes what each block reads and what is wrong with it. */
export class Formulas {
  readonly errores: ErrorPrograma[] = [];
  readonly avisos: AvisoPrograma[] = [];
  readonly textos = new Map<string, Cuenta>();
  /** What each block, branch and case reads of the sheet or of the program. */
  readonly lecturas = new Map<Registro, Set<string>>();
  private readonly opciones: OpcionesLectura;

  constructor(
    isFunction: (n: string) => boolean,
    esVariable: (n: string) => boolean,
    private readonly duda: (txt: string, expr: Nodo) => string | undefined = () => undefined,
  ) {
    this.opciones = { isFunction, esVariable, isUnit: (n) => isUnit(n) && !esVariable(n) };
  }

  falla(quien: string | null, que: string, error: unknown): void {
    const id = quien || null;
    const msg = que ? `${que}: ${motivoDe(error)}` : motivoDe(error);
    // An example whose ids were not renewed tells a failure once.
    if (!this.errores.some((e) => e.id === id && e.msg === msg)) this.errores.push({ id, msg });
  }

  lee(r: Registro, nombre: string): void {
    const leidos = this.lecturas.get(r);
    if (leidos) leidos.add(nombre);
    else this.lecturas.set(r, new Set([nombre]));
  }

  /** The statement that a text says; null when it does not read. */
  sentencia(r: Registro, que: string, txt: string): Sentencia | null {
    try {
      const sacado = sacaTextos(txt, this.textos.size);
      this.guardaTextos(r, que, sacado.lits);
      const st = conNombresUnicos(AST.parse(sacado.txt, this.opciones));
      if (nodosDe(st).some((n) => this.listaDeTextos(n))) throw new ErrorTexto(SOLO_NUMEROS);
      this.anota(r, st);
      for (const nodo of nodosDe(st)) {
        const msg = this.duda(txt, nodo);
        if (msg) this.avisos.push({ id: r.id, tipo: 'formula', msg });
      }
      return st;
    } catch (error) {
      this.falla(r.id, que, new Error(explica(txt, error)));
      return null;
    }
  }

  private listaDeTextos(raiz: Nodo): boolean {
    let hay = false;
    recorre(raiz, (n) => {
      hay ||= n.type === 'matrix' && n.rows.flat().some((c) => c.type === 'id' && this.textos.has(c.name));
      return undefined;
    });
    return hay;
  }

  private anota(r: Registro, st: Sentencia): void {
    // «x = m» may have been taken for a value in metres; in a program it compares.
    const leida = st.type === 'eval' && st.alt ? st.alt : st;
    const { vars, funcs } = AST.statementReads(leida);
    for (const nombre of [...vars, ...funcs]) if (!this.textos.has(nombre)) this.lee(r, nombre);
  }

  private guardaTextos(r: Registro, que: string, lits: string[]): void {
    const nombres = lits.map((_, k) => `_tx${this.textos.size + k}`);
    // All the names first: a text may hold others between its braces.
    for (const nombre of nombres) this.textos.set(nombre, NADA);
    for (const [k, lit] of lits.entries()) {
      this.textos.set(
        nombres[k]!,
        this.texto(r, lit, (expr) => dentroDe(que, `en el texto «${lit}», {${expr}}`)),
      );
    }
  }

  private texto(r: Registro, lit: string, que: (expr: string) => string): Cuenta {
    const partes = partesTexto(lit).map((p) => (p.expr === undefined ? p.lit : this.formula(r, que(p.expr), p.expr)));
    return { c: 'texto', lit, partes };
  }

  /** A field that holds no single text. */
  formula(r: Registro, que: string, txt: string): Cuenta {
    const st = this.sentencia(r, que, txt);
    return st ? cuentaDe(st, que) : NADA;
  }

  /** A field that may be a text. */
  valor(r: Registro, que: string, txt: string): Cuenta {
    const lit = literal(txt);
    if (lit === null) return this.formula(r, que, txt);
    try {
      return this.texto(r, lit, (expr) => dentroDe(que, `en {${expr}}`));
    } catch (error) {
      this.falla(r.id, que, error);
      return NADA;
    }
  }

  private avisaDiminutos({ id }: Registro, txt: string): void {
    for (const [escrito, ...exponentes] of txt.matchAll(DIMINUTO)) {
      if (Number(exponentes.find(Boolean)) < 12) continue;
      const msg = `La hoja compara con una tolerancia de 10⁻¹²: un número tan pequeño como ${escrito.replace(/\s/g, '')} se confunde con el 0 (con «<» la condición no se cumple nunca). Usa 10^(-10) o uno mayor.`;
      this.avisos.push({ id, tipo: 'tolerancia', msg });
      return;
    }
  }

  /** «x = 3 ∨ 4» holds always: a number by itself compares nothing. */
  private avisaNumeros({ id }: Registro, args: readonly Condicion[], signo: string): void {
    for (const [i, c] of args.entries()) {
      const antes = args[i - 1];
      if (c.op !== 'cmp' || antes?.op !== 'cmp' || !NUMERO.test(c.txt)) continue;
      const [todo, izq, op] = COMPARA.exec(antes.txt) ?? [];
      if (!todo) continue;
      const bien = legible(`${todo} ${signo} ${izq!.trim()} ${op} ${c.txt}`);
      const msg = `«${c.txt}» solo no compara nada, y ${Number(c.txt) ? 'siempre' : 'nunca'} se cumple. Escribe las dos comparaciones: ${bien}`;
      this.avisos.push({ id, tipo: 'compara', msg });
      return;
    }
  }

  decision(r: Registro, que: string, txt: string): Decision {
    const vacia: Decision = { d: 'valor', valor: NADA };
    try {
      const arbol = condicion(txt);
      this.avisaDiminutos(r, txt);
      const hojas = cuentaHojas(arbol);
      let k = 0;
      const lee = (c: Condicion): Decision => {
        if (c.op === 'no') return { d: 'no', arg: lee(c.arg) };
        if (c.op !== 'cmp') {
          this.avisaNumeros(r, c.args, c.op === 'o' ? '∨' : '∧');
          return { d: c.op, args: c.args.map(lee) };
        }
        k++;
        return this.hoja(r, c.txt, que, hojas > 1 && `parte ${k}`);
      };
      return lee(arbol);
    } catch (error) {
      this.falla(r.id, que, error);
      return vacia;
    }
  }

  private hoja(r: Registro, txt: string, que: string, parte: string | false): Decision {
    const signo = comparaArriba(txt);
    if (signo) {
      const lado = (t: string, cual: string): Cuenta => {
        const donde = conDetalle(que, parte, cual);
        if (!t.trim())
          this.falla(
            r.id,
            donde,
            new Error(`falta lo que se compara ${cual === IZQ ? 'antes' : 'después'} del «${signo.op}».`),
          );
        return this.valor(r, donde, t);
      };
      return {
        d: 'iguales',
        izq: lado(txt.slice(0, signo.i), IZQ),
        der: lado(txt.slice(signo.i + signo.largo), DER),
        distintos: signo.op === '≠',
      };
    }
    const donde = conDetalle(que, parte);
    const [, alPrincipio, alFinal] = SIN_LADO.exec(txt) ?? [];
    if (alPrincipio || alFinal) {
      const falta = alPrincipio ? `antes del «${alPrincipio}»` : `después del «${alFinal}»`;
      this.falla(r.id, donde, new Error(`falta lo que se compara ${falta}.`));
      return { d: 'valor', valor: NADA };
    }
    if (/:=|←/.test(txt)) {
      this.falla(r.id, donde, new Error('«:=» guarda un valor. Para comparar escribe solo «=».'));
      return { d: 'valor', valor: NADA };
    }
    if (literal(txt) !== null) {
      this.falla(r.id, donde, new Error('un texto solo no es una condición. Compara: dia = "lunes".'));
    }
    return { d: 'valor', valor: this.valor(r, donde, txt) };
  }
}

const IZQ = 'lado izquierdo';
const DER = 'lado derecho';

const SOLO_NUMEROS =
  'Entre corchetes solo caben números. Para recorrer textos, escríbelos entre comillas en un «para cada»: "a", "b".';

const cuentaHojas = (c: Condicion): number =>
  c.op === 'cmp' ? 1 : c.op === 'no' ? cuentaHojas(c.arg) : c.args.reduce((n, a) => n + cuentaHojas(a), 0);

const SIMBOLICO =
  'Esto necesita el motor simbólico; dentro de un programa se calcula con números. Déjalo en una fórmula de la hoja.';

const SE_ESCRIBE: Readonly<Record<string, string>> = {
  mostrar: 'Escribe qué se muestra: x, o un texto entre comillas.',
  devolver: 'Escribe el valor que da el programa.',
  según: 'Escribe el valor que se mira, por ejemplo nota.',
  en: 'Escribe qué se recorre: 1..5, una lista o un texto.',
  veces: 'Escribe cuántas veces se repite.',
  desde: 'Escribe el primer número.',
  hasta: 'Escribe el último número.',
};

const vacio = (que: string): string =>
  `${que ? `En «${que}»: ` : ''}está vacío.${Object.hasOwn(SE_ESCRIBE, que) ? ` ${SE_ESCRIBE[que]}` : ''}`;

/** How a statement is calculated where a value stands. */
export function cuentaDe(st: Sentencia, que: string): Cuenta {
  if (st.type === 'empty') return { c: 'falla', msg: vacio(que) };
  if (st.type === 'define') return { c: 'falla', msg: 'Aquí va un valor, no una asignación con «:=».' };
  if (st.type === 'symbolic' || (st.type === 'equation' && st.symbolic)) return { c: 'falla', msg: SIMBOLICO };
  // d/t = km/h asks for the value in that unit, as on the sheet
  if (st.type === 'eval') {
    if (!st.unit) return { c: 'formula', expr: st.expr };
    return { c: 'sentencia', st, ...(st.alt && { compara: cuentaDe(st.alt, que) }) };
  }
  const [izq, der] = nodosDe(st).map((expr): Cuenta => ({ c: 'formula', expr })) as [Cuenta, Cuenta];
  return { c: 'iguales', izq, der };
}
