import type { ContextoOperacion, DatosOperacion } from '../../../../core/ajenos';
import { hijos } from '../../../../core/lenguaje/arbol';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { TORV } from '../../../../torv';
import { hojaDe, lee, partirLista } from '../../../formulas/lectura-llana';
import { constantesBuscadas } from '../../sympy/formula/constante-buscada';
import { esTasa } from '../../sympy/formula/letra-i';
import { matrizDeLaHoja } from '../../sympy/tareas/matrices';
import { aPython, escribeNodo, nodoDe } from '../../sympy/texto/aPython';
import { CONSTANTES_PY, nombrePy } from '../../sympy/texto/nombres';
import { separaNodo } from '../../sympy/texto/pegadas';
import { type Lugar, miraHoja, preparaExpresion } from '../../sympy/texto/prepara';
import type { Exito, Tarea } from '../../sympy/tipos';
import type { Ficha } from '../campos';
import { conPunto, igualdadesDe, llano, renglonesDe } from './lee';
import type { Respuesta } from './respuesta';

/** An exact answer, with what its plots read. */
export type Exacta = Respuesta & Pick<Exito, 'texto' | 'soluciones' | 'vivo' | 'ladoI' | 'ladoD' | 'raices'>;

const ES_NOMBRE = /^\p{L}[\p{L}\d_]*$/u;

/** x!=120 without blanks: in an equation, where «distinto de» has nothing to solve, the factorial of x. */
const FACTORIAL = /(?<=[\p{L}\p{N}_)\]])!=(?!=)/u;

const ENTRE_PARENTESIS = /^\(((?:[^()]|\([^()]*\))*)\)$/;

/** «1,5; 2» and «(1,5; 2)» have two components, and no rows. */
const unaFila = (escrita = ''): string[] => [escrita.trim().replace(ENTRE_PARENTESIS, '$1')];

const letrasDe = (n: Nodo): string[] => (n.type === 'id' ? [n.name] : hijos(n).flatMap(letrasDe));

export const notaDePegadas = (partidas: readonly string[]): string =>
  partidas.map((p) => `«${p}» se ha leído como ${[...p].join('·')}.`).join(' ');

/** Puts what was typed into the engine's words, and notes which letters it found glued together. */
export class Traduccion {
  private readonly partidas = new Set<string>();

  /** `letras` are the operation's own variables: in «xy», the y is one of them when the x is. */
  constructor(
    private readonly ctx: ContextoOperacion,
    private readonly letras: readonly string[],
    private readonly conDistinto = false,
  ) {}

  /** An expression, an equation or an inequality. */
  formula(escrita: string | undefined): string {
    const texto = this.conDistinto ? llano(escrita) : llano(escrita).replace(FACTORIAL, '! =');
    if (!texto) return '';
    let nodo: Nodo | null;
    try {
      nodo = nodoDe(lee(texto, hojaDe(this.ctx.scope)));
    } catch {
      // the engine reads some texts that the sheet has no meaning for, and says what is wrong with the others
      return aPython(texto);
    }
    return nodo ? this.nodo(nodo) : '';
  }

  private get lugar(): Lugar {
    const { scope } = this.ctx;
    return scope && { id: 'aquí', doc: { graph: { scopeFor: () => scope } } };
  }

  private nodo(escrito: Nodo): string {
    const { lugar } = this;
    const { nodo, partidas } = separaNodo(escrito, this.letras, miraHoja(lugar));
    for (const p of partidas) this.partidas.add(p);
    // letters stay letters here, whatever the sheet calls so; its functions are written out
    const excluir = letrasDe(nodo).filter((n) => this.letras.includes(n) || !CONSTANTES_PY.has(n));
    return escribeNodo(nodo, preparaExpresion(nodo, lugar, { excluir }));
  }

  renglones(escritos: string | undefined): string {
    return igualdadesDe(escritos)
      .map((r) => this.formula(r))
      .join('\n');
  }

