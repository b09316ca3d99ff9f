export { GetDataCenterFromUrl } from './data-center-of-address';
export {
  GetEnvironmentFromUrl,
  IsGeoSpecificUrl,
  TalvorPlusDataCenter,
  TalvorPlusEnvironment,
} from './environment-of-address';
export { GetExternalMessageRenderPage, GetMessages, MessageAtLoginSeverity } from './login-messages-file';
