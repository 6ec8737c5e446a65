/*
 * Solves the right triangle from two data and lists its ratios, measures and steps. The function
 * rectangulo does the solving; its legs are then laid on the axes, and the general analysis and
 * drawing take over from there. The chips come from the solved values, while the drawing rests on
 * the vertices.
 */
import { type ChipLab, LabRegion, type ObjetoPlano, type ResultadoLab } from '../../../regions/lab';
import type { TriangulosLab } from '..';
import { type Analisis, analiza, distancia } from '../calculo/analiza';
import { fracTex, grupo } from '../calculo/fichas';
import { type Recto, rectangulo } from '../calculo/rectangulo';
import { grados, type Vertices } from '../calculo/tipos';
import { dibuja, letrero, leyendaDe, SIN_EJES, type Tinta, vistaDe } from '../dibuja';
import { enUnaUnidad } from './lee';

const { cif, cifTex } = LabRegion;

const NOTA =
  'El circuncentro de un triángulo rectángulo es el punto medio de la hipotenusa (R = c/2) y el ortocentro es el vértice del ángulo recto. ';

/**
 * Five digits for the decimal, and only one of the two texts when they are equal. For a = 3 and c
 * = 5 the decimal is 0.6, shown after the fraction.
 */
const razon = (rot: string, n: number, d: number): ChipLab => {
  const [f, valor] = [fracTex(n, d), cifTex(n / d, 5)];
  return { rot, tex: f === valor ? f : `${f} = ${valor}` };
};

function fichas({ a, b, c, alfa, beta, caso, area, perimetro, hc, R, r }: Recto): ChipLab[] {
  return [
    grupo('Lados'),
    { rot: 'cateto a', tex: cifTex(a) },
    { rot: 'cateto b', tex: cifTex(b) },
    { rot: 'hipotenusa c', tex: cifTex(c) },
    grupo('Ángulos'),
    { rot: 'α', tex: grados(alfa) },
    { rot: 'β', tex: grados(beta) },
    { rot: 'C', tex: grados(90) },
    { rot: 'caso', txt: caso, clase: 'ok' },
    grupo('Razones de α'),
    razon('sen α = a/c', a, c),
    razon('cos α = b/c', b, c),
    razon('tan α = a/b', a, b),
    grupo('Razones de β'),
    razon('sen β = b/c', b, c),
    razon('cos β = a/c', a, c),
    razon('tan β = b/a', b, a),
    grupo('Medidas'),
    { rot: 'área ½ab', tex: cifTex(area) },
    { rot: 'perímetro', tex: cifTex(perimetro) },
    { rot: 'altura sobre c', tex: cifTex(hc) },
    { rot: 'mediana a c = R', tex: cifTex(R) },
    { rot: 'r inscrita (a+b−c)/2', tex: cifTex(r) },
  ];
}

/** Outside, where the altitude ends: inside, the names of the angles are in its way. Beyond that of c where they meet. */
function letreroAltura({ pies, medios, c }: Analisis, h: number, T: Tinta): ObjetoPlano {
  const pie = pies.C.pt;
  // For legs 3 and 4 the foot is (1.92, 1.44) and the middle of c is (1.5, 2). They are 0.7 apart,
  // more than 0.13 · 5 = 0.65, so the short offset 13 is enough. With equal legs both points
  // coincide and 44 is used.
  const lejos = distancia(pie, medios.C) < 0.13 * c ? 44 : 13;
  // C is the origin, so the foot divided by its length is the unit vector pointing away from C. In
  // the 3-4-5 case l = 2.4, and the offset is (10.4, 7.8).
  const l = Math.hypot(...pie);
  return letrero('th', pie, `h = ${cif(h, 4)}`, T.alt, {
    dx: (lejos * pie[0]) / l,
    dy: (lejos * pie[1]) / l,
    size: 12,
  });
}

export function recto(lab: TriangulosLab, T: Tinta): ResultadoLab {
  const { largo, nota } = enUnaUnidad(lab, ['ra', 'rb', 'rc']);
  const t = rectangulo({
    a: largo('ra'),
    b: largo('rb'),
    c: largo('rc'),
    alfa: lab.numeroEn('ral', '°', true),
    beta: lab.numeroEn('rbe', '°', true),
  });
  // The right angle sits at the origin. A lies on the y axis, which puts side a opposite to it, so
  // its angle is α; the names given to the drawing below depend on this placement.
  const P: Vertices = { A: [0, t.b], B: [t.a, 0], C: [0, 0] };
  const X = analiza(P);
  const opc = {
    alturas: lab.val('ralt') === '1',
    inscrita: lab.val('rin') === '1',
    circunscrita: lab.val('rcc') === '1',
    nombres: { A: 'α', B: 'β', C: 'C' },
  };
  const objetos = dibuja(P, X, T, opc);
  if (opc.alturas) {
    objetos.push(letreroAltura(X, t.hc, T));
  }
  return {
    resultados: fichas(t),
    pasos: t.pasos,
    objetos,
    opcionesPlano: SIN_EJES,
    vista: vistaDe(objetos, undefined, Object.values(P)),
    nota: nota + NOTA + leyendaDe(opc),
  };
}
