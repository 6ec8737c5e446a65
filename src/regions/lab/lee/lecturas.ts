import { type Hoja, lecturasDe, partirLista } from '../../../math/formulas/lectura-llana';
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

/** Texts hold formulas, points or prose: each piece is looked at by itself and within the whole. */
const enTexto = (texto: string): string[] => [
  texto,
  // «L = L0 ± 0.02» holds a value of the sheet behind each sign
  ...(/[=±]|\+\/?-/.test(texto) ? texto.split(/[\n=±]|\+\/?-/) : []),
  ...texto.split('\n').flatMap((linea) => partirLista(linea.replace(/^\s*[([]|[)\]]\s*$/g, ''))),
];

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
    const libres = campos
      .flatMap(([{ tipo }, texto]) => (tipo === 'txt' || tipo === 'area' ? enTexto(texto) : []))
      .filter((t) => !SOLO_CIFRAS.test(t));
    const clave = [...textos, '', ...libres].join('\n');
    if (!this.leidas || clave !== this.clave) {
      this.clave = clave;
      const de = (lista: string[]): Lecturas =>
        lecturasDe(
          lista.map((t) => [t, []] as const),
          hoja,
        );
      const { reads, funcs, posibles } = de(textos);
      const quizas = de(libres);
      this.leidas = {
        reads,
        funcs,
        posibles: new Set([...posibles, ...quizas.reads, ...quizas.funcs, ...quizas.posibles]),
      };
    }
    return this.leidas;
  }
}
