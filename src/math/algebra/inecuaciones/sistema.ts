/*
 * Solves a system by solving its inequalities one after another and intersecting their solutions.
 * The first one solved settles the variable when the options name none, and the later ones are
 * then solved in that same variable. Each adds a numbered step, and the shared result goes through
 * `empaqueta`.
 */
import { juntaAvisos, juntaMarcas } from './doble';
import { ConOtrasLetras, err } from './error';
import { corta, TODO } from './intervalos';
import { texIntervalos } from './notacion';
import { resuelve } from './resuelve';
import { empaqueta } from './resultado';
import type { Opciones, Paso, Resultado } from './tipos';

/** One of the inequalities. When it fails because it is in another variable, the error says so. */
function deOtra<T>(texto: string, k: number, variable: string | undefined, calcula: () => T): T {
  try {
    return calcula();
  } catch (error) {
    // The error is reworded only when other letters caused it and the expected variable is missing
    // from the text; the rest pass through unchanged.
    if (!variable || texto.includes(variable) || !(error instanceof ConOtrasLetras)) throw error;
    throw err(
      `La ${k}.ª inecuación («${texto}») no es de la misma incógnita, ${variable}. Con dos incógnitas, x e y, usa la región del plano.`,
    );
  }
}

/** Several inequalities that must hold at once, all in the same variable. */
export function resuelveSistema(textos: readonly string[], opciones: Opciones = {}): Resultado {
  if (!textos?.length) throw err('Escribe al menos una inecuación en el sistema.');
  // An empty name becomes undefined, because the `??=` below would keep an empty string and never
  // take the variable found.
  let variable = opciones.variable || undefined;
  const partes: Resultado[] = [];
  const pasos: Paso[] = [];
  textos.forEach((texto, i) => {
    const k = i + 1;
    const r = deOtra(texto, k, partes[0]?.variable ?? variable, () => resuelve(texto, { ...opciones, variable }));
    if (r.tipo === 'region') {
      throw err(
        `La ${k}.ª inecuación («${texto}») tiene dos incógnitas: eso es una región del plano, no un trozo de recta. Para sistemas con x e y usa la región del plano.`,
      );
    }
    variable ??= r.variable;
    partes.push(r);
    pasos.push({
      tex: `(${k})\\quad ${r.entrada!.tex} \\;\\Rightarrow\\; ${texIntervalos(r.solucion)}`,
      nota: `Solución de la ${k}.ª: ${r.intervalos}.`,
    });
  });
  pasos.push({
    txt: 'Se cortan las soluciones',
    nota: 'En un SISTEMA hay que cumplirlas TODAS a la vez: la solución es la INTERSECCIÓN (no la unión). Basta con que una falle para que esa x no valga.',
  });
  // Starts from the whole line, which leaves the first solution as it is: x < 5 and then x ≥ 2
  // leave [2, 5).
  const solucion = partes.reduce((s, r) => corta(s, r.solucion), TODO);
  return empaqueta({
    tipo: 'sistema',
    variable: variable ?? 'x',
    solucion,
    dominio: partes.reduce((s, r) => corta(s, r.dominio), TODO),
    criticos: juntaMarcas(partes, solucion),
    tablaSignos: null,
    pasos,
    partes,
    aprox: partes.some((r) => r.aprox),
    entrada: { txt: textos.join('  ;  '), tex: partes.map((r) => r.entrada!.tex).join(',\\quad ') },
    aviso: juntaAvisos(partes),
  });
}
