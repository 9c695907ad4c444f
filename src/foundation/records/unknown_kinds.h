// For documents that a later version of the program may have written: an object with an unknown id
// is read as its kind's base class, which keeps the JSON and writes it back unchanged.
#pragma once
#include "json.h"

#include <typeinfo>

using GetOriginalJson = Json* (*)(void* object);
void KeepUnknownKinds(const std::type_info& base, GetOriginalJson getOriginalJson);
// Null if this kind doesn't keep unknown objects.
Json* FindOriginalJson(const std::type_info& base, void* object);

// Call this once, before the first document is read. Base needs a member "Json originalJson".
template <class Base> void KeepUnknownKindsOf() {
    KeepUnknownKinds(typeid(Base),
                     [](void* object) { return &static_cast<Base*>(object)->originalJson; });
}
