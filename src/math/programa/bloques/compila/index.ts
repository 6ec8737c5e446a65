import { nombreUnico } from '../../../../core/grafo/nombres';
import type { Nodo } from '../../../../core/lenguaje/tipos';
import { avisoDeComas, avisoDeMiles } from '../../../formulas/lectura-llana';
import { esCiclo, esFuncionProg, funcionesLocales, recorre, salidasSueltas } from '../arbol';
import { firmaTexto, leeFirma, SIN_PARAMETROS } from '../lee/firma';
import { legible } from '../lee/limpia';
import { asignados } from '../lee/renglon';
import { esNombre, NOMBRE } from '../nombre';
import { leidosDeFuera, localesDe, nombresDe, parametrosDe, tarjetasDe } from '../nombres';
import type { ArbolPrograma, Bloque, Compilado, ErrorPrograma, Firma, NodoPrograma, OpcionesCompila } from '../tipos';
import { compilaLista } from './bloques';
import type { Cuenta, FuncionLocal, Unidad } from './codigo';
import { flujoSeguro } from './flujo';
import { Formulas } from './formulas';

/** Stands for the signature, which has no block: what its defaults read is no business of the program's own names. */
const FIRMA: NodoPrograma = { id: '', t: 'romper' };

function firmaDe(params: string[], id: string | null, que: string, f: Formulas): Firma {
  try {
    return leeFirma(params);
  } catch (error) {
    f.falla(id, que, error);
    return SIN_PARAMETROS;
  }
}

function defectos(firma: Firma, quien: NodoPrograma, f: Formulas): Map<string, Cuenta> {
  const conDefecto = firma.lista.filter((p) => p.defecto !== null);
  return new Map(conDefecto.map((p) => [p.nombre, f.valor(quien, p.nombre, p.defecto!)]));
}

function funcion(n: Bloque<'funcion'>, f: Formulas): FuncionLocal | null {
  if (!esNombre(n.nombre)) {
    f.falla(n.id, '', new Error('La función necesita un nombre: letras, cifras y _, sin empezar por cifra.'));
    return null;
  }
  const antes = f.errores.length;
  const firma = firmaDe(n.params, n.id, 'Parámetros', f);
  const unidad = unidadDe(n, firma, n, f);
  for (const error of f.errores.slice(antes)) error.msg = `${n.nombre}: ${error.msg}`;
  return { nombre: n.nombre, doc: n.doc, firma, texto: firmaTexto(n), ...unidad };
}

const unidadDe = (
  unidad: Pick<ArbolPrograma, 'params' | 'cuerpo'>,
  firma: Firma,
  quien: NodoPrograma,
  f: Formulas,
): Unidad => ({
  cuerpo: compilaLista(unidad.cuerpo, f),
  asignadas: localesDe(unidad),
  funciones: tarjetasDe(unidad).flatMap((t) => funcion(t, f) ?? []),
  defectos: defectos(firma, quien, f),
});

const CUENTA = new RegExp(`^\\s*(${NOMBRE})\\s*[-+*/]\\s*[^\\s:=][^:=]*$`);

/** «n + 1» in a loop is lost at once; whoever writes it wants n to change. */
function avisaPerdidas({ cuerpo }: ArbolPrograma, f: Formulas): void {
  const asignadas = new Set(asignados(cuerpo));
  recorre(cuerpo, (r) => {
    for (const n of esCiclo(r) ? r.cuerpo : []) {
      const [escrito, nombre] = (n.t === 'linea' && CUENTA.exec(n.txt)) || [];
      if (!escrito || !nombre || !asignadas.has(nombreUnico(nombre))) continue;
      const cuenta = legible(escrito.trim());
      const msg = `«${cuenta}» se calcula y no se guarda. Si querías cambiar «${nombre}», escribe ${nombre} := ${cuenta}`;
      f.avisos.push({ id: n.id, tipo: 'compara', msg });
    }
  });
}

/** What is wrong, in the order in which the program is read: the first of them is shown. */
function enOrden(errores: ErrorPrograma[], cuerpo: NodoPrograma[]): ErrorPrograma[] {
  if (errores.length < 2) return errores;
  const lugar = new Map<string | null, number>([[null, -1]]);
  recorre(cuerpo, ({ id }) => lugar.has(id) || lugar.set(id, lugar.size));
  return errores.toSorted((a, b) => (lugar.get(a.id) ?? 0) - (lugar.get(b.id) ?? 0));
}

/**
 * Reads every field of a program, once: what is wrong with them, what the program takes from the sheet, and the program
 * as it runs. Nothing is calculated.
 */
export function compila(prog: ArbolPrograma, o: OpcionesCompila = {}): Compilado {
  const funciones = funcionesLocales(prog);
  const propio = nombreUnico(prog.nombre);
  const propia = esFuncionProg(prog) ? propio : null;
  const nombres = nombresDe(prog);
  const isFunction = (n: string): boolean => n === propia || funciones.has(n) || Boolean(o.isFunction?.(n));
  const duda =
    o.duda && ((txt: string, expr: Nodo) => avisoDeMiles(txt) ?? avisoDeComas(txt) ?? o.duda?.(expr, nombres));
  const f = new Formulas(isFunction, (n) => nombres.has(n) || Boolean(o.esVariable?.(n)), duda);
  const firma = firmaDe(prog.params, null, 'Parámetros', f);
  const codigo = { ...unidadDe(prog, firma, FIRMA, f), textos: f.textos };
  for (const { id, t } of salidasSueltas(prog.cuerpo)) {
    f.falla(
      id,
      '',
      new Error(
        `«${t}» solo sirve dentro de un ciclo: aquí no hay ninguno${t === 'romper' ? ' del que salir. Para terminar el programa usa «devolver»' : ''}.`,
      ),
    );
  }
  avisaPerdidas(prog, f);
  const locales = localesDe(prog);
  const lee = leidosDeFuera(prog, f.lecturas);
  if (propia) lee.delete(propia);

  const antesDeAsignar = new Set<string>();
  if (!o.sinFlujo) {
    for (const n of flujoSeguro(prog.cuerpo, f.lecturas)) {
      const asignado = locales.has(n) && !funciones.has(n) && !parametrosDe(prog).includes(n);
      // A program that is no function publishes a value under its name, and may read the one above.
      if (n !== propia && (asignado || n === propio)) antesDeAsignar.add(n);
    }
  }
  for (const n of [...antesDeAsignar, ...(f.lecturas.get(FIRMA) ?? [])]) if (n !== propia) lee.add(n);
  return {
    errores: enOrden(f.errores, prog.cuerpo),
    avisos: f.avisos,
    lee,
    locales,
    firma,
    funciones,
    isFunction,
    antesDeAsignar,
    codigo,
  };
}
