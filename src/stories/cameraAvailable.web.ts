/** Whether this browser gives pages a camera. Whether the device has one shows when it is asked for. */
export const cameraAvailable = typeof navigator !== 'undefined' && navigator.mediaDevices?.getUserMedia !== undefined;
