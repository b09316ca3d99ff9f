import { addIcons } from 'ionicons';
import { chevronDownOutline, ellipsisHorizontal, eye, eyeOff, peopleOutline } from 'ionicons/icons';

// They stand in a field from its first picture on and must not come later.
addIcons({ chevronDownOutline, ellipsisHorizontal, eye, eyeOff, peopleOutline });
