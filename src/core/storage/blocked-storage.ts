/** Lasts until the page is left. */
function createStorage(): Pick<Storage, 'clear' | 'getItem' | 'removeItem' | 'setItem'> {
  const texts = new Map<string, string>();
  return {
    clear: () => texts.clear(),
    getItem: (key) => texts.get(key) ?? null,
    removeItem: (key) => void texts.delete(key),
    setItem: (key, text) => void texts.set(key, text),
  };
}

// In a browser that blocks all site data even a look at the storage throws, and without one the app never starts.
for (const name of ['localStorage', 'sessionStorage'] as const) {
  try {
    void window[name];
  } catch {
    Object.defineProperty(window, name, { value: createStorage() });
  }
}
