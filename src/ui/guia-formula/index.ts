import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import { colocaGuia } from './coloca';
import { contexto } from './contexto';
import estilo from './estilo.css?inline';
import { nombraTramo } from './nombres';
import { apaga, estaApagada, sigue, sueltaPosicion } from './sigue';

ponEstilo(estilo, 'pantallas');

export const GuiaFormula = {
  sigue,
  sueltaPosicion,
  contexto,
  nombraTramo,
  colocaGuia,
  /** Clearing it brings the guide back. */
  get apagada(): boolean {
    return estaApagada();
  },
  set apagada(si: boolean) {
    apaga(si);
  },
};

registra('GuiaFormula', GuiaFormula);
