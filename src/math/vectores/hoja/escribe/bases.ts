/*
 * Writes the rows that show a linear combination, a test of independence and a change of basis. A
 * writer first asks the shared context for free names, then builds its formulas out of the names
 * it got back, so a definition comes before the formulas that read it. The combination also leaves
 * the names of its coefficients in the context, under the id of its result.
 */
import type { Bloque } from '../../../../core/ajenos';
import { dicho, type Escritor, resultado } from '../comunes';
import { escalar, type Nombre, nombreDe, plano, tex, vector } from '../nombre';
import { define, elemento, matrizTex, modulo, numTex, paso, vale } from '../piezas';

/** A slider for a coefficient, with room on both sides. */
function deslizador(n: Nombre, k: number): Bloque {
  // Halves move by 0.5 and other values by 0.1: k = 1.5 gives 2k = 3, a whole number, while k =
  // 1.3 gives 2.6. The tolerance absorbs floating-point noise.
  const paso5 = Math.abs(2 * k - Math.round(2 * k)) < 1e-9;
  const datos = {
    name: plano(n),
    value: k,
    min: Math.min(-5, Math.floor(k) - 2),
    max: Math.max(5, Math.ceil(k) + 2),
    step: paso5 ? 0.5 : 0.1,
    unit: '',
  };
  return { tipo: 'slider', datos };
}

export const ecuacion: Escritor<'ecuacion'> = ({ res, cx, vs }) => {
  const { datos, unidad, pasos, id } = res;
  const deslizadores: Bloque[] = [];
  // A coefficient whose name can be read is used as it stands and gets no slider. The others are
  // numbered by position, so a lone slider in second place asks for k with subscript 2.
  const coef = datos.coeficientes.map(({ k, nombre }, i) => {
    const deHoja = nombre ? nombreDe(nombre) : null;
    if (deHoja) return deHoja;
    const nuevo = cx.define(escalar('k', String(i + 1)));
    deslizadores.push(deslizador(nuevo, k));
    return nuevo;
  });
  cx.coeficientes.set(
    id,
    coef.map((n, i) => datos.coeficientes[i]!.nombre ?? plano(n)),
  );
  const c = cx.define(resultado(res, 'c'));
  return [
    [
      paso(
        pasos[0]!,
        'Cada vector se estira (o se voltea, si su coeficiente es negativo) y luego se suman punta con cola.',
      ),
    ],
    ...deslizadores.map((d) => [d]),
    [define(c, vs.map((v, i) => `${tex(coef[i]!)}\\cdot ${tex(v)}`).join('+'), unidad)],
    [paso(pasos[2]!, 'Cuánto mide:')],
    [vale(modulo(c), unidad)],
  ];
};

/** «2·A − B»: what gives zero. */
function relacionTex(relacion: readonly number[], vs: readonly Nombre[]): string {
  // Zero terms vanish and a factor of 1 is left out: [2, -1, 0] becomes +2·A-B, and the leading
  // plus is cut at the end.
  const terminos = relacion.flatMap((k, i) => {
    if (k === 0) return [];
    const talla = numTex(Math.abs(k));
    return `${k < 0 ? '-' : '+'}${talla === '1' ? '' : `${talla}\\cdot `}${tex(vs[i]!)}`;
  });
  return terminos.join('').replace(/^\+/, '');
}

/**
 * A determinant needs a square matrix, so its formula appears when there are as many vectors as
 * components. Three vectors of the plane show the rank alone.
 */
export const independencia: Escritor<'independencia'> = ({ res, cx, vs }) => {
  const { datos, pasos, vectores } = res;
  const n = vectores[0]!.comps.length;
  const M = cx.define(escalar('M', 'v'));
  return [
    [paso(pasos[0]!)],
    [define(M, matrizTex(vs, n))],
    [
      vale(`\\operatorname{rango}\\left(${tex(M)}\\right)`),
      ...(vs.length === n ? [vale(`\\det\\left(${tex(M)}\\right)`)] : []),
    ],
    [paso(pasos[2]!, `Si el rango es ${vs.length}, son linealmente INDEPENDIENTES; si es menor, son DEPENDIENTES.`)],
    ...(datos.relacion
      ? [
          [paso(pasos[3]!, 'Son dependientes mientras esta suma dé el vector nulo:')],
          [vale(relacionTex(datos.relacion, vs))],
        ]
      : []),
  ];
};

export const cambioBase: Escritor<'cambioBase'> = ({ res, cx, vs }) => {
  // The first vector is the one to express and the rest are the basis. Their order must hold,
  // because element i of c multiplies basis vector i when the last row rebuilds v.
  const [v, ...base] = vs as [Nombre, ...Nombre[]];
  const { pasos } = res;
  const P = cx.define(escalar('P', 'B'));
  const c = cx.define(vector('c', 'B'));
  return [
    [paso(pasos[0]!)],
    [define(P, matrizTex(base, base.length)), vale(`\\det\\left(${tex(P)}\\right)`)],
    [paso(pasos[2]!, 'Son la inversa de la matriz de la base por el vector:')],
    [define(c, `${tex(P)}^{-1}\\cdot ${tex(v)}`)],
    [paso(pasos[3]!, `Con ellas, los vectores de la base vuelven a dar ${dicho(v)}:`)],
    [vale(base.map((b, i) => `${elemento(c, i + 1)}\\cdot ${tex(b)}`).join('+'), res.vectores[0]!.unidad)],
  ];
};
