import { ponEstilo } from '../../kits/dom';
import { registra } from '../../torv';
import { busca } from './busca';
import { catalogo, familiaDeSym, nombreDe } from './catalogo';
import estilo from './estilo.css?inline';
import { valida } from './valida';
import { abre, cierra } from './ventana';

ponEstilo(estilo, 'pantallas');

export const SelectorUnidades = { abre, cierra, valida, busca, catalogo, familiaDeSym, nombreDe };

registra('SelectorUnidades', SelectorUnidades);
