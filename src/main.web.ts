// While developing, the router's own entry takes every change in at once.
if (__DEV__) require('expo-router/entry');
else require('./openInBrowser');
