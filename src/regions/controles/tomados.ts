import { lista } from '../../core/comun/texto';
import { el } from '../../kits/dom';
import { nombresDe } from '../../math/controles/registro';
import { rangoDeslizador } from '../../math/vectores/tarjeta/numeros';
import { type ValorDeArriba, valorDeArriba } from '../base/arriba';
import type { ItemVivo } from './mandos';
import type { ControlesRegion } from './region';

/** What a control takes from above; `otro` while the control is worth something else. */
interface Tomado {
  name: string;
  it: ItemVivo;
  antes: ValorDeArriba;
  otro: string;
}

const tomados = (r: ControlesRegion): Tomado[] =>
  r.items.flatMap((it) =>
    nombresDe(it).flatMap((name) => {
      const antes = valorDeArriba(r, name);
      if (!antes) return [];
      const igual = it.name === name && it.valor === antes.value && (it.unidad ?? '') === antes.unit;
      return [{ name, it, antes, otro: igual ? '' : antes.texto }];
    }),
  );

/** Only these take any number: others choose, switch, or turn round. */
const tomaNumero = ({ clase }: ItemVivo): boolean => clase === 'deslizador' || clase === 'numero';

/** The value that the name had above, with room to move it. */
function toma(r: ControlesRegion, { it, antes: { value, unit } }: Tomado): void {
  const cabe = value >= it.min! && value <= it.max! && Math.abs(value) >= it.paso!;
  const { min, max, step: paso } = rangoDeslizador(value, value >= 0);
  Object.assign(it, { valor: value, inicial: value, unidad: unit }, !cabe && { min, max, paso });
  r.pinta();
  r.confirmar('Poner el valor de antes');
  if (r.editando) r.pintaEditor();
  // the button that was pressed is gone
  r.el?.focus({ preventScroll: true });
}

/** A name that had a value above is worth what the panel says from here on: nobody finds that out by a wrong answer. */
export function pintaTomados(r: ControlesRegion, aviso: HTMLElement): void {
  const todos = tomados(r);
  const dichos = todos.map(({ name, otro }) => `«${name}» vale lo que diga el panel${otro && `, y no ${otro}`}`);
  const dice = dichos.length > 0 ? `Desde aquí, ${lista(dichos)}.` : '';
  if (aviso.firstChild?.textContent === dice) return;
  aviso.hidden = !dice;
  const ofrecidos = todos.filter(({ it, otro }) => otro && tomaNumero(it));
  aviso.replaceChildren(
    dice,
    ...ofrecidos.map((t) =>
      el(
        'button',
        { type: 'button', class: 'torv-btn is-sm', onclick: () => toma(r, t) },
        `Poner ${t.name} = ${t.otro}`,
      ),
    ),
  );
}
