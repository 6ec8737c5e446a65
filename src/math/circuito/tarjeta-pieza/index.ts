import { registra } from '../../../torv';
import { rangoDeslizador as rango } from '../../vectores/tarjeta/numeros';
import { PREFIJOS, type Prefijo } from '../comun/si';
import { bandasDe, colorDe, coloresPara, papelesBandas, valorDeBandas } from './colores';
import { DEPENDIENTE, dependiente, unidadDe } from './dependiente';
import { comoComplejo, descompone, forma, mismoValor, recompone } from './forma';
import { impedancia } from './impedancia';
import { coma, comaTex, conPrefijo, dosFormas, escalaDe, leeNumero, legibleSI, polar, rect, siTex } from './numeros';
import { avisosRotulo, rotuloDeLibro, rotuloHtml, trozosRotulo } from './rotulo';
import { pasoSerie } from './series';
import { cambiaTipo, tiposHermanos } from './tipo';

const prefijosPara = (unidad: string): readonly Prefijo[] => (unidad ? PREFIJOS : []);

/** Around a part's value; one that is positive does not go down to 0, where the part would be a wire or an opening. */
function rangoDeslizador(x: number): ReturnType<typeof rango> {
  const r = rango(x, x > 0);
  return x > 0 ? { ...r, min: r.step } : r;
}

/** What the card of a circuit's part knows, without a screen. */
export const TarjetaPieza = {
  coma,
  comaTex,
  leeNumero,
  conPrefijo,
  escalaDe,
  siTex,
  legibleSI,
  rect,
  polar,
  dosFormas,
  forma,
  recompone,
  descompone,
  comoComplejo,
  mismoValor,
  pasoSerie,
  bandasDe,
  valorDeBandas,
  papelesBandas,
  coloresPara,
  colorDe,
  impedancia,
  avisosRotulo,
  rotuloDeLibro,
  rotuloHtml,
  trozosRotulo,
  cambiaTipo,
  tiposHermanos,
  dependiente,
  DEPENDIENTE,
  unidadDe,
  prefijosPara,
  rangoDeslizador,
};

declare module '../../../torv' {
  interface Modulos {
    TarjetaPieza: typeof TarjetaPieza;
  }
}
registra('TarjetaPieza', TarjetaPieza);
