/*
 * Calculates one volume about a vertical axis twice, by shells in x and by discs through the
 * inverse function, and tells whether the two agree. The shells come first and are the main
 * result. If the inverse cannot be used, the tab ends early with the reason; otherwise the
 * difference, the split of the disc integral and, when only one way is exact, a remark on it are
 * added. Both endings go through `acaba`, which closes over the same lists of steps and results,
 * so these must be complete before it is called.
 */
import { sinRuido } from '../../core/numerico/ruido';
import { Revolucion } from '../../math/calculo/revolucion';
import { TexFmt } from '../../math/formulas/texfmt';
import { type ChipLab, LabRegion, type PasoLab } from '../../regions/lab';
import type { RevolucionLab } from '.';
import { porCapas } from './capas';
import { menosK } from './discos';
import { pasoIntegral, principal, remata, texPi } from './escribe';
import { comun, vista } from './lee';
import { conPrimitiva } from './primitiva';
import type { EjeGiro, ResultadoRevolucion } from './tipos';

const { cif, cifTex } = LabRegion;
/**
 * A relative limit: volumes of 8 and 8.000004 differ by 5e-7 of the first and count as equal.
 */
const IGUALES = 1e-6;

/** The distance from the axis to a place that lies to one side of it, without bars. */
const lejos = (x: string, k: number, derecha: boolean): string => {
  // The subtraction is ordered so that the distance comes out positive. To the right of `k` = -2
  // it reads x + 2; to the left of `k` = 5 it reads 5 - x.
  if (derecha) return k === 0 ? x : `${x}${menosK(k)}`;
  return `${cifTex(k)} - ${x}`;
};

