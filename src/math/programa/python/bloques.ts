/*
 * Turns the block tree of a program into Python lines, written to the Escritor while the tree is
 * walked. Programs and nested functions share one path: documentation, starting values, inner
 * functions, then the body, where each block picks its writer and bodies recurse. A Lugar travels
 * down with the depth, whether the block ends its function, and the test a continue must repeat.
 * The shared Estado gathers the modules, helpers and warnings the text turns out to need, so these
 * are complete only after the walk.
 */
import { nombreUnico } from '../../../core/grafo/nombres';
import { defineFuncion, esBloque, recorre, salidasSueltas } from '../bloques/arbol';
import { compila } from '../bloques/compila';
import { parteArriba } from '../bloques/lee/comillas';
import { firmaSegura } from '../bloques/lee/firma';
import { elementoDe, leeRenglon } from '../bloques/lee/renglon';
import { esNombre } from '../bloques/nombre';
import { localesDe, parametrosDe, tarjetasDe } from '../bloques/nombres';
import type { ArbolPrograma, Bloque, NodoPrograma, TipoBloque } from '../bloques/tipos';
import { segun } from './casos';
import { para, paraCada, veces } from './ciclos';
import type { Escritor } from './escritor';
import type { Estado } from './estado';
import { condicionPy, formula } from './formula';
import { nombreEnPython } from './nombres';

/** Where a block is written. */
interface Lugar {
  nivel: number;
  /** The function ends with it, and gives the last value. */
  ultimo: boolean;
  /** The «hasta que» of the loop around it: a «continuar» must not skip it. */
  hasta: string | null;
}

/** Names that have a value before the first line, and where it comes from. */
export type Traidos = ReadonlyMap<string, string>;

type Unidad = Pick<ArbolPrograma, 'params' | 'cuerpo' | 'doc'>;

