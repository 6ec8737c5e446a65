import { el } from '../../kits/dom';
import { TORV } from '../../torv';
import type { Panel } from './panel';
import type { AvisoTexto, Revision } from './revision';

const LADO = 70;
const TIPOS: Readonly<Record<AvisoTexto['nivel'], string>> = {
  error: 'Ortografía',
  ciencia: 'Escritura científica',
  norma: 'Recomendación',
  palabra: 'Palabra desconocida',
};

/** The sentence around a finding, which is marked; formulas show as a box. */
function extracto({ contexto: t, a, b }: Pick<AvisoTexto, 'contexto' | 'a' | 'b'>): (string | HTMLElement)[] {
  const desde = Math.max(0, t.lastIndexOf('\n', a - 1) + 1, a - LADO);
  const salto = t.indexOf('\n', b);
  const hasta = salto >= 0 && salto <= b + LADO ? salto : Math.min(t.length, b + LADO);
  const llano = (x: number, y: number): string => t.slice(x, y).replaceAll('\uFFFC', '▢').replaceAll('\u200B', '');
  return [
    desde > 0 && t[desde - 1] !== '\n' ? '…' : '',
    llano(desde, a),
    el('mark', null, llano(a, b) || '·'),
    llano(b, hasta),
    hasta < t.length && t[hasta] !== '\n' ? '…' : '',
  ];
}

export interface AlElegir {
  elige(i: number): void;
  cambia(): void;
}

export function pintaSugerencias(panel: Panel, aviso: AvisoTexto, r: Revision, elegida: number, al: AlElegir): void {
  const lista = r.sugerenciasDe(aviso);
  for (const boton of panel.deAviso.slice(0, 2)) boton.disabled = lista.length === 0;
  if (lista.length === 0) {
    const nada =
      aviso.tipo === 'palabra'
        ? 'El diccionario no tiene sugerencias. Si está bien escrita, «Añadir al diccionario».'
        : 'Sin propuesta.';
    panel.sugerencias.replaceChildren(el('p', { class: 'torv-orto-nada' }, nada));
    return;
  }
  panel.sugerencias.replaceChildren(
    ...lista.map((s, i) =>
      el(
        'button',
        {
          type: 'button',
          class: ['torv-orto-sug', i === elegida && 'is-on'],
          role: 'option',
          title: 'Doble clic: cambiar',
          aria: { selected: i === elegida },
          onclick: () => al.elige(i),
          ondblclick: () => al.cambia(),
        },
        (s.ver ?? s.por).replaceAll('\u00A0', ' ') || '(quitar)',
      ),
    ),
  );
}

/** What is to be corrected now, or that nothing is; without a dictionary that is said of the rules alone. */
export function pintaAviso(panel: Panel, aviso: AvisoTexto | undefined, textos: number, hayPalabras: boolean): void {
  for (const boton of panel.deAviso) boton.disabled = !aviso;
  panel.anade.hidden = aviso?.tipo !== 'palabra';
  panel.tipo.textContent = aviso ? TIPOS[aviso.nivel] : '';
  panel.tipo.className = `torv-orto-tipo${aviso ? ` is-${aviso.nivel}` : ''}`;
  panel.contexto.replaceChildren(...(aviso ? extracto(aviso) : []));
  if (aviso) {
    panel.mensaje.textContent = aviso.mensaje;
    return;
  }
  const donde = textos === 1 ? 'el texto de la hoja' : `los ${textos} textos de la hoja`;
  panel.mensaje.replaceChildren(
    el('i', { class: 'fa-solid fa-check torv-orto-bien', 'aria-hidden': 'true' }),
    ` Todo en orden: no queda nada que corregir en ${donde}.`,
    hayPalabras ? '' : ' Las palabras mal escritas las subraya en rojo el navegador.',
  );
  panel.sugerencias.replaceChildren();
}

const EN_WEB =
  'En la web, la página no puede consultar el diccionario del navegador: aquí salen las reglas de ciencias (unidades, signos, espacios…). Las palabras mal escritas las subraya en rojo el propio navegador; su clic derecho da las sugerencias. En el programa de Windows este panel revisa también el diccionario.';

export function pintaModo(panel: Panel, { vocabulario }: Revision): void {
  panel.modo.classList.toggle('is-web', !vocabulario.hay);
  panel.modo.textContent = vocabulario.hay
    ? `Diccionario de español del programa${vocabulario.activo ? ' + vocabulario de ciencias' : ''}, y las reglas de ciencias.`
    : EN_WEB;
}

const casilla = (texto: string, title: string, checked: boolean, pon: (on: boolean) => void): HTMLElement =>
  el(
    'label',
    { class: 'torv-opcion torv-orto-chk', title },
    el('input', { type: 'checkbox', checked, onchange: (ev) => pon((ev.target as HTMLInputElement).checked) }),
    el('span', null, texto),
  );

export interface AlOptar {
  /** The sheet has to be looked at again. */
  revisa(): void;
  quita(palabra: string): void;
  ciencias(on: boolean): void;
}

const plural = (n: number, uno: string, varios: string): string => `${n} ${n === 1 ? uno : varios}`;

function miDiccionario({ vocabulario }: Revision, al: AlOptar): HTMLElement {
  const { propias } = vocabulario;
  const palabra = (p: string): HTMLElement =>
    el(
      'span',
      { class: 'torv-chip torv-orto-mia' },
      p,
      el(
        'button',
        {
          type: 'button',
          title: `Quitar «${p}» de tu diccionario`,
          aria: { label: `Quitar ${p}` },
          onclick: () => al.quita(p),
        },
        '×',
      ),
    );
  return el(
    'div',
    { class: 'torv-orto-mio' },
    el('p', { class: 'torv-orto-mio-tit' }, `Mi diccionario (${plural(propias.length, 'palabra', 'palabras')})`),
    propias.length > 0
      ? el('div', { class: 'torv-chips torv-orto-mio-lista' }, propias.map(palabra))
      : el(
          'p',
          { class: 'torv-orto-nada' },
          'Aún no has añadido ninguna. «Añadir al diccionario» las guarda aquí y duran entre sesiones.',
        ),
  );
}

export function pintaOpciones(panel: Panel, r: Revision, al: AlOptar): void {
  const opcion = (clave: 'normas' | 'subrayar') => (on: boolean) => {
    r.ponOpcion(clave, on);
    if (clave === 'normas') al.revisa();
  };
  const ciencias = TORV.VocabularioCiencias?.palabras.length ?? 0;
  panel.opciones.replaceChildren(
    casilla(
      'Normas del SI y de la RAE (10 m, 25 %, 3 × 10⁸)',
      'Espacio entre el número y la unidad, «25 %», el signo «×» y las potencias voladas. Son recomendaciones: se pueden apagar.',
      r.opciones.normas,
      opcion('normas'),
    ),
    casilla(
      'Subrayar en azul las reglas de ciencias mientras escribo',
      'Con el panel cerrado, lo que las reglas de ciencias encuentran sale subrayado en azul; su clic derecho da la propuesta.',
      r.opciones.subrayar,
      opcion('subrayar'),
    ),
    ...(r.vocabulario.hay
      ? [
          casilla(
            `Vocabulario de ciencias (${ciencias} palabras: braquistócrona, dioptrio, paraxial, Fraunhofer…)`,
            'Palabras de matemáticas, física y química bien escritas que el diccionario general no conoce. Van aparte de las tuyas: apagarlo las quita todas sin tocar las que añadiste tú.',
            r.vocabulario.activo,
            (on) => al.ciencias(on),
          ),
          miDiccionario(r, al),
        ]
      : []),
  );
}
