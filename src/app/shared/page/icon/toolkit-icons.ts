import { setAssetPath as setCoreAssetPath } from '@ionic/core/components';
import { addIcons } from 'ionicons';
import { setAssetPath } from 'ionicons/components';
import {
  addCircle,
  alertCircle,
  checkmark,
  checkmarkCircle,
  chevronBack,
  chevronDown,
  chevronForward,
  chevronUp,
  close,
  closeCircle,
  help,
  helpCircle,
  informationCircle,
  informationCircleOutline,
  warning,
} from 'ionicons/icons';

// What nearly every page shows comes with the app; any other icon is fetched when it is first shown.
setAssetPath(document.baseURI);
// The toolkit's own components bring an icon element of their own, and the first one defined serves all.
setCoreAssetPath(document.baseURI);
addIcons({
  addCircle,
  alertCircle,
  checkmark,
  checkmarkCircle,
  chevronBack,
  chevronDown,
  chevronForward,
  chevronUp,
  close,
  closeCircle,
  help,
  helpCircle,
  informationCircle,
  informationCircleOutline,
  warning,
});
