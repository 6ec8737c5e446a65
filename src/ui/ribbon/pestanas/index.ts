/** The ribbon's own groups. Each file registers those of its tab. */
import './inicio';
import './texto';
import './diseno';
import './mates';
import './labs';
import './unidades';
import './constantes';
import './ver';
import './ayuda';
