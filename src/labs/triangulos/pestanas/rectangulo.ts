import type { P2 } from '../../../kits/plano/tipos';
import { type ChipLab, LabRegion, type ResultadoLab } from '../../../regions/lab';
import type { TriangulosLab } from '..';
import { analiza } from '../calculo/analiza';
import { fracTex, grupo } from '../calculo/fichas';
import { type Recto, rectangulo } from '../calculo/rectangulo';
import { grados, type Vertices } from '../calculo/tipos';
import { dibuja, letrero, leyendaDe, SIN_EJES, type Tinta, vistaDe } from '../dibuja';

const { cif, cifTex } = LabRegion;

const NOTA =
  'El circuncentro de un triángulo rectángulo es el punto medio de la hipotenusa (R = c/2) y el ortocentro es el vértice del ángulo recto. ';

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

export function recto(lab: TriangulosLab, T: Tinta): ResultadoLab {
  const t = rectangulo({
    a: lab.numero('ra', true),
    b: lab.numero('rb', true),
    c: lab.numero('rc', true),
    alfa: lab.numeroEn('ral', '°', true),
    beta: lab.numeroEn('rbe', '°', true),
  });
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
    const medio = X.pies.C.pt.map((v) => v / 2) as P2;
    objetos.push(letrero('th', medio, `h = ${cif(t.hc, 4)}`, T.alt, { dx: 8, dy: -2 }));
  }
  return {
    resultados: fichas(t),
    pasos: t.pasos,
    objetos,
    opcionesPlano: SIN_EJES,
    vista: vistaDe(objetos, undefined, Object.values(P)),
    nota: NOTA + leyendaDe(opc),
  };
}
