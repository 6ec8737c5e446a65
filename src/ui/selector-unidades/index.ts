import { registra } from '../../torv';
import { busca } from './busca';
import { catalogo, familiaDeSym, nombreDe } from './catalogo';
import { valida } from './valida';
import { abre, cierra } from './ventana';

export const SelectorUnidades = { abre, cierra, valida, busca, catalogo, familiaDeSym, nombreDe };

registra('SelectorUnidades', SelectorUnidades);
