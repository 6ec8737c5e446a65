import { el } from '../../../kits/dom';
import { VectoresTabla as T } from '../../../math/vectores/tabla';
import type { Columna, PlanDeColumnas } from '../../../math/vectores/tabla/columnas';
import type { FilaVector } from '../../../math/vectores/tabla/filas';
import { boton } from '../../base/piezas';
import { casilla, llena } from '../../base/tarjeta';
import { restableceVector } from '../rotulos/corrimientos';
import { abreColores, campoAlLado } from './colores';
import { anchoDe, type Campo, COL, enteroDe, motivo, seEdita, textoDe } from './columnas';
import { deQuien } from './escribe';
import { conNombres, marcado } from './nombres';
import type { TablaUI } from './tabla';

export interface FilaUI {
  id: string;
  /** The row, and below it that of the folded columns. */
  els: HTMLElement[];
  pinta(f: FilaVector): void;
}

interface Celda {
  el: HTMLElement;
  pinta(f: FilaVector): void;
}

/** Small, but whole: a number that is cut is another number. */
const MINIMA = 6;

const quien = (f: { nombre: string }): string => f.nombre || 'el vector';

/** A check box with its name. */
function marca(clave: string, alCambiar: (si: boolean) => void): HTMLInputElement {
  const caja = el('input', {
    type: 'checkbox',
    class: 'torv-util',
    dataset: { clave },
    onchange: () => alCambiar(caja.checked),
  });
  return caja;
}

function rotula(nodo: HTMLElement, texto: string, titulo = texto): void {
  if (nodo.getAttribute('aria-label') !== texto) nodo.setAttribute('aria-label', texto);
  if (nodo.title !== titulo) nodo.title = titulo;
}

function campo(t: TablaUI, id: string, c: Campo, plan: PlanDeColumnas): Celda {
  const clave = `${id}:${c}`;
  const caja = casilla({
    clave,
    etiqueta: COL[c][1],
    texto: '',
    alEscribir: () => t.recogeLuego(),
    alConfirmar: (texto) => t.escribe(id, c, texto),
    alDejar: () => t.olvida(clave),
  });
  if (c === 'mod') caja.inputMode = 'decimal';
  const enSitio =
    c === 'nombre'
      ? boton('fa-solid fa-rotate-left', 'Rótulo en su sitio: se corrió a mano; esto lo devuelve', () =>
          restableceVector(t.r, id),
        )
      : null;
  enSitio?.classList.add('torv-util');
  const impreso = c === 'nombre' ? el('span', { class: 'torv-vt-impreso', 'aria-hidden': 'true' }) : null;
  return {
    el: el('td', { class: `es-${c}` }, caja, enSitio, impreso),
    pinta(f) {
      const v = t.r._vector(id);
      const texto = textoDe(f, c, plan);
      const porque = c === 'nombre' ? (f.deHoja ? motivo(f, '') : '') : motivo(f, v?.valor ?? '');
      const error = t.error(clave);
      const entero = enteroDe(f, c);
      // What was refused stays until it is corrected or left.
      if (!error) llena(caja, texto);
      caja.readOnly = porque !== '';
      caja.style.fontSize = c === 'nombre' ? '' : `${Math.max(MINIMA, T.letraQueCabe(texto, anchoDe(plan, c)))}px`;
      if (error) caja.setAttribute('aria-invalid', 'true');
      else caja.removeAttribute('aria-invalid');
      rotula(caja, `${COL[c][0]} ${deQuien(f)}`, error || porque || COL[c][1] + (entero && ` · ${entero}`));
      impreso?.replaceChildren(...conNombres(marcado(texto)));
      if (enSitio) enSitio.hidden = !v?.etq && !v?.rotulos;
    },
  };
}

const leida = (c: Columna, plan: PlanDeColumnas): Celda => {
  const td = el('td', { class: 'es-leida' });
  return {
    el: td,
    pinta(f) {
      td.textContent = textoDe(f, c, plan);
      td.title = `${COL[c][1]} · ${enteroDe(f, c)}`;
    },
  };
};

/** The cells that are no text. */
function otra(t: TablaUI, id: string, c: Columna): Celda {
  const { r } = t;
  if (c === 'elige') {
    const caja = marca(`${id}:elige`, (si) => t.elige(id, si));
    return {
      el: el('td', null, caja),
      pinta(f) {
        caja.checked = t.elegidos().includes(id);
        rotula(caja, `Elegir ${quien(f)} para operar`);
      },
    };
  }
  if (c === 'ver') {
    const caja = marca(`${id}:ver`, (si) => {
      const nombre = r._vector(id)?.nombre ?? '';
      r.cambiaVector(id, { oculto: si ? undefined : true }, `${si ? 'Mostrar' : 'Ocultar'} el vector ${nombre}`);
    });
    return {
      el: el('td', null, caja),
      pinta(f) {
        caja.checked = !f.oculto;
        rotula(caja, `Ver ${quien(f)} en el dibujo`);
      },
    };
  }
  if (c === 'color') {
    const muestra = el('button', {
      type: 'button',
      class: 'torv-vt-color',
      dataset: { clave: `${id}:color` },
      onmousedown: (ev) => campoAlLado(muestra) && ev.preventDefault(),
      onclick: () => abreColores(r, muestra, id),
    });
    return {
      el: el('td', null, muestra),
      pinta(f) {
        muestra.style.setProperty('--color', f.color);
        rotula(muestra, `Color ${deQuien(f)}`, `Color ${deQuien(f)}: elegir otro`);
      },
    };
  }
  const pliega = c === 'plegar';
  const b = boton(
    pliega ? 'fa-solid fa-angle-right' : 'fa-solid fa-xmark',
    '',
    () => (pliega ? t.abre(id) : r.borra(id)),
    `${id}:${c}`,
  );
  b.classList.add('torv-util');
  return {
    el: el('td', null, b),
    pinta(f) {
      if (pliega) {
        b.setAttribute('aria-expanded', String(t.abierta(id)));
        rotula(b, `Ver ${t.dim === 3 ? 'α, β, γ' : 'α, β'} ${deQuien(f)}`);
      } else rotula(b, `Borrar ${quien(f)}`, `Borrar ${quien(f)} (Ctrl+Z lo devuelve)`);
    },
  };
}

const LEIDAS: readonly Columna[] = ['alfa', 'beta', 'gamma'];

/** A vector in the table. Its elements stay while only its values change. */
export function hazFila(t: TablaUI, id: string, plan: PlanDeColumnas): FilaUI {
  const celdas = plan.fila.map((c) =>
    seEdita(c) ? campo(t, id, c, plan) : LEIDAS.includes(c) ? leida(c, plan) : otra(t, id, c),
  );
  const tr = el(
    'tr',
    {
      onclick: ({ target }) => {
        if (!(target as Element).closest('input, button')) t.elige(id);
      },
    },
    celdas.map((c) => c.el),
  );
  const mas = el('td', { colspan: plan.fila.length });
  const sub = el('tr', { class: 'torv-vt-mas' }, mas);
  return {
    id,
    els: plan.plegadas.length ? [tr, sub] : [tr],
    pinta(f) {
      for (const c of celdas) c.pinta(f);
      tr.classList.toggle('is-elegida', t.elegidos().includes(id));
      tr.classList.toggle('is-oculta', f.oculto);
      tr.classList.toggle('is-err', !f.comps);
      sub.hidden = !t.abierta(id);
      mas.textContent = plan.plegadas.map((c) => `${COL[c][0]} = ${textoDe(f, c, plan)}`).join('   ');
    },
  };
}
