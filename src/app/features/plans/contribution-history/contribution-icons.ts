/*
 * Registers three icon pictures by name as a side effect of being imported.
 */
import { checkmarkCircle, timeOutline, warning } from 'ionicons/icons';
import { bundleIcons } from '@app/shared/page/icon/icon-pictures';

bundleIcons({
  'smart-list-clock': timeOutline,
  'feedback-success': checkmarkCircle,
  'feedback-warning': warning,
});
