import {requireOptionalNativeModule} from 'expo';

/** Whether this build has the camera's preview. */
export const cameraAvailable = requireOptionalNativeModule('ExpoCamera') !== null;
