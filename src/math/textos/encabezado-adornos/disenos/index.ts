// The order is that of the gallery.
import './lineas';
import './bandas';
import './cintas';
import './geometricos';
import './ciencia';
import './escuela';
import './elegantes';
import './modernos';
import './naturaleza';
import './festivos';
