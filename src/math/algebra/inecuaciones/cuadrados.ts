/*
 * Solves an inequality with square roots by finding the places where its sign could change and
 * then trying numbers. Squaring leaves polynomials P and Q without roots, whose real zeros join
 * the finite borders of the domain as cutting points. Signs are then measured on the original
 * tree, not on the squared form, at those points and inside the open pieces between them. A
 * radicand that is no quotient of polynomials goes back through the same solver, which ends
 * because a radicand is smaller than its tree.
 */
import { escrito, evalNodo, nodosFn, nodoTxt, recorre } from './arbol';
import { SinFormula } from './error';
import { aRac } from './fraccion';
import { corta, dentro, iv, norm, TODO, unPunto } from './intervalos';
import { mide, signoEn } from './medida';
import { conCero, cumpleSigno, txtIntervalos } from './notacion';
import { polEscrito } from './poli';
import { finito, MINF, PINF, sinRepetir } from './punto';
import { marca, resuelveFraccion } from './racional';
import { raicesReales } from './raices';
import type { Base, Estima, Intervalo, Nodo, Paso, Punto, Rel } from './tipos';
import { Torre } from './torre';

/** A point is known to 16 digits: what it moves the value by, in parts of the rounding. */
const HOLGURA = 1000;

/** What the tree divides by. */
const divisores = (nodo: Nodo): Nodo[] =>
  [...recorre(nodo)].flatMap((n) => {
    // A negative power divides too: x^(−2) gives x. The exponent is evaluated with no variable, so
    // one that holds a letter is not a number, fails the test < 0 and gives nothing.
    if (n.t !== 'op') return [];
    return n.o === '/' ? [n.b] : n.o === '^' && evalNodo(n.b, '', 0) < 0 ? [n.a] : [];
  });

/** The sign at a candidate, where 0 is one of the few things that the value can be. */
function signoEnPunto(nodo: Nodo, v: string, { x }: Punto): number | null {
  // A border like √2 may fall just outside where the root exists.
  const lados = [x, x * (1 + 4 * Number.EPSILON), x * (1 - 4 * Number.EPSILON)].map((t) => mide(nodo, v, t));
  // The point itself is tried first, then its neighbours a few roundings away. Null means that
  // none of the three has a finite value, which is not the same as a sign of 0.
  const m = lados.find(({ y }) => Number.isFinite(y));
  return m ? (Math.abs(m.y) <= HOLGURA * m.e ? 0 : Math.sign(m.y)) : null;
}

/** A number well inside a piece. */
function interior({ a, b }: Intervalo): number {
  // Between 2 and 6 this gives 3.88. With one end open to infinity it steps away by at least 1: 5
  // gives 10 and 0.2 gives 1.2.
  if (finito(a) && finito(b)) return a.x + (b.x - a.x) * 0.47;
  if (finito(a)) return a.x + Math.max(1, Math.abs(a.x));
  return finito(b) ? b.x - Math.max(1, Math.abs(b.x)) : 0;
}

/** Where every root of the tree exists, the inner ones first. */
function dominioDe(nodo: Nodo, v: string, estima: Estima): Intervalo[] {
  // Keyed by its text, a radicand written twice is solved once.
  const radicandos = new Map(nodosFn(nodo, 'sqrt').map((r) => [nodoTxt(r.a), r.a]));
  const existe = (g: Nodo): Intervalo[] => {
    const f = aRac(g, v, estima);
    return (f ? resuelveFraccion(f.P, f.Q, '>=') : resuelveCuadrados(g, '>=', v, estima)).solucion;
  };
  return [...radicandos.values()].reduce((D, g) => corta(D, existe(g)), TODO);
}

