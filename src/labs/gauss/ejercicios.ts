import { motivoDe } from '../../kits/comun';
import { type Ejercicio, GaussJordan } from '../../math/algebra/gauss-jordan';
import { LabRegion, type PasoLab, type ResultadoLab } from '../../regions/lab';
import type { GaussLab } from '.';
import { nombreTex } from './escribe';

const { ejercicio, escribeSistema, igual, leeNumero, por, Q, suma, tex } = GaussJordan;

const entera = (n: number): ReturnType<typeof Q> => Q(BigInt(n));

/** The number of the exercise: 1 when the field holds none. */
const semillaDe = (lab: GaussLab): number => Number(lab.val('esem')) || 1;

/** The exercise that the fields name, and its equations. */
function elegido(lab: GaussLab): Ejercicio & { ecuaciones: string } {
  const e = ejercicio(Number(lab.val('en')), semillaDe(lab));
  const M = e.A.map((fila, i) => [...fila, e.b[i]!].map(entera));
  return { ...e, ecuaciones: escribeSistema(M, e.variables) };
}

/** The values of an answer, in the order of the unknowns: «2, −1, 3» or «z = 3, x = 2, y = −1». */
function valoresDe(respuesta: string, variables: readonly string[]): string[] {
  const piezas = respuesta
    .replace(/[()]/g, ' ')
    .replace(/\s*=\s*/g, '=')
    .split(/\s*[;,]\s*|\s+/)
    .filter(Boolean);
  const conNombre = new Map(piezas.map((p) => [p.slice(0, p.indexOf('=')), p.slice(p.indexOf('=') + 1)]));
  const nombradas = variables.map((v) => conNombre.get(v));
  return nombradas.every((v) => v !== undefined) ? nombradas : piezas;
}

/** What is said of an answer, beginning with ✓ when it is right. */
function juzga(piezas: readonly string[], { x, variables }: Ejercicio): string {
  if (piezas.length !== x.length) return `escribe ${x.length} valores (${variables.join(', ')})`;
  try {
    const bien = piezas.map((p, i) => igual(leeNumero(p), entera(x[i]!)));
    if (bien.every(Boolean)) return '✓ ¡correcta!';
    return `✗ no es: revisa (${variables.map((v, i) => `${v} ${bien[i] ? '✓' : '✗'}`).join(', ')})`;
  } catch (error) {
    return motivoDe(error);
  }
}

/** The equations that a wrong answer does not fulfil, with its values in them: so it is checked on paper too. */
function sustituye(piezas: readonly string[], { A, b }: Ejercicio): PasoLab[] {
  const valores = piezas.map((p) => leeNumero(p));
  return A.flatMap((fila, i) => {
    const sale = fila.reduce((total, a, c) => suma(total, por(entera(a), valores[c]!)), entera(0));
    if (igual(sale, entera(b[i]!))) return [];
    const izquierda = fila
      .map((a, c) => {
        const signo = a < 0 ? ' - ' : ' + ';
        return a === 0 ? '' : `${signo}${Math.abs(a) === 1 ? '' : Math.abs(a)}\\left(${tex(valores[c]!)}\\right)`;
      })
      .join('')
      .replace(/^ (?:\+ |(-) )/, '$1');
    return [
      {
        tex: `${izquierda} = ${tex(sale)} \\ne ${b[i]}`,
        nota: `Con tus valores, la ${i + 1}.ª ecuación no se cumple: el lado izquierdo debe dar ${LabRegion.cif(b[i]!)}.`,
      },
    ];
  });
}

/** A system with whole solutions, to be solved on paper or on the board. */
export function ejercicios(lab: GaussLab): ResultadoLab {
  const e = elegido(lab);
  const respuesta = lab.val('eresp').trim();
  const valores = valoresDe(respuesta, e.variables);
  const dicho = respuesta && juzga(valores, e);
  const solucion = e.x.map((v, i) => `${nombreTex(e.variables[i]!)} = ${LabRegion.cifTex(v)}`).join(',\\quad ');
  const ecuaciones = e.ecuaciones.replaceAll('−', '-').replaceAll('\n', '\\\\');
  return {
    resultados: [
      { rot: 'sistema', dado: true, tex: `\\begin{cases}${ecuaciones}\\end{cases}`, clase: 'ancho' },
      ...(dicho
        ? [{ rot: 'tu respuesta', pide: false, txt: dicho, clase: dicho.startsWith('✓') ? 'ok' : 'warn' }]
        : []),
      ...(lab.val('ever') === '1' ? [{ rot: 'solución', tex: solucion, clase: 'ok' }] : []),
    ],
    pasos: [
      ...(dicho.startsWith('✗') ? sustituye(valores, e) : []),
      {
        txt: 'Arma la matriz aumentada [A | b] y llévala a [I | x]. Marca «llevarlo a las otras pestañas» para hacerlo en «Hazlo tú» o verlo en «Paso a paso».',
      },
    ],
    nota: `Ejercicio n.º ${LabRegion.cif(semillaDe(lab), 6)}: cambia el número para otro. La solución es entera y el determinante no es 0 (solución única).`,
  };
}

/** Puts the exercise into the field of the other tabs. The box goes back: it is a button. */
export function llevalo(lab: GaussLab): void {
  lab.pon('gsis', elegido(lab).ecuaciones);
  lab.pon('ellevar', '0');
}
