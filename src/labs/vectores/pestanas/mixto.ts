/*
 * Works out the mixed product A·(B×C) of three 3D vectors, with the volumes and the coplanarity
 * that follow from it, and draws the box they span. Chips and steps come from the readings, while
 * the scene uses the values that enComun returns for the three together.
 */
import type { P3 } from '../../../kits/escena3d/tipos';
import { LabRegion, type ResultadoLab } from '../../../regions/lab';
import type { VectoresLab } from '..';
import type { Paleta } from '../colores';
import { ficha, fichaTxt, opera, operaCruz, pasosDe, uT, vtex } from '../escribe';
import { esc3d } from '../espacio/escena';
import { paralelepipedo, vec3 } from '../espacio/piezas';
import { enComun, leeV3 } from '../lee';

const { cifTex } = LabRegion;

const O: P3 = [0, 0, 0];

export function mixto(lab: VectoresLab, T: Paleta): ResultadoLab {
  const lista = [leeV3(lab, 'a3'), leeV3(lab, 'b3'), leeV3(lab, 'c3')];
  const lecturas = lista.map((x) => x.lec);
  const r = opera('mixto', lecturas);
  // B×C is worked out on its own as well, because its components have a chip and its steps lead
  // into those of the mixed product.
  const cruz = operaCruz(lecturas.slice(1), ['B', 'C']);
  const [a, b, c] = enComun(lista).vals as [P3, P3, P3];
  const con = (x: number): string => cifTex(x) + uT(r.unidad);
  // Just the second and third steps of B×C are kept before the rest. The tetrahedron is a sixth of
  // the box, so a volume of 12 gives 2.
  return {
    resultados: [
      ficha('A·(B×C)', con(r.valor), 'ok'),
      ficha('volumen del paralelepípedo', con(r.volumen)),
      ficha('del tetraedro (la sexta parte)', con(r.volumen / 6)),
      ficha('B×C', vtex(cruz.valores, cruz.unidad)),
      r.coplanares
        ? fichaTxt('¿en un mismo plano?', 'sí: el volumen es 0', 'warn')
        : fichaTxt('¿en un mismo plano?', 'no: son independientes'),
    ],
    pasos: pasosDe([...cruz.pasos.slice(1, 3), ...r.pasos]),
    espacio: esc3d([
      ...paralelepipedo(a, b, c, T.r, T.g),
      vec3('A', O, a, T.a, 'A', { grosor: 3.2 }),
      vec3('B', O, b, T.b, 'B', { grosor: 3.2 }),
      vec3('C', O, c, T.c, 'C', { grosor: 3.2 }),
    ]),
    nota: 'Cambiar dos vectores de sitio cambia el signo; girarlos en orden (A, B, C → B, C, A) no cambia nada.',
  };
}
