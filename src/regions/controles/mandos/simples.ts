import { acota } from '../../../kits/comun';
import { el } from '../../../kits/dom';
import { alSoltar, vuelveSiRueda } from '../../../kits/gestos';
import { TOPE_TEXTO } from '../../../math/controles/clases';
import { limpia, num, redondea } from '../../../math/controles/numeros';
import { buscaDestino } from '../../../math/controles/problemas';
import { limpiaTexto } from '../../../math/controles/registro';
import type { ConNumero } from '../../../math/controles/tipos';
import { rangoDeslizador } from '../../../math/vectores/tarjeta/numeros';
import { icono } from '../../base/piezas';
import { cifra } from './cifra';
import { aislaTeclas, etiquetaDe, quien, rotulo } from './piezas';
import type { ItemVivo, PintorMando } from './tipos';

/** The ends and the step go before the value: one outside the old ends would be cut. */
export const pistaDe = (it: ItemVivo & ConNumero, clase = ''): HTMLInputElement =>
  el('input', {
    type: 'range',
    class: ['torv-ct-rng', clase],
    min: it.min,
    max: it.max,
    step: it.paso,
    value: String(it.valor),
    'aria-label': etiquetaDe(it) || quien(it),
  });

/** Moves the ends of a control so that a value beyond them has its place. */
function hazSitio(it: ConNumero, v: number): void {
  const { min, max, step: paso } = rangoDeslizador(v, it.min >= 0 && v >= 0);
  Object.assign(it, { min, max, paso });
}

export const deslizador: PintorMando<ConNumero> = (ctx, it, i, fila) => {
  const pista = pistaDe(it);
  const pon = (): void => {
    Object.assign(pista, { min: it.min, max: it.max, step: it.paso });
    if (Number(pista.value) !== it.valor) pista.value = String(it.valor);
    const parte = acota((it.valor - it.min) / (it.max - it.min), 0, 1);
    pista.style.setProperty('--lleno', `${100 * parte}%`);
  };
  const eco = cifra(ctx, {
    aria: `Valor de «${quien(it)}» (se puede escribir)`,
    clase: 'torv-ct-eco',
    nombre: quien(it),
    etiqueta: `Cambiar «${quien(it)}»`,
    unidad: it.unidad,
    lee: () => it.valor,
    pon(v) {
      it.valor = v;
      pon();
    },
    topes: () => [it.min, it.max],
    paso: () => it.paso,
    hazSitio: (v) => hazSitio(it, v),
  });
  const todo = (): void => {
    pon();
    eco.muestra();
  };
  vuelveSiRueda(pista);
  pista.addEventListener('input', () => {
    it.valor = num(pista.value, it.valor);
    todo();
    ctx.vivo();
  });
  alSoltar(pista, () => ctx.confirmar(`Mover «${quien(it)}»`));
  fila.append(rotulo(it, pista), pista, eco.el, ...(it.unidad ? [ctx.uniBtn(it, i)] : []));
  todo();
  return todo;
};

export const numero: PintorMando<ConNumero> = (ctx, it, i, fila) => {
  const etiqueta = `Cambiar «${quien(it)}»`;
  const campo = cifra(ctx, {
    aria: etiquetaDe(it) || quien(it),
    clase: 'torv-ct-num',
    nombre: quien(it),
    etiqueta,
    unidad: it.unidad,
    lee: () => it.valor,
    pon(v) {
      it.valor = v;
    },
    topes: () => [it.min, it.max],
    paso: () => it.paso,
    hazSitio: (v) => hazSitio(it, v),
  });
  const pon = (): void => campo.muestra();
  const boton = (verbo: string, signo: 1 | -1): HTMLElement =>
    el(
      'button',
      {
        type: 'button',
        class: 'torv-btn torv-ct-paso',
        title: `${verbo} ${limpia(it.paso)}`,
        'aria-label': `${verbo} «${quien(it)}» ${limpia(it.paso)}`,
        onclick() {
          it.valor = acota(redondea(it.valor + signo * it.paso), it.min, it.max);
          campo.muestra(true);
          ctx.confirmar(etiqueta);
        },
      },
      icono(signo < 0 ? 'fa-solid fa-minus' : 'fa-solid fa-plus'),
    );
  fila.append(rotulo(it, campo.el), boton('Bajar', -1), campo.el, boton('Subir', 1));
  if (it.unidad) fila.append(ctx.uniBtn(it, i));
  pon();
  return pon;
};

export const casilla: PintorMando = (ctx, it, i, fila) => {
  const caja = el('input', {
    type: 'checkbox',
    class: 'torv-ct-chk',
    id: `torv-ct-${ctx.idRegion}-${i}`,
    'aria-label': etiquetaDe(it) || quien(it),
    onchange() {
      it.valor = caja.checked;
      ctx.confirmar(`Cambiar «${quien(it)}»`);
    },
  });
  const pon = (): void => {
    caja.checked = it.valor === true;
  };
  fila.append(caja, rotulo(it, caja));
  pon();
  return pon;
};

export const interruptor: PintorMando = (ctx, it, _i, fila) => {
  const boton = el('button', {
    type: 'button',
    class: 'torv-ct-sw',
    role: 'switch',
    'aria-label': etiquetaDe(it) || quien(it),
    onclick() {
      it.valor = !it.valor;
      pon();
      ctx.confirmar(`Cambiar «${quien(it)}»`);
    },
  });
  boton.append(el('span', { class: 'torv-ct-swk' }));
  const pon = (): void => {
    boton.classList.toggle('is-on', it.valor === true);
    boton.setAttribute('aria-checked', String(it.valor === true));
  };
  fila.append(rotulo(it), boton);
  pon();
  return pon;
};

export const texto: PintorMando = (ctx, it, _i, fila) => {
  const campo = aislaTeclas(
    el('input', {
      type: 'text',
      class: 'torv-ct-txt',
      maxlength: TOPE_TEXTO,
      spellcheck: 'true',
      autocomplete: 'off',
      'aria-label': etiquetaDe(it) || quien(it),
      placeholder: 'escribe aquí',
      onkeydown: (ev) => ev.key === 'Enter' && !ev.isComposing && campo.blur(),
    }),
  );
  const toma = (): void => {
    it.valor = limpiaTexto(campo.value);
  };
  campo.addEventListener('input', () => {
    toma();
    ctx.vivo();
  });
  campo.addEventListener('change', () => {
    toma();
    ctx.confirmar(`Escribir en «${quien(it)}»`);
  });
  const pon = (): void => {
    if (document.activeElement !== campo) campo.value = String(it.valor ?? '');
  };
  fila.append(rotulo(it, campo), campo);
  pon();
  return pon;
};

export const boton: PintorMando = (ctx, it, _i, fila) => {
  const reproduce = it.accion === 'reproducir';
  const dibujo = icono('fa-solid fa-play');
  fila.append(
    el(
      'button',
      { type: 'button', class: 'torv-btn torv-ct-boton', onclick: () => ctx.ejecuta(it) },
      reproduce && dibujo,
      it.etiqueta || 'Acción',
    ),
  );
  const pon = (): void => {
    const destino = reproduce && buscaDestino(ctx.items(), it.destino ?? '');
    dibujo.className = `fa-solid ${destino && ctx.reproduciendo(destino) ? 'fa-pause' : 'fa-play'}`;
  };
  pon();
  return pon;
};
