import { comoSeTecleo } from '../../core/escritura';
import { conModulo } from '../../core/modulos';
import { el } from '../../kits/dom';
import { cifrasHabladas } from '../../kits/hablada';
import { tex } from '../../kits/tipografia';
import { botonDeFormula, icono, siCambia } from './piezas';
import type { Vista } from './vista';

/** What a result is when it is a formula and nothing else: another one only takes its place. */
const soloFormula = ({ titulo: _t, latex, ...resto }: Vista): boolean => !!latex && Object.keys(resto).length === 0;

function ponFormula(formula: HTMLElement, { titulo, latex }: Vista): void {
  formula.ariaLabel = cifrasHabladas(titulo);
  tex(formula, latex, { muda: true });
}

function llena(pill: HTMLElement, vista: Vista): void {
  if (vista.icono) pill.append(icono(vista.icono));
  if (vista.texto) pill.append(el('span', { class: 'torv-result-txt' }, vista.texto));
  if (vista.latex) {
    // read aloud as the text of the tooltip, without the typesetter's copy of every formula
    const formula = el('span', { role: 'img' });
    ponFormula(formula, vista);
    pill.append(formula);
  }
  if (vista.svg) pill.innerHTML = vista.svg;
}

const AIRE = 8;

/** The bubble of an error stays on the canvas: near its edge, as on any phone, it begins farther left. */
function asoma(pill: HTMLElement): void {
  const globo = pill.querySelector<HTMLElement>('.torv-globe');
  if (!globo) return;
  globo.style.left = '';
  const { right, width } = globo.getBoundingClientRect();
  const sobra = right + AIRE - (pill.closest('.torv-canvas')?.getBoundingClientRect().right ?? innerWidth);
  if (width > 0 && sobra > 0) globo.style.left = `${(-sobra * globo.offsetWidth) / width}px`;
}

/** The element with the result. `define` gives a value to a name that has none. */
export function creaPildora(
  define: (nombre: string) => void,
  cambia: (como: NonNullable<Vista['cambia']>) => void,
  defineTodas: () => void,
  aTexto: () => void,
  opera: () => void,
) {
  const pill = el('div', { class: 'torv-result', hidden: true });
  // a finger's own events come while the formula is still being written, and not yet an error
  for (const ev of ['mouseenter', 'focus']) pill.addEventListener(ev, () => asoma(pill));
  /** The formula of a result that is nothing else. */
  let sola: HTMLElement | null = null;
  const pinta = siCambia((vista: Vista | null) => {
    const seguia = sola;
    sola = null;
    if (vista && seguia && soloFormula(vista)) {
      pill.title = vista.titulo;
      ponFormula((sola = seguia), vista);
      return;
    }
    pill.hidden = !vista;
    pill.className = vista?.clase ? `torv-result ${vista.clase}` : 'torv-result';
    pill.title = vista?.titulo ?? '';
    pill.removeAttribute('tabindex');
    pill.replaceChildren();
    if (!vista) return;
    llena(pill, vista);
    if (soloFormula(vista)) sola = pill.querySelector<HTMLElement>('[role="img"]');
    if (vista.error) {
      pill.tabIndex = 0;
      // the bubble tells it whole; a tooltip over it would tell it twice
      pill.title = '';
      pill.append(el('span', { class: 'torv-globe', role: 'tooltip' }, vista.titulo));
    }
    if (vista.reintenta) {
      const titulo = 'Vuelve a cargar el motor simbólico; las fórmulas que lo esperan se calculan solas';
      pill.append(
        botonDeFormula('torv-err-fix', titulo, ['Reintentar'], () => conModulo('SymPy', (motor) => motor.reintenta())),
      );
    }
    if (vista.esTexto) pill.append(botonDeFormula('torv-err-fix', vista.titulo, ['Convertir a texto'], aTexto));
    if (vista.opera) {
      const titulo = 'Desarrolla y simplifica la expresión sin dar valor a sus letras';
      pill.append(botonDeFormula('torv-err-fix', titulo, ['Operar con letras'], opera));
    }
    const nombre = vista.define;
    if (!nombre) return;
    const [texto, titulo] = vista.enSuSitio
      ? [
          comoSeTecleo(vista.cambia?.boton ?? (vista.latex ? `Definir «${nombre}»` : 'Cambiar')),
          vista.cambia?.ayuda ?? 'Cambia «=» por «:=» en esta fórmula',
        ]
      : [`Definir «${nombre}»`, `Crea «${nombre} := …» encima de esta fórmula`].map(comoSeTecleo);
    const hace = (): void => (vista.cambia ? cambia(vista.cambia) : define(nombre));
    pill.append(botonDeFormula('torv-err-fix', titulo!, [texto!], hace));
    for (const otra of vista.letras ?? [vista.alterna ?? []].flat())
      pill.append(
        botonDeFormula('torv-err-fix a-la-vista', otra.ayuda, [comoSeTecleo(otra.boton!)], () => cambia(otra)),
      );
    if (!vista.hayOtras) return;
    const todas = 'Cambia «=» por «:=» en todas las fórmulas de la hoja que dan un valor';
    const clase = vista.esPrimera ? 'torv-err-fix a-la-vista' : 'torv-err-fix';
    pill.append(botonDeFormula(clase, todas, ['Cambiar todas'], defineTodas));
  });
  return { el: pill, pinta };
}
