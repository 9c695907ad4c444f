// Documents that later programs may write: what has an id that nobody knows is read as its kind's
// base, which keeps it as it was written, and is written so again.
#pragma once
#include "json.h"

#include <typeinfo>

using AsWritten = Json* (*)(void* object);
void KeepUnknownKinds(const std::type_info& base, AsWritten asWritten);
// None when this kind keeps nothing.
Json* FindAsWritten(const std::type_info& base, void* object);

// Once, before the first document is read. The base has a member "Json asWritten".
template <class Base> void KeepUnknownKindsOf() {
    KeepUnknownKinds(typeid(Base),
                     [](void* object) { return &static_cast<Base*>(object)->asWritten; });
}
