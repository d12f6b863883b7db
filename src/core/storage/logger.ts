type ScopeConsole = Console;

interface LoggerScope {
  active: boolean;
  console: ScopeConsole;
}

const scopes = new Map<string, LoggerScope>();

/** Consoles by scope. A scope prints nothing until `toggleLogging` switches it on in the browser's console. */
export const Logger = {
  create(name: string): ScopeConsole {
    const known = scopes.get(name);
    if (known) return known.console;
    const scope: LoggerScope = { active: false, console: Object.create(console) as ScopeConsole };
    for (const method of ['log', 'warn', 'error'] as const) {
      scope.console[method] = (...values: unknown[]) => {
        if (scope.active) console[method](...values);
      };
    }
    scopes.set(name, scope);
    return scope.console;
  },

  /** Without a state, flips the scope. Unknown scopes are left alone. */
  toggleScope(name: string, active?: boolean): void {
    const scope = scopes.get(name);
    if (scope) scope.active = active ?? !scope.active;
  },
};
