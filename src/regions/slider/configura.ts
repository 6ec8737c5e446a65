import { acota } from '../../kits/comun';
import { el } from '../../kits/dom';
import { limpia } from '../../math/controles/numeros';
import { numeroTecleado } from '../../math/controles/tecleado';
import { avisoDeMiles } from '../../math/formulas/lectura-llana';
import { TORV } from '../../torv';
import type { RegionDe } from '../base';
import type { DatosDeslizador } from './datos';

const ROTULOS = ['Mínimo', 'Máximo', 'Paso'] as const;
type Campos = Record<(typeof ROTULOS)[number], HTMLInputElement>;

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

/** Asks for the ends and the step of the track; those that cannot be taken are asked for again, as they were typed. */
export async function configura(r: RegionDe<DatosDeslizador>): Promise<void> {
  const { name, min, max, step, value, unit } = r.ahora;
  const campo = (valor: number, inputmode?: string): HTMLInputElement =>
    el('input', { type: 'text', inputmode, class: 'torv-campo', value: limpia(valor) });
  const campos: Campos = { Mínimo: campo(min), Máximo: campo(max), Paso: campo(step, 'decimal') };
  /** What a field says, in the unit of the slider; an empty one leaves the number as it was. */
  const lee = (cual: keyof Campos, antes: number): number => {
    const texto = campos[cual].value.trim();
    return texto ? numeroTecleado(texto, unit, r.doc.graph.scopeFor(r.id)) : antes;
  };
  const leidos = (): Record<keyof Campos, number> => {
    const paso = Math.abs(lee('Paso', step));
    return { Mínimo: lee('Mínimo', min), Máximo: lee('Máximo', max), Paso: paso === 0 ? step : paso };
  };
  const falta = (): [keyof Campos, string] | null => {
    const n = leidos();
    const malo = ROTULOS.find((k) => Number.isNaN(n[k]));
    if (malo) return [malo, `«${campos[malo].value.trim()}» no es un número para «${malo}».`];
    return n.Máximo > n.Mínimo ? null : ['Máximo', 'El máximo debe ser mayor que el mínimo.'];
  };
  let respuesta = await pregunta(name, campos, campos.Mínimo);
  for (let mal = falta(); respuesta === true && mal; mal = falta()) {
    respuesta = await pregunta(name, campos, campos[mal[0]], mal[1]);
  }
  if (respuesta !== true) return;
  const { Mínimo: desde, Máximo: hasta, Paso } = leidos();
  r.commit(
    { min: desde, max: hasta, step: Paso, value: acota(value, desde, hasta), aMano: true },
    'Configurar deslizador',
  );
  const miles = ROTULOS.map((k) => avisoDeMiles(campos[k].value)).find(Boolean);
  if (miles) TORV.App?.toast(miles, { tipo: 'warn' });
}
