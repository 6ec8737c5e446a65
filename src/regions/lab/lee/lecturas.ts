import { type Hoja, lecturasDe, partirLista } from '../../../math/lectura-llana';
import type { CampoLab } from '../tipos';
import { leeMatrices, leeVectores } from './lista';

const SOLO_CIFRAS = /^[\s\d.+\-−]*$/;

function trozos(tipo: CampoLab['tipo'], texto: string): string[] {
  switch (tipo ?? 'num') {
    case 'num':
      return [texto];
    case 'lista':
      return partirLista(texto);
    case 'vectores':
      return leeVectores(texto).flatMap((v) => v.c);
    case 'matrices':
      // entries with calls in them hold commas of their own
      return leeMatrices(texto).flatMap((m) => m.t.split(/[\n;]/).flatMap(partirLista));
    default:
      return [];
  }
}

export type Lecturas = ReturnType<typeof lecturasDe>;

/** Reads which names of the sheet the fields use. The same texts are read once, until the sheet's functions change. */
export class LectorNombres {
  private clave: string | null = null;
  private leidas: Lecturas | null = null;

  olvida(): void {
    this.leidas = null;
  }

  de(campos: readonly (readonly [campo: CampoLab, texto: string])[], hoja: Hoja): Lecturas {
    const textos = campos.flatMap(([c, texto]) => trozos(c.tipo, texto)).filter((t) => !SOLO_CIFRAS.test(t));
    const clave = textos.join('\n');
    if (!this.leidas || clave !== this.clave) {
      this.clave = clave;
      this.leidas = lecturasDe(
        textos.map((t) => [t, []] as const),
        hoja,
      );
    }
    return this.leidas;
  }
}