  /** The cells of a matrix, row by row; one that the sheet defines may be called by its name. */
  matriz(escrita: string | undefined, enFilas = renglonesDe): string {
    const deHoja = this.ctx.scope && ES_NOMBRE.test(llano(escrita)) && matrizDeLaHoja(llano(escrita), this.lugar);
    if (deHoja && 'filas' in deHoja) return deHoja.filas.map((f) => f.join(', ')).join('; ');
    const filas = enFilas(llano(escrita).replace(/^\[+|\]+$/g, ''));
    return filas
      .map((f) =>
        partirLista(f)
          .map((celda) => this.formula(celda))
          .join(', '),
      )
      .join('; ');
  }

  get nota(): string {
    return notaDePegadas([...this.partidas]);
  }
}

/** The names in a field of variables, as the engine calls them. */
export const variablesPy = (escritas: string | undefined): string[] => nombresDe(escritas).map(nombrePy);

export const nombresDe = (escritos: string | undefined): string[] =>
  llano(escritos)
    .split(/[\s,;]+/)
    .filter(Boolean);

const frase = (t: string): string => (/[.!?]$/.test(t) ? t : `${t}.`);

/** Asks the algebra engine. Its failure is thrown as the sentence that it carries. */
export async function pregunta(tarea: Tarea, ctx: ContextoOperacion, nota = ''): Promise<Exacta> {
  const motor = TORV.SymPy;
  if (!motor) throw new Error('El motor simbólico no está cargado en esta página: recárgala con F5.');
  const r = await motor.calcula(tarea, ctx.sigue);
  if (!r.ok) throw new Error(r.error || 'El motor no pudo con esta operación.');
  const notas = [nota, r.nota, ...(r.avisos ?? []).map((a) => `Ojo: ${frase(a)}`)];
  return { ...r, nota: notas.filter(Boolean).join(' ') || null };
}

/** Which of e and i are letters of a law: a space, a rate, a current. */
function constantesDeLey(escrita: string | undefined, { scope }: ContextoOperacion): string[] {
  const sinValor = (): undefined => undefined;
  try {
    const ley = nodoDe(lee(llano(escrita), hojaDe(scope)));
    if (ley?.type !== 'cmp') return [];
    return [...constantesBuscadas([ley], sinValor), ...(esTasa(ley, sinValor) ? ['i'] : [])];
  } catch {
    return [];
  }
}

/** An operation whose task has the same fields as its form. `suyas`: letters that are no constants here, such as a datum e. */
export const exacta =
  ({ id, campos }: Pick<Ficha, 'id' | 'campos'>, operacion = id) =>
  async (datos: DatosOperacion, ctx: ContextoOperacion, suyas: readonly string[] = []): Promise<Exacta> => {
    const deLey = /^(?:despejar|resolver$)/.test(id) ? constantesDeLey(datos.expresion, ctx) : [];
    const letras = [
      ...suyas,
      ...deLey,
      ...campos.flatMap((c) => (c.tipo === 'variable' ? nombresDe(datos[c.nombre]) : [])),
    ];
    const t = new Traduccion(ctx, letras, id === 'desigualdad');
    const escribe = {
      expresion: (v?: string) => t.formula(v),
      numero: (v?: string) => t.formula(v),
      multilinea: (v?: string) => t.renglones(v),
      matriz: (v?: string) => t.matriz(v),
      vector: (v?: string) => t.matriz(v, unaFila),
      variable: (v?: string) => variablesPy(v).join(' '),
      texto: (v?: string) => conPunto(v).replace(/infinito/gi, 'inf'),
      select: (v?: string) => v ?? '',
    };
    const carga = campos.map((c) => [c.nombre, escribe[c.tipo](datos[c.nombre])]);
    return pregunta({ operacion, ...Object.fromEntries(carga) }, ctx, t.nota);
  };
