/*
 * Gathers the functions of unit completion into one object and registers that same object under
 * the name `AutoUnidades`.
 */
import { registra } from '../../torv';
import { candidatos, empiezaUnidad, vistaPrevia } from './candidatos';
import { latexDe } from './escribe';
import { loQueEscribe } from './escrito';
import { abierta, acepta, cierra, sigue } from './sigue';

export const AutoUnidades = {
  sigue,
  abierta,
  cierra,
  acepta,
  loQueEscribe,
  candidatos,
  vistaPrevia,
  latexDe,
  empiezaUnidad,
};

registra('AutoUnidades', AutoUnidades);
