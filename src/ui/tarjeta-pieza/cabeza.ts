import { fichaDe } from '../../datos/piezas-circuito';
import { el } from '../../kits/dom';
import type { Pieza } from '../../math/circuito/comun/tipos';
import { SimbolosCtikz } from '../../math/circuito/simbolos-ctikz';
import { tiposHermanos } from '../../math/circuito/tarjeta-pieza/tipo';
import { boton, icono } from '../../regions/base/piezas';
import { opciones, rotulo, seccion } from './piezas';
import type { Ficha, Seccion } from './tipos';

/** The symbol of the part, its type and its name. */
export function cabeza(p: Pieza, cierra: () => void): Seccion {
  const figura = el('span', { class: 'torv-pz-figura', 'aria-hidden': 'true' });
  // drawn by this program from the part's type alone
  figura.innerHTML = SimbolosCtikz.miniatura(p.tipo, { ancho: 52, alto: 28 }) ?? '';
  const titulo = el('h3', null);
  return {
    el: el('header', null, figura, titulo, boton('fa-solid fa-xmark', 'Cerrar la tarjeta (Esc)', cierra, 'cerrar')),
    alDia(e) {
      titulo.replaceChildren(el('b', null, fichaDe(e.p.tipo).nombre), ' ', rotulo(e.p.rotulo));
    },
  };
}

/** What the part may become without losing its place. */
export function tipos(f: Ficha, p: Pieza): HTMLElement | null {
  const hermanos = tiposHermanos(p.tipo);
  if (hermanos.length < 2) return null;
  const lista = hermanos.map((tipo) => {
    const { nombre, corto } = fichaDe(tipo);
    const dice =
      tipo === p.tipo
        ? ' (es la de ahora)'
        : ': convertir la pieza sin borrarla (conserva su sitio y su rótulo; Ctrl+Z la devuelve)';
    return { valor: tipo, clave: `tipo-${tipo}`, texto: corto, titulo: nombre + dice };
  });
  const chips = opciones('Tipo de pieza', lista, (tipo) => {
    if (tipo === p.tipo) return;
    f.confirmaPendiente();
    void f.r.cambiaTipoPieza(p.id, tipo).then(() => f.rehaz(`tipo-${tipo}`));
  });
  chips.alDia(p.tipo);
  return seccion('Tipo de pieza', chips.el);
}

/** What can be done with the whole part. */
export function acciones(f: Ficha, p: Pieza, cierra: () => void): Seccion {
  const { r } = f;
  const accion = (clave: string, clase: string, texto: string, titulo: string, haz: () => void): HTMLButtonElement =>
    el(
      'button',
      { type: 'button', class: 'torv-btn is-sm', title: titulo, dataset: { clave }, onclick: haz },
      icono(`fa-solid ${clase}`),
      texto,
    );
  const deslizador = accion(
    'deslizador',
    'fa-sliders',
    'Hacer deslizador',
    'Crear en la hoja un deslizador con este valor: la pieza valdrá lo que marque y el circuito se recalcula al arrastrarlo (Ctrl+Z lo quita)',
    () => {
      f.confirmaPendiente();
      void r.hazDeslizador(p.id);
    },
  );
  return {
    el: el(
      'section',
      { class: 'torv-pz-acciones' },
      deslizador,
      accion('girar', 'fa-rotate-right', 'Girar', 'Girar 90° (R; Mayús+R al revés)', () => r.giraElegida(1)),
      accion('reflejar', 'fa-left-right', 'Reflejar', 'Reflejar el símbolo (F)', () => r.reflejaElegida('h')),
      accion(
        'invertir',
        'fa-right-left',
        'Invertir',
        'Invertir: cambia el sentido (en una fuente, su polaridad) (Mayús+F)',
        () => r.inviertePieza(),
      ),
      accion('borrar', 'fa-trash-can', 'Borrar', 'Borrar la pieza (Supr). Ctrl+Z la devuelve', () => {
        cierra();
        r.borra([{ k: 'pieza', id: p.id }]);
      }),
    ),
    alDia({ texto, leido }) {
      const d = leido?.ok ? f.descompone(texto) : null;
      deslizador.hidden = f.ajustes.modo !== 'numero' || !d?.ok || d.forma !== 'simple';
    },
  };
}
