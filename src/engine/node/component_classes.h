// The component classes that templates know by name.
#pragma once
#include "component.h"
#include "foundation/records/kinds.h"
#include "foundation/records/members.h"

// For the modules' Register...() functions: RegisterComponent<Countdown>("Countdown"). Once for
// each name.
void AddComponentClass(const ComponentClass& kind);
const ComponentClass* FindComponentClass(std::string_view name);

template <class T> void RegisterComponent(const char* name) {
    ClassOf<T>().name = name;
    Kinds<Component>::Add<T>(name);  // lists of all types show it
    AddComponentClass(ClassOf<T>());
}

// What templates set and copies take over, the same for all classes. OnMembersRead isn't part of
// it: whoever reads or copies a whole tree calls it when all members are there.
extern const MemberType componentMembers;
