/*
 * Connects the combinatorics tabs to the lab region. `calcula` passes the region itself to the
 * function of the current tab, together with the colours, and gets the result back. Presses and
 * drags go the other way: they are turned into new field values with `pon`, and nothing is drawn
 * here. At load the class is registered as a lab, and the counting and drawing helpers are
 * registered as one module.
 */
import { acota } from '../../kits/comun';
import {
  big,
  collares,
  combinaciones,
  combRep,
  cuentaCollares,
  cuentaRondas,
  elementosDe,
  esCanonica,
  fact,
  nCr,
  nPr,
  permDistintas,
  rondasMulti,
  variaciones,
  varRep,
} from '../../math/estadistica/combinatoria';
import { type DatosLab, LabRegion, type PestanaDe, type ResultadoLab } from '../../regions/lab';
import { registra } from '../../torv';
import { colores } from '../comun';
import { meta } from './meta';
import { CATEGORIAS } from './objetos/categorias';
import { pielAuto, pintaObjeto } from './objetos/pinta';
import { anagramas } from './pestanas/anagramas';
import { arbol } from './pestanas/arbol';
import { calcular } from './pestanas/calcular';
import { caminos, LADO, leeEsquina } from './pestanas/caminos';
import { cumple } from './pestanas/cumple';
import { cambiaTipo, grupos, llenaCategoria } from './pestanas/grupos';
import { loteria } from './pestanas/loteria';
import { celdaEn, pascal } from './pestanas/pascal';
import { problemas } from './pestanas/problemas';
import { repartos } from './pestanas/repartos';
import { PROBLEMAS } from './problemas/banco';

/**
 * The keys must be the tab ids in `meta`, since `calcula` finds the function by id; a new tab
 * needs an entry in both.
 */
const PESTANAS = { calcular, grupos, arbol, caminos, pascal, repartos, loteria, anagramas, cumple, problemas };

/** How near a corner a press has to be. */
const CERCA = 0.3;

export class LabCombinatoria extends LabRegion<DatosLab, typeof meta> {
  static override readonly META = meta;
  static override readonly RESPUESTAS = {
    arbol: 'r n t',
    calcular: 'r n t b* v* c* p*',
    grupos: 'gfila gec gei get gn',
    caminos: 'camino* n',
    pascal: 't',
    repartos: 'k b estrellas',
    loteria: 'b v bmayor vmayor !n',
    cumple: 'p n tn',
  };

  calcula({ id }: PestanaDe<typeof meta>): ResultadoLab {
    return PESTANAS[id](this, colores());
  }

  override alCambiarCampo(k: Parameters<LabRegion<DatosLab, typeof meta>['alCambiarCampo']>[0], antes: string): void {
    if (k === 'ecat' || k === 'ecuantos') llenaCategoria(this);
    else if (k === 'etipo') cambiaTipo(this, antes);
  }

  override alTocar(x: number, y: number): string | null {
    if (this.pestana === 'pascal') return this.tocaPascal(x, y);
    return this.pestana === 'caminos' ? this.tocaEsquina(x, y) : null;
  }

  private tocaPascal(x: number, y: number): string | null {
    const ver = this.val('pver');
    const celda = ver === 'num' || ver === 'palo' ? celdaEn(x, y) : null;
    if (!celda) return null;
    this.pon('pn', celda.i);
    // Both views store the row, but `palo` stores one column less: a press on row 5, column 3
    // gives pk 3 in `num` and 2 in `palo`. Column 0 has nothing before it and stays 0.
    this.pon('pk', ver === 'num' ? celda.j : Math.max(0, celda.j - 1));
    return 'Elegir una casilla';
  }

  /** Forbids a corner, or frees it. */
  private tocaEsquina(x: number, y: number): string | null {
    if (this.val('cver') === 'todos') return null;
    const [i, j] = [Math.round(x), Math.round(y)];
    // The press counts for the nearest grid corner: (2.2, 1.1) is about 0.22 from (2, 1) and is
    // taken, while (2.3, 1.2) is 0.36 away and is ignored.
    if (Math.hypot(x - i, y - j) > CERCA) return null;
    const [m, n] = [this.entero('cm'), this.entero('cn')];
    const nueva = `${i}, ${j}`;
    if (!leeEsquina(nueva, m, n)) return null;
    // With no valid corner stored, a and b are undefined, so the comparison below fails and the
    // new corner is written; pressing the stored corner again clears it.
    const [a, b] = leeEsquina(this.val('cobs'), m, n) ?? [];
    this.pon('cobs', a === i && b === j ? '' : nueva);
    if (this.val('cver') === 'uno') this.pon('ck', 1);
    return 'Esquina prohibida';
  }

  override alArrastrar(id: string, _k: number, x: number, y = 0): void {
    if (this.pestana !== 'caminos' || id !== 'fin') return;
    const [m, n] = [x, y].map((v) => String(acota(Math.round(v), 1, LADO))) as [string, string];
    // Without this exit, each small move that still rounds to the same end would put the path
    // number back to 1.
    if (m === this.val('cm') && n === this.val('cn')) return;
    this.pon('cm', m);
    this.pon('cn', n);
    this.pon('ck', 1);
  }
}
LabRegion.registra(LabCombinatoria);

/** Exact counts and lists of groups, with what draws them. */
export const CombinatoriaLab = {
  ...{ fact, nCr, nPr, big, permDistintas, collares, cuentaRondas, elementosDe, esCanonica },
  ...{ combinaciones, variaciones, varRep, combRep, cuentaCollares, rondasMulti, pielAuto },
  ...{ CATEGORIAS, PROBLEMAS, pintaObjeto },
};

declare module '../../torv' {
  interface Modulos {
    CombinatoriaLab: typeof CombinatoriaLab;
  }
}
registra('CombinatoriaLab', CombinatoriaLab);
