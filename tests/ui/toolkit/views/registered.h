/*
 * Registers the element, input and view classes once per program, however many test suites ask for
 * it.
 */
#pragma once
#include <utility>

void RegisterToolkitElementClasses();
void RegisterToolkitInputClasses();
void RegisterToolkitViewClasses();

inline void RegisterToolkitOnce() {
    static bool registered = false;
    if (std::exchange(registered, true)) return;
    RegisterToolkitElementClasses();
    RegisterToolkitInputClasses();
    RegisterToolkitViewClasses();
}
