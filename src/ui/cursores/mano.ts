import { dibujo, HALO, PIEL, TINTA } from './pinceles';

interface Forma {
  /** Top and bottom of each finger. */
  dedos: [arriba: number, abajo: number][];
  pulgar: string;
  palma: string;
}

const DEDOS_X = [10.3, 14.1, 17.9, 21.7];
const PALMA = 'L24.4 16.6L24.2 22.2Q23.4 28 17 28.2Q10.6 28.2 9.4 22.6Z';

const ABIERTA: Forma = {
  dedos: [
    [8.6, 17],
    [5.4, 16],
    [5.8, 16],
    [9, 17],
  ],
  pulgar: 'M6.7 15.6L10.4 21.2',
  palma: `M8.4 16.6L24 15.6${PALMA}`,
};

const CERRADA: Forma = {
  dedos: [
    [12.6, 16],
    [11.8, 16],
    [11.8, 16],
    [12.6, 16],
  ],
  pulgar: 'M8.6 18.2L11.8 20.8',
  palma: `M8.3 15L24.1 14.6${PALMA}`,
};

/** The hand that takes things: halo, outline and skin, each as wide as the one on top of it leaves it. */
export function mano(cerrada: boolean): string {
  const { dedos, pulgar, palma } = cerrada ? CERRADA : ABIERTA;
  const lineas = dedos.map(([a, b], i) => `M${DEDOS_X[i]} ${a}V${b}`).join('') + pulgar;
  const capa = (color: string, anchoPalma: number, anchoDedos: number): string =>
    `<path d="${palma}" fill="${color}"${anchoPalma ? ` stroke="${color}" stroke-width="${anchoPalma}"` : ''}/>` +
    `<path d="${lineas}" fill="none" stroke="${color}" stroke-width="${anchoDedos}"/>`;
  return dibujo(capa(HALO, 5.2, 8) + capa(TINTA, 2.6, 5.4) + capa(PIEL, 0, 2.7));
}
