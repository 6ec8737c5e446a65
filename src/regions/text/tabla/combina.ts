import { TablaRejilla } from '../../../math/textos/tabla-rejilla';
import { juntaCeldas, quitaFilasVacias, rejillaDe } from '../kit/rejilla';
import type { TextRegion } from '../region';
import { di } from './di';
import { sueltaFormula } from './formulas';
import { marcadas, ponCaretEnCelda, ponTramos, seccionesDe, tablaDe } from './lugar';
import { comoPaso, sePuede } from './paso';
import { marcaCeldas } from './seleccion';

/** Makes one cell of the chosen ones, with all that they hold. */
export function combinaCeldas(r: TextRegion): void {
  const elegidas = marcadas(r);
  const tabla = tablaDe(elegidas[0] ?? null);
  if (!tabla || elegidas.length < 2) {
    di(
      'Elige antes dos o más celdas: Mayús+clic en otra celda, arrastra de una a otra, o pulsa la barra de la fila o de la columna.',
    );
    return;
  }
  if (!sePuede(r)) return;
  const m = rejillaDe(tabla);
  // The first chosen cell decides the table. A cell that its map does not find has a negative
  // index and is left out, so the plan sees only slots of this one table.
  const ks = elegidas.map((celda) => m.de(celda)).filter((k) => k >= 0);
  const plan = TablaRejilla.planCombina(m, ks, seccionesDe(m));
  if ('error' in plan) {
    di(plan.error, 'warn');
    return;
  }
  comoPaso(r, () => {
    // Indexes of the plan count in the map taken before the change, so every element is looked up
    // here, before any of them moves.
    const principal = m.els[plan.principal]!;
    const otras = plan.otras.map((k) => m.els[k]!);
    marcaCeldas(r, []);
    // formulas of cells that go stay behind as the values that they showed
    for (const celda of otras) sueltaFormula(celda);
    ponTramos(principal, plan.cs, plan.rs);
    juntaCeldas(principal, otras);
    // A merge over whole rows can leave a row without a cell of its own, so this pass has to
    // follow the joining.
    quitaFilasVacias(tabla);
    ponCaretEnCelda(principal);
  });
}