const DEFINE = /^\s*([^\s(]+)\s*\(([^()]*)\)\s*(?::=|←)(.*)$/s;
const ASIGNA = /^\s*([^\s(:=[←]+)\s*(?::=|←)(.*)$/s;

/** Vectors that are filled one element after another, without a value of their own before. */
function vectoresQueCrecen({ params, cuerpo }: Unidad): string[] {
  // Order counts: a name joins conValor from the row that assigns it, so v := [1] before v[2] := 5
  // keeps v out of the result, while v[2] := 5 alone lets it in.
  const conValor = new Set(firmaSegura(params).nombres);
  const crecen = new Set<string>();
  recorre(cuerpo, (r) => {
    if (!esBloque(r) || r.t !== 'linea') return;
    const elemento = elementoDe(r.txt)?.nombre;
    if (elemento && !conValor.has(elemento)) crecen.add(elemento);
    const nombre = elemento ? undefined : ASIGNA.exec(r.txt)?.[1];
    if (nombre) conValor.add(nombre);
  });
  return [...crecen];
}

/** Names of which some line changes one element. */
function conElementos({ cuerpo }: Unidad): Set<string> {
  const nombres = new Set<string>();
  recorre(cuerpo, (r) => {
    const nombre = esBloque(r) && r.t === 'linea' ? elementoDe(r.txt)?.nombre : undefined;
    if (nombre) nombres.add(nombre);
  });
  return nombres;
}

export class Bloques {
  /** Outside a loop Python takes no «break», and refuses the whole text for one. */
  private sueltas: ReadonlySet<NodoPrograma> = new Set();

  private cambiados: ReadonlySet<string> = new Set();

  constructor(
    private readonly e: Estado,
    private readonly w: Escritor,
  ) {}

  firma(params: readonly string[], leida = firmaSegura(params)): string {
    return leida.lista
      .map(({ nombre, tipo, defecto }) => {
        const py = nombreEnPython(nombre);
        if (tipo !== 'normal') return `${tipo === 'resto' ? '*' : '**'}${py}`;
        return defecto === null ? py : `${py}=${formula(defecto, this.e)}`;
      })
      .join(', ');
  }

  private cabeza(nivel: number, { doc, params }: Unidad): void {
    const { e, w } = this;
    const ayuda = doc?.trim();
    if (ayuda) {
      // Backslashes are doubled first: done last, that would also double the one put before a
      // closing quote and leave the quote bare. Three or more quotes in a row would end the
      // docstring.
      const limpia = ayuda
        .replaceAll('\\', '\\\\')
        .replace(/"""+/g, "'''")
        .replace(/[\r\n]+\s*/g, ' ');
      // A quote at the end would close it too early.
      w.linea(nivel, `"""${limpia.replace(/"$/, '\\"')}"""`);
    }
    const { clave } = firmaSegura(params);
    if (clave === null) return;
    const py = nombreEnPython(clave);
    e.avisos.add(
      `En la hoja, cada argumento de **${clave} queda como una variable con su nombre; en Python están en el diccionario ${py} (${py}["paso"]).`,
    );
  }

  /** What has a value before the first line: vectors that grow, copies of lists that are changed, names of the sheet. */
  private principio(nivel: number, unidad: Unidad, traidos: Traidos): void {
    const { w } = this;
    for (const [n, de] of traidos) w.linea(nivel, `${nombreEnPython(n)} = ${this.copia(n, de)}`);
    // An empty list here would wipe out a value that the line above has just fetched.
    for (const n of vectoresQueCrecen(unidad)) if (!traidos.has(n)) w.linea(nivel, `${nombreEnPython(n)} = []`);
    for (const n of firmaSegura(unidad.params).nombres) {
      if (this.cambiados.has(n)) w.linea(nivel, `${nombreEnPython(n)} = ${this.copia(n, nombreEnPython(n))}`);
    }
  }

  /** A list whose elements change later is the program's own. */
  private copia(nombre: string, py: string): string {
    if (!this.cambiados.has(nombre)) return py;
    this.e.modulos.add('copy');
    return `copy.deepcopy(${py})`;
  }

  programa(nivel: number, prog: ArbolPrograma, traidos: Traidos): void {
    this.sueltas = new Set(salidasSueltas(prog.cuerpo));
    this.unidad(nivel, prog, traidos);
  }

  /** The body of a program or function: its own functions first, since they exist from the start. */
  private unidad(nivel: number, unidad: Unidad, traidos: Traidos): void {
    const { e, w } = this;
    // Both are put back at the end, so that what holds inside one function does not reach its
    // siblings or the rest of the outer body.
    const [clave, cambiados] = [e.clave, this.cambiados];
    e.clave = firmaSegura(unidad.params).clave;
    this.cambiados = new Set([...cambiados, ...conElementos(unidad)]);
    this.cabeza(nivel, unidad);
    this.principio(nivel, unidad, traidos);
    for (const t of tarjetasDe(unidad)) this.funcion(nivel, t, unidad);
    // Set only after the inner functions, because each of those calls ends by putting null here.
    // The rows of the body then add their names as they are written, and until then esUnidad may
    // take such a name for a unit.
    e.conValor = nivel === 1 ? new Set(parametrosDe(unidad)) : null;
    const cuerpo = unidad.cuerpo.filter((n) => n.t !== 'funcion');
    w.cuerpo(nivel, () => this.lista(cuerpo, { nivel, ultimo: true, hasta: null }));
    e.conValor = null;
    e.clave = clave;
    this.cambiados = cambiados;
  }

  /**
   * A function that reads a variable of the program and then gives its own a value. For Python both are one name, so the
   * program's is fetched from outside.
   */
  private funcion(nivel: number, t: Bloque<'funcion'>, fuera: Unidad): void {
    const { e, w } = this;
    const suyos = new Set([...localesDe(fuera), ...parametrosDe(fuera)]);
    // For an x of the outer unit that is read before it is assigned in here, the text gets _x =
    // lambda: x above the def and x = _x() at the top of its body. The lambda reads the outer x at
    // each call, so later values are seen too.
    const antes = [...compila({ nombre: '', params: t.params, cuerpo: t.cuerpo }, e.o).antesDeAsignar];
    const traidos = new Map(antes.filter((n) => suyos.has(n)).map((n) => [n, `_${nombreEnPython(n)}()`] as const));
    for (const n of traidos.keys()) w.linea(nivel, `_${nombreEnPython(n)} = lambda: ${nombreEnPython(n)}`);
    w.linea(nivel, `def ${nombreEnPython(t.nombre)}(${this.firma(t.params)}):`);
    this.unidad(nivel + 1, t, traidos);
  }

  private lista(lista: NodoPrograma[], lugar: Lugar): void {
    // Notes and blank rows do not count as the end: when a note follows the last row, the row
    // still gives the return. With nothing else in the list this is -1, and no block returns.
    const fin = lista.findLastIndex((n) => n.t !== 'nota' && (n.t !== 'linea' || n.txt.trim()));
    for (const [i, n] of lista.entries()) this.bloque(n, { ...lugar, ultimo: lugar.ultimo && i === fin });
  }

  private dentro(lista: NodoPrograma[], lugar: Lugar, nivel = lugar.nivel + 1): void {
    this.w.cuerpo(nivel, () => this.lista(lista, { ...lugar, nivel }));
  }

  private ciclo(cabeza: string, cuerpo: NodoPrograma[], lugar: Lugar, variable?: string): void {
    // The caller translated the head before this, so its bounds do not yet see the variable as
    // having a value, but the body does.
    if (variable) this.e.conValor?.add(nombreUnico(variable));
    this.w.linea(lugar.nivel, cabeza);
    // A return of the last value would end the loop on its first turn, and a continue in here
    // belongs to this loop, not to a «hasta que» further out.
    this.dentro(cuerpo, { ...lugar, ultimo: false, hasta: null });
  }

  private cond(txt: string, nivel: number): string {
    const py = condicionPy(txt, this.e);
    if (py === null) this.w.comentario(nivel, `No se entiende la condición «${txt}»`);
    return py ?? 'True';
  }

  private renglon({ txt }: Bloque<'linea'>, { nivel, ultimo }: Lugar): void {
    const { e, w } = this;
    if (!txt.trim()) return;
    const leido = leeRenglon(txt);
    // v[2] := 5 becomes pon(v, 2, 5), and M[1, 2] := 3 becomes pon2(M, 1, 2, 3). The helpers
    // return nothing, so a last row needs a return of the name itself.
    if (leido.tipo === 'elemento') {
      const indices = parteArriba(leido.indices, ',').map((i) => formula(i, e));
      const pon = e.usa(indices.length > 1 ? 'pon2' : 'pon');
      const nombre = nombreEnPython(leido.nombre);
      w.linea(nivel, `${pon}(${[nombre, ...indices, formula(leido.expr, e)].join(', ')})`);
      e.conValor?.add(nombreUnico(leido.nombre));
      if (ultimo) w.linea(nivel, `return ${nombre}`);
      return;
    }
    const [, f, params, cuerpo] = defineFuncion(txt) ? (DEFINE.exec(txt) ?? []) : [];
    if (f && params !== undefined && cuerpo) {
      w.linea(
        nivel,
        `def ${nombreEnPython(f)}(${params
          .split(',')
          .map((p) => nombreEnPython(p.trim()))
          .join(', ')}):`,
      );
      w.linea(nivel + 1, `return ${formula(cuerpo, e)}`);
      return;
    }
    const [, nombre, derecha] = ASIGNA.exec(txt) ?? [];
    if (!nombre || derecha === undefined) {
      w.linea(nivel, (ultimo ? 'return ' : '') + formula(txt, e));
      return;
    }
    const py = nombreEnPython(nombre);
    // Plain assignment in Python makes two names share one list. For b := a with b[1] := 0
    // elsewhere, the row becomes b = copy.deepcopy(a). The copy is asked for under whichever name
    // is in cambiados, since copia passes any other through.
    const otro = esNombre(derecha.trim()) && (this.cambiados.has(nombre) || this.cambiados.has(derecha.trim()));
    w.linea(
      nivel,
      `${py} = ${otro ? this.copia([nombre, derecha.trim()].find((n) => this.cambiados.has(n))!, formula(derecha, e)) : formula(derecha, e)}`,
    );
    // This comes after the right side is translated, because there the name must still count as
    // having no value.
    e.conValor?.add(nombreUnico(nombre));
    if (ultimo) w.linea(nivel, `return ${py}`);
  }

  /**
   * Each branch keeps the place of the whole block, so when this is the last block, every branch
   * returns its own last value.
   */
  private si(n: Bloque<'si'>, lugar: Lugar): void {
    const { w } = this;
    for (const [i, rama] of n.ramas.entries()) {
      w.linea(lugar.nivel, `${i ? 'elif' : 'if'} ${this.cond(rama.txt, lugar.nivel)}:`);
      this.dentro(rama.cuerpo, lugar);
    }
    if (!n.sino) return;
    w.linea(lugar.nivel, 'else:');
    this.dentro(n.sino, lugar);
  }

  private repetir(n: Bloque<'repetir'>, lugar: Lugar): void {
    const { w } = this;
    const nivel = lugar.nivel + 1;
    w.linea(lugar.nivel, 'while True:');
    // Needed before the body, since a «continuar» in there copies it. The body goes through lista
    // and not dentro, as the closing if already keeps the loop from being empty.
    const hasta = this.cond(n.txt, nivel);
    this.lista(n.cuerpo, { nivel, ultimo: false, hasta });
    w.linea(nivel, `if ${hasta}:`);
    w.linea(nivel + 1, 'break');
  }

  private mostrar({ txt }: Bloque<'mostrar'>, nivel: number): void {
    const nombre = txt.trim();
    const rotulo = esNombre(nombre.replaceAll('′', '')) ? `"${nombre} =", ` : '';
    this.w.linea(nivel, `print(${rotulo}${formula(txt, this.e)})`);
  }

  private bloque(n: NodoPrograma, lugar: Lugar): void {
    const { e, w } = this;
    const { nivel } = lugar;
    if (this.sueltas.has(n)) {
      w.comentario(nivel, `${n.t}: no está en ningún ciclo`);
      return;
    }
    const escribe: { readonly [T in TipoBloque]: (n: Bloque<T>) => void } = {
      nota: ({ texto }) => w.comentario(nivel, texto),
      linea: (l) => this.renglon(l, lugar),
      mostrar: (m) => this.mostrar(m, nivel),
      devolver: ({ txt }) => w.linea(nivel, `return ${formula(txt, e)}`),
      romper: () => w.linea(nivel, 'break'),
      continuar: () => {
        // In a loop that repeats until x > 3, a bare continue would jump over the test at the
        // bottom, so the test and its break are written ahead of it.
        if (lugar.hasta !== null) {
          w.linea(nivel, `if ${lugar.hasta}:`);
          w.linea(nivel + 1, 'break');
        }
        w.linea(nivel, 'continue');
      },
      funcion: () => {},
      si: (s) => this.si(s, lugar),
      // Case bodies sit two levels in, so segun gives the depth, while lugar still carries the
      // return and the test down.
      segun: (s) => segun(s, nivel, e, w, (lista, dentro) => this.dentro(lista, lugar, dentro)),
      para: (c) => this.ciclo(para(c, e), c.cuerpo, lugar, c.var),
      paracada: (c) => this.ciclo(paraCada(c, e), c.cuerpo, lugar, c.var),
      mientras: (c) => this.ciclo(`while ${this.cond(c.txt, nivel)}:`, c.cuerpo, lugar),
      veces: (c) => this.ciclo(veces(c.txt, e), c.cuerpo, lugar),
      repetir: (c) => this.repetir(c, lugar),
    };
    (escribe[n.t] as (n: NodoPrograma) => void)(n);
  }
}
