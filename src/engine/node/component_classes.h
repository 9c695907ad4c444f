// The component classes that templates can use by name.
#pragma once
#include "component.h"
#include "foundation/records/kinds.h"
#include "foundation/records/members.h"

void AddComponentClass(const ComponentClass& kind);
const ComponentClass* FindComponentClass(std::string_view name);

// For the modules' Register...() functions, once for each name:
// RegisterComponent<Countdown>("Countdown").
template <class T> void RegisterComponent(const char* name) {
    ClassOf<T>().name = name;
    Kinds<Component>::Add<T>(name);  // so that lists of all types include it
    AddComponentClass(ClassOf<T>());
}

// The members of any component, as templates set them and copies take them over. OnMembersRead
// isn't part of this: the caller must call it once the whole tree has its members.
extern const MemberType componentMembers;
