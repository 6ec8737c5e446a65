import { baja, type Papel } from './papel';
import { abajoDe, arribaDe, paginaDe } from './reparte';

/** Between a cut and the figure below it, whose arrow head goes with it. */
const AIRE = 10;
/** With less of a chart on it, a page is left to what was there before. */
const MINIMO = 80;

interface Trecho {
  desde: number;
  hasta: number;
}

/** Where a chart may be cut above a height, so that only its lines go on. */
function corteSobre(y: number, figuras: readonly Trecho[]): number {
  const cruza = figuras.find(({ desde, hasta }) => desde < y && hasta > y);
  return cruza ? corteSobre(cruza.desde - AIRE, figuras) : y;
}

/** A chart longer than a page stands on several, each with its figures whole. Copies stand in for it. */
export function parteFigura(original: SVGSVGElement, p: Papel): void {
  const { x, y: cero, width, height } = original.viewBox.baseVal;
  const caja = p.mide(original);
  const escala = caja.h / height;
  if (!(escala > 0)) return;
  const figuras = Array.from(original.querySelectorAll('g, text'), (f) => {
    const { y, h } = p.mide(f);
    const desde = cero + (y - caja.y) / escala;
    return { desde, hasta: desde + h / escala };
  });
  const ancho = original.getBoundingClientRect().width / (original.getBoundingClientRect().height / caja.h);
  const [fin, partes] = [cero + height, [] as SVGSVGElement[]];
  for (let desde = cero, arriba = caja.y; desde < fin; ) {
    const k = paginaDe(arriba, p.pagina);
    const cabe = desde + (abajoDe(k, p.pagina) - arriba) / escala;
    const hasta = cabe >= fin ? fin : corteSobre(cabe, figuras);
    const siguiente = arribaDe(k + 1, p.pagina);
    if (hasta - desde < MINIMO && hasta < fin && arriba > arribaDe(k, p.pagina) + 1) {
      arriba = siguiente;
      continue;
    }
    // a figure higher than a page is cut
    const corte = hasta > desde ? hasta : cabe;
    const parte = original.cloneNode(true) as SVGSVGElement;
    parte.setAttribute('viewBox', `${x} ${desde} ${width} ${corte - desde}`);
    parte.style.cssText += `display: block; overflow: hidden; width: ${ancho}px; height: ${(corte - desde) * escala}px`;
    if (partes.length === 0) {
      original.replaceWith(parte);
      p.alVolver(() => parte.replaceWith(original));
    } else {
      partes.at(-1)!.after(parte);
      p.alVolver(() => parte.remove());
    }
    const falta = arriba - p.mide(parte).y;
    if (falta > 0.5) baja(parte, falta, p);
    partes.push(parte);
    [desde, arriba] = [corte, siguiente];
  }
}
