// On phones the fonts are part of the app itself: app.json lists them.
export {};