function pasosDe(nodo: Nodo, rel: Rel, D: string, ecuacion: string, puntos: readonly Punto[]): Paso[] {
  return [
    {
      tex: conCero(escrito(nodo), rel).tex,
      nota: `EL DOMINIO PRIMERO: una raíz cuadrada solo existe si lo de dentro es mayor o igual que cero. Dominio: ${D}.`,
      clase: 'clave',
    },
    {
      tex: `${ecuacion} = 0`,
      nota: 'Se busca dónde puede anularse: se deja una raíz sola y se eleva al cuadrado, hasta que no queda ninguna.',
    },
    {
      txt: `Candidatos: ${puntos.map((p) => p.txt).join(', ') || 'no hay'}`,
      nota: 'Elevar al cuadrado puede traer soluciones falsas: cada candidato se comprueba en la inecuación de partida.',
    },
    {
      txt: 'Un número de cada trozo',
      nota: 'Entre dos candidatos seguidos el signo no cambia: basta con probar un número de cada trozo del dominio.',
    },
  ];
}

/** Any expression of polynomials and up to three square roots: its possible zeros exactly, its signs by trying. */
export function resuelveCuadrados(nodo: Nodo, rel: Rel, v: string, estima: Estima): Base {
  const f = new Torre(v, estima).sinRaices(nodo);
  if (!f?.P.length) {
    throw new SinFormula(
      'El motor quita hasta tres raíces cuadradas elevando al cuadrado, y aquí no basta: despeja alguna raíz o pásala a un solo lado.',
    );
  }
  const D = nodosFn(nodo, 'sqrt').length ? dominioDe(nodo, v, estima) : TODO;
  const ceros = [f.P, f.Q].flatMap((p) => (p.length > 1 ? raicesReales(p).raices.map((r) => r.pt) : []));
  const bordes = D.flatMap((i) => [i.a, i.b]).filter(finito);
  // Zeros outside the domain are dropped here. The points must come out ascending, since
  // neighbours in cortes become the ends of the open pieces.
  const puntos = sinRepetir([...bordes, ...ceros], (p) => p).filter((p) => dentro(D, p));
  const cortes = [MINF, ...puntos, PINF];
  const abiertos = corta(
    cortes.slice(1).map((b, i) => iv(cortes[i]!, false, b, false)),
    D,
  );
  const abajo = divisores(nodo);
  // A divisor within rounding of 0 counts as 0. Without this, a pole known only to double
  // precision could give a huge finite value and pass for a point with a sign.
  const esPolo = (p: Punto): boolean => abajo.some((d) => signoEnPunto(d, v, p) === 0);
  const piezas = [
    ...abiertos.map((t) => ({ t, signo: signoEn(nodo, v, interior(t)) })),
    ...puntos.map((p) => ({ t: unPunto(p), signo: esPolo(p) ? null : signoEnPunto(nodo, v, p) })),
  ];
  // Pieces with a null sign have no value and fit nowhere. For √x − 2 ≥ 0 the points are 0 and 4:
  // (0, 4) and 0 are negative, 4 is zero and (4, ∞) positive, so 4 and (4, ∞) stay, together [4,
  // ∞).
  const donde = (vale: (signo: number) => boolean): Intervalo[] =>
    norm(piezas.map(({ t, signo }) => (signo !== null && vale(signo) ? t : null)));
  const solucion = donde((s) => cumpleSigno(s, rel));
  // The domain kept here can be smaller than D, because it also loses the poles and the pieces
  // where no sign was found.
  return {
    tipo: 'radical',
    variable: v,
    solucion,
    dominio: donde(() => true),
    criticos: puntos.map((p) => marca(p, 'frontera', !dentro(solucion, p))),
    tablaSignos: null,
    pasos: pasosDe(nodo, rel, txtIntervalos(D), polEscrito(f.P, v).tex, puntos),
    normalizada: conCero(escrito(nodo), rel),
    aprox: true,
    nota: `Toda solución sale comprobada contra el dominio: ninguna x fuera de ${txtIntervalos(D)} puede estar en la respuesta.`,
  };
}
