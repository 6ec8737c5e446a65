import { TablaEstilos } from '../../../math/textos/tabla-estilos';
import { rejillaDe } from '../kit/rejilla';

const PREFIJO = 'torv-cell-';

/** Gives each cell the roles that its table's colour design wants of it; true when one changed. */
export function aplicaPapeles(tabla: HTMLTableElement): boolean {
  const { diseno, ops } = TablaEstilos.leeClases(tabla.classList);
  if (!diseno && !tabla.querySelector(`[class*="${PREFIJO}r"]`)) return false;
  const m = rejillaDe(tabla);
  const papeles = diseno ? TablaEstilos.roles(m, ops, tabla.tHead?.rows.length ?? 1) : [];
  let cambia = false;
  m.els.forEach((celda, k) => {
    const quiere = (papeles[k] ?? []).map((papel) => PREFIJO + papel);
    const tiene = Array.from(celda.classList).filter(TablaEstilos.esPapel);
    if (quiere.length === tiene.length && quiere.every((clase) => tiene.includes(clase))) return;
    celda.classList.remove(...tiene);
    celda.classList.add(...quiere);
    if (!celda.className) celda.removeAttribute('class');
    cambia = true;
  });
  return cambia;
}

const ID = 'torv-tt-estilos';

/** Puts the sheet of the colour designs on the page, once. */
export function ponHojaDeEstilos(): void {
  if (document.getElementById(ID)) return;
  const hoja = document.createElement('style');
  hoja.id = ID;
  hoja.textContent = TablaEstilos.css('app') + TablaEstilos.cssDiagonales('app') + TablaEstilos.cssTitulos('app');
  document.head.append(hoja);
}