/** One solid by two ways that share no arithmetic. */
export function comparar(lab: RevolucionLab): ResultadoRevolucion {
  const datos = comun(lab, 'x');
  const { a, b, f } = datos;
  const k = lab.numero('kv');
  const eje: EjeGiro = { tipo: 'v', k, nombre: `la vertical x = ${cif(k)}`, tex: `x = ${cifTex(k)}` };
  const { th, tc, aviso } = vista(lab, a, b);
  // Once this check has passed, the whole region lies on one side of the axis, which is what
  // allows a single test for `derecha` and formulas without bars.
  if (Revolucion.ejeCortaElIntervalo(a, b, eje, 'x') !== null) {
    throw new Error(
      `El eje x = ${cif(k)} parte el intervalo [${cif(a)}, ${cif(b)}] por la mitad: las dos mitades barren el mismo sólido. Escribe un eje que quede fuera del intervalo.`,
    );
  }
  const capas = Revolucion.capas(f, null, a, b, eje, {});
  const discos = Revolucion.discosPorInversa(f, a, b, k, {});
  const F = TexFmt.texto(datos.fTxt);
  const derecha = k <= a;
  // The distance from the axis to the nearer end of the interval; it later tells which end the
  // fixed radius belongs to.
  const cerca = derecha ? Math.abs(a - k) : Math.abs(k - b);
  const integral = pasoIntegral(capas.V, capas.error, capas.integral, capas.exacta, 'V_{\\text{capas}}');
  const pasos: PasoLab[] = [
    {
      tex: `V_{\\text{capas}} = 2\\pi\\int${datos.limites}${TexFmt.par(lejos('x', k, derecha))}\\,${TexFmt.par(F)}\\,dx`,
      txt: 'Franjas VERTICALES, paralelas al eje: cada una barre un tubo. Se integra en x, que es la variable en la que ya está escrita la función. Dos líneas.',
    },
    integral,
  ];
  const resultados: ChipLab[] = [principal('V por capas', capas.V, capas.exacta)];
  // `remata` filters the results into a new list, so a chip pushed after this call would not show.
  // The model takes the shells' slice and no second curve, whichever ending is used.
  const acaba = (nota: string): ResultadoRevolucion => {
    const res = remata('comparar', { resultados, pasos, aviso: datos.aviso, nota }, aviso, {
      ...datos,
      g: null,
      eje,
      th,
      tc,
      corte: 'seccion',
      etiqueta: 'capa',
    });
    return conPrimitiva(lab, res, {
      datos,
      integrando: () => porCapas(lab, datos, k),
      valor: capas.V,
      simbolo: 'V_{\\text{capas}}',
      rot: 'V por capas',
      paso: integral,
    });
  };
  // Failing to invert is an accepted outcome and not an error: the shells' volume stands, a chip
  // with a dash marks the other method, and `porque` supplies the explanation.
  if (!discos.vale) {
    resultados.push({ rot: 'V por discos', txt: '—', clase: 'bad' });
    pasos.push({
      tex: `V_{\\text{discos}} = \\pi\\int \\bigl[R^2 - (${lejos('f^{-1}(y)', k, derecha)})^2\\bigr]dy`,
      txt: 'Para cortar PERPENDICULAR al eje hay que despejar x en función de y… y aquí no se puede.',
      nota: discos.porque,
    });
    return acaba(
      'Esta es media lección: los dos métodos son igual de válidos, pero uno pide una integral que se puede escribir y el otro una inversa que no existe. Elegir el corte ES el ejercicio.',
    );
  }
  // Noise is judged against the size of the volume. The tiny floor in the next line keeps a volume
  // of zero from giving 0/0.
  const dif = sinRuido(Math.abs(capas.V - discos.V), capas.V);
  const rel = dif / Math.max(1e-300, Math.abs(capas.V));
  const bien = rel < IGUALES || dif === 0;
  resultados.push(principal('V por discos (en y)', discos.V, discos.exacta), {
    rot: 'diferencia',
    pide: false,
    tex: `${cifTex(dif, 3)}\\ (${cifTex(100 * rel, 2)}\\%)`,
    clase: bien ? 'ok' : 'bad',
  });
  const { yBajo, yAlto, base, superior, R, r } = discos;
  // `R` and `r` are not sorted: `R` belongs to the end that stays fixed above the lower height,
  // and may be the smaller one. The sorted pair serves only the constant washer below that height.
  const [fuera, dentro] = [Math.max(R, r), Math.min(R, r)];
  // above the lower height one end of the strip stays: the outer one, or that of the hole
  const inversa = `(${lejos('f^{-1}(y)', k, derecha)})^2`;
  // A fixed radius larger than `cerca` belongs to the far end, so the inverse bounds the hole. On
  // [1, 3] with `k` = 0, a rising curve keeps x = 3: `R` = 3 exceeds 1 and the ring is 3² - x². A
  // falling one keeps x = 1, and the ring is x² - 1².
  const fijoFuera = R > cerca || fuera === dentro;
  const corona = fijoFuera ? `${TexFmt.base(cifTex(R))}^2 - ${inversa}` : `${inversa} - ${TexFmt.base(cifTex(R))}^2`;
  const [exC, exD] = [texPi(capas.exacta), texPi(discos.exacta)];
  pasos.push(
    {
      tex: `y \\in [0,\\ ${cifTex(yBajo)}]:\\quad \\text{arandela fija de radios } R = ${cifTex(fuera)},\\; r = ${cifTex(dentro)}`,
      txt: `Cortando horizontal por debajo de la altura menor, la franja va de x = ${cif(a)} a x = ${cif(b)} siempre: la arandela no cambia. Ese trozo vale ${cif(base, 8)}.`,
    },
    {
      tex: `\\pi\\int_{${cifTex(yBajo)}}^{${cifTex(yAlto)}}\\bigl[${corona}\\bigr]dy = ${cifTex(superior, 8)}`,
      txt: `Por encima, el borde ${fijoFuera ? 'interior' : 'exterior'} lo pone la inversa x = f⁻¹(y), que aquí se calcula por bisección porque f es monótona.`,
    },
    {
      tex: `V_{\\text{capas}} = ${cifTex(capas.V, 9)} \\qquad V_{\\text{discos}} = ${cifTex(discos.V, 9)}`,
      txt: bien
        ? 'Coinciden. Dos caminos que no comparten ni una cuenta dan el mismo número: eso es una comprobación de verdad, no una casualidad.'
        : 'NO coinciden, y eso hay que mirarlo: casi siempre es que la región no es la que uno creía.',
    },
  );
  // Only when exactly one way has an exact value is there a winner to name; with both or neither,
  // no step is added. For f = √x on [0, 4] about x = 0 the shells integrate x√x, while the discs
  // integrate 16 - y⁴, a polynomial; both lead to 128π/5.
  if (exD !== null && exC === null) {
    pasos.push({
      tex: `V = ${exD}`,
      txt: 'Fíjate en quién gana: por CAPAS el integrando lleva la función tal cual y no es un polinomio; por DISCOS, al despejar la inversa, el integrando se vuelve un polinomio y la integral sale EXACTA.',
      nota: 'Cuesta más plantearlo y sale mejor resuelto. Con otra función pasa justo al revés, y por eso hay que saber los dos.',
    });
  } else if (exC !== null && exD === null) {
    pasos.push({
      tex: `V = ${exC}`,
      txt: 'Aquí gana el camino de las CAPAS: su integrando es polinómico y la integral sale exacta, mientras que por discos la inversa deja un integrando que ya no es un polinomio.',
    });
  }
  return acaba(
    'Aquí las capas salen en dos líneas y los discos piden despejar la inversa y partir la integral en dos. Con otra función puede pasar justo al revés: por eso se enseñan los dos.',
  );
}
