/** The ribbon's own groups. Each file registers those of its tab; `texto` comes with the first text region. */
import './inicio';
import './diseno';
import './mates';
import './labs';
import './unidades';
import './constantes';
import './ver';
import './ayuda';
