/*
 * Reads a program's tree into its errors, warnings, names and runnable code. One `Formulas` goes
 * through signature, body and function cards and gathers what they yield, so a bad field is noted
 * and the reading goes on. `unidadDe` and `funcion` call each other, which takes in functions
 * inside functions at any depth. The names read from outside and the flow are worked out last,
 * since both need the complete `f.lecturas`.
 */
import { nombreUnico } from '../../../core/grafo/nombres';
import { esFuncionProg, funcionesLocales, salidasSueltas } from '../arbol';
import { firmaTexto, leeFirma, SIN_PARAMETROS } from '../lee/firma';
import { esNombre } from '../nombre';
import { leidosDeFuera, localesDe, nombresDe, parametrosDe, tarjetasDe } from '../nombres';
import type { ArbolPrograma, Bloque, Compilado, Firma, NodoPrograma, OpcionesCompila } from '../tipos';
import { compilaLista } from './bloques';
import type { Cuenta, FuncionLocal, Unidad } from './codigo';
import { flujoSeguro } from './flujo';
import { Formulas } from './formulas';

/** Stands for the signature, which has no block: what its defaults read is no business of the program's own names. */
const FIRMA: NodoPrograma = { id: '', t: 'romper' };

/**
 * A signature that cannot be read becomes an error on `id`, and the rest is compiled as if there
 * were no parameters.
 */
function firmaDe(params: string[], id: string | null, que: string, f: Formulas): Firma {
  try {
    return leeFirma(params);
  } catch (error) {
    f.falla(id, que, error);
    return SIN_PARAMETROS;
  }
}

/**
 * What the defaults read is put down to `quien`: the card of a function, or `FIRMA` for the
 * program itself.
 */
function defectos(firma: Firma, quien: NodoPrograma, f: Formulas): Map<string, Cuenta> {
  const conDefecto = firma.lista.filter((p) => p.defecto !== null);
  return new Map(conDefecto.map((p) => [p.nombre, f.valor(quien, p.nombre, p.defecto!)]));
}

/**
 * Gives null for an unusable name, before anything inside is read; `unidadDe` then leaves the
 * function out.
 */
function funcion(n: Bloque<'funcion'>, f: Formulas): FuncionLocal | null {
  if (!esNombre(n.nombre)) {
    f.falla(n.id, '', new Error('La función necesita un nombre: letras, cifras y _, sin empezar por cifra.'));
    return null;
  }
  const antes = f.errores.length;
  const firma = firmaDe(n.params, n.id, 'Parámetros', f);
  const unidad = unidadDe(n, firma, n, f);
  // Only errors added since `antes` get the name. Inner functions finish first, so an error in g
  // inside f reads «f: g: …».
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
  funciones: tarjetasDe(unidad).flatMap((t) => funcion(t, f) ?? []),
  defectos: defectos(firma, quien, f),
});

/**
 * Reads every field of a program, once: what is wrong with them, what the program takes from the sheet, and the program
 * as it runs. Nothing is calculated.
 */
export function compila(prog: ArbolPrograma, o: OpcionesCompila = {}): Compilado {
  const funciones = funcionesLocales(prog);
  const propio = nombreUnico(prog.nombre);
  // Null unless the program is a function. Then its own name counts as callable inside it and is
  // kept out of `lee`.
  const propia = esFuncionProg(prog) ? propio : null;
  const nombres = nombresDe(prog);
  const isFunction = (n: string): boolean => n === propia || funciones.has(n) || Boolean(o.isFunction?.(n));
  const f = new Formulas(isFunction, (n) => nombres.has(n) || Boolean(o.esVariable?.(n)));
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
  const locales = localesDe(prog);
  const lee = leidosDeFuera(prog, f.lecturas);
  if (propia) lee.delete(propia);

  const antesDeAsignar = new Set<string>();
  if (!o.sinFlujo) {
    for (const n of flujoSeguro(prog.cuerpo, f.lecturas)) {
      // Keeps names that the program gives a value itself; its function cards and parameters have
      // theirs from the start.
      const asignado = locales.has(n) && !funciones.has(n) && !parametrosDe(prog).includes(n);
      // A program that is no function publishes a value under its name, and may read the one above.
      if (n !== propia && (asignado || n === propio)) antesDeAsignar.add(n);
    }
  }
  // These may still need the sheet's value, so they join `lee` although the program also assigns
  // some of them. The reads of `FIRMA` are added here even when a local name is the same.
  for (const n of [...antesDeAsignar, ...(f.lecturas.get(FIRMA) ?? [])]) if (n !== propia) lee.add(n);
  return {
    errores: f.errores,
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
