/*
 * Sends the active tab to the function that solves it, then rereads the matrices as typed and
 * appends at most one doubt about how they were written. The solver runs first, so an error it
 * throws leaves before any doubt is looked for.
 */
import { type DatosLab, LabRegion, leeMatrices, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { celdasDe, colores, filasDeMatriz, junta } from '../comun';
import { dudaDe } from './lee';
import { matriz } from './matriz';
import { meta } from './meta';
import { operaciones } from './operaciones';
import { propios } from './propios';
import { sistema, sistema3 } from './sistema';
import { arrastra, transformacion } from './transforma';

/**
 * Its keys have to be the tab ids of the metadata, since the id alone picks the function.
 */
const PESTANAS = { matriz, sistema, sistema3, transformacion, propios, operaciones };

export class AlgebraLab extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    sistema: 'e sol ts',
    transformacion: 'ev img Ae t C',
    propios: 'l v u',
  };

  calcula({ id, campos }: PestanaDe<typeof meta>): ResultadoLab {
    const res = PESTANAS[id](this, colores());
    const textos = campos.flatMap(({ k, tipo }): string[] => {
      if (tipo === 'matrices') return leeMatrices(this.val('mats')).map((m) => m.t);
      return tipo === 'area' ? [this.val(k as 'A')] : [];
    });
    const celdas = textos.flatMap((t) => filasDeMatriz(t).flatMap(celdasDe));
    // The cells are examined only when no text raises a doubt of its own, and the first hit wins.
    const duda = textos.map(dudaDe).find(Boolean) || celdas.map((c) => this.letraSola(c)).find(Boolean);
    return duda ? { ...res, aviso: junta(res.aviso, duda) } : res;
  }

  override alArrastrar(id: string, k: number, x: number, y = 0): void {
    if (id === 'C') arrastra(this, k, x, y);
  }
}
LabRegion.registra(AlgebraLab);
