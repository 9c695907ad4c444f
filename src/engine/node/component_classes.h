// The component classes that templates know by name.
#pragma once
#include "component.h"
#include "foundation/records/kinds.h"

// For the modules' Register...() functions: RegisterComponent<Countdown>("Countdown"). Once for
// each name.
void AddComponentClass(const ComponentClass& kind);
const ComponentClass* FindComponentClass(std::string_view name);

template <class T> void RegisterComponent(const char* name) {
    ClassOf<T>().name = name;
    Kinds<Component>::Add<T>(name);  // lists of all types show it
    AddComponentClass(ClassOf<T>());
}
