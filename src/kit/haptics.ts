import {ImpactFeedbackStyle, impactAsync, NotificationFeedbackType, notificationAsync} from 'expo-haptics';

// These play whatever the member chose for presses. A phone without a motor and a browser stay still.

/** Something lands. */
export function thud(strength: 'Light' | 'Medium' | 'Heavy'): void {
  impactAsync(ImpactFeedbackStyle[strength]).catch(() => {});
}

/** How something ended. */
export function buzz(outcome: 'Success' | 'Warning'): void {
  notificationAsync(NotificationFeedbackType[outcome]).catch(() => {});
}
