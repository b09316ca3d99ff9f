import { addIcons } from 'ionicons';
import { checkmarkCircle, timeOutline, warning } from 'ionicons/icons';

addIcons({
  'smart-list-clock': timeOutline,
  'feedback-success': checkmarkCircle,
  'feedback-warning': warning,
});
