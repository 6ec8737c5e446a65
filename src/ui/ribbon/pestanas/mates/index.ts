import './bloques';
import './familias';
import './simbolos';
