import { acota } from '../../kits/comun';
import { el } from '../../kits/dom';
import { limpia, num } from '../../math/controles/numeros';
import { TORV } from '../../torv';
import type { RegionDe } from '../base';
import type { DatosDeslizador } from './datos';

type Campos = Record<'Mínimo' | 'Máximo' | 'Paso', HTMLInputElement>;

const pregunta = (name: string, campos: Campos, focus: HTMLInputElement, mal = ''): Promise<unknown> | undefined =>
  TORV.App?.modal({
    title: `Deslizador «${name}»`,
    body: el(
      'div',
      { class: 'torv-desl-ajustes' },
      Object.entries(campos).map(([rotulo, c]) =>
        el('label', { class: 'torv-campo-rotulo' }, el('span', null, rotulo), c),
      ),
      mal && el('p', { class: 'torv-desl-mal', role: 'alert' }, mal),
    ),
    buttons: [
      { label: 'Cancelar', value: false },
      { label: 'Aplicar', value: true, primary: true },
    ],
    focus,
  });

/** Asks for the ends and the step of the track; ends in the wrong order are asked for again, as they were typed. */
export async function configura(r: RegionDe<DatosDeslizador>): Promise<void> {
  const { name, min, max, step, value } = r.ahora;
  const campo = (valor: number, inputmode?: string): HTMLInputElement =>
    el('input', { type: 'text', inputmode, class: 'torv-campo', value: limpia(valor) });
  const campos: Campos = { Mínimo: campo(min), Máximo: campo(max), Paso: campo(step, 'decimal') };
  const topes = (): [number, number] => [num(campos.Mínimo.value, min), num(campos.Máximo.value, max)];
  let respuesta = await pregunta(name, campos, campos.Mínimo);
  while (respuesta === true && topes()[1] <= topes()[0]) {
    respuesta = await pregunta(name, campos, campos.Máximo, 'El máximo debe ser mayor que el mínimo.');
  }
  if (respuesta !== true) return;
  const [desde, hasta] = topes();
  r.commit(
    {
      min: desde,
      max: hasta,
      step: Math.abs(num(campos.Paso.value, step)) || step,
      value: acota(value, desde, hasta),
      aMano: true,
    },
    'Configurar deslizador',
  );
}
