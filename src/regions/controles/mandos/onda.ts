import { diceTexto, el } from '../../../kits/dom';
import { limpia, num } from '../../../math/controles/numeros';
import type { ConNumero } from '../../../math/controles/tipos';
import { ColorOnda } from '../../../math/fisica/color-onda';
import { cifra } from './cifra';
import { flex, linea, quien, rotulo } from './piezas';
import { pistaDe } from './simples';
import type { PintorMando } from './tipos';

export const onda: PintorMando<ConNumero> = (ctx, it, _i, fila) => {
  const pista = pistaDe(it, 'torv-ct-onda-rng');
  pista.style.setProperty('--espectro', ColorOnda.degradado(it.min, it.max));
  const muestra = el('span', { class: 'torv-ct-onda-color', 'aria-hidden': 'true' });
  const nombre = el('span', { class: 'torv-ct-onda-nombre' });
  const dibuja = (): void => {
    pista.value = String(it.valor);
    const color = ColorOnda.nombre(it.valor);
    muestra.style.background = ColorOnda.css(it.valor);
    muestra.classList.toggle('is-invisible', !ColorOnda.esVisible(it.valor));
    nombre.textContent = color;
    diceTexto(pista, `${limpia(it.valor)} nanómetros, ${color}`);
  };
  const eco = cifra(ctx, {
    aria: `Longitud de onda «${quien(it)}» en nm (se puede escribir)`,
    nombre: quien(it),
    etiqueta: `Cambiar «${quien(it)}»`,
    lee: () => it.valor,
    pon(v) {
      it.valor = v;
      dibuja();
    },
    topes: () => [it.min, it.max],
    paso: () => it.paso,
  });
  const pon = (): void => {
    dibuja();
    eco.muestra();
  };
  pista.addEventListener('input', () => {
    it.valor = num(pista.value, it.valor);
    pon();
    ctx.vivo();
  });
  pista.addEventListener('change', () => ctx.confirmar(`Mover «${quien(it)}»`));
  fila.classList.add('is-2f');
  fila.append(
    linea('torv-ct-f1', rotulo(it, pista), muestra, nombre, flex()),
    linea('torv-ct-f2', pista, eco.el, el('span', { class: 'torv-ct-uni', title: 'nanómetros' }, 'nm')),
  );
  pon();
  return pon;
};
