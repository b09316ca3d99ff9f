import { chevronDownOutline, ellipsisHorizontal, eye, eyeOff, peopleOutline } from 'ionicons/icons';
import { bundleIcons } from '@app/shared/page/icon/icon-pictures';

// They stand in a field from its first picture on and must not come later.
bundleIcons({ chevronDownOutline, ellipsisHorizontal, eye, eyeOff, peopleOutline });
