// What a component can't do without, on its own node. The content check asks FaultWithout in its
// FindFault. Where nobody has checked, Needed tells the same and adds it: such a screen looks
// wrong, but it lives.
#pragma once
#include "engine/node/checking_content.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

template <class T> std::string FaultWithout(const Component& part) {
    return part.Owner().Find<T>() ? "" : Format("a {0} beside it expected", NameOf(typeid(T)));
}

template <class T> T& Needed(const Component& part) {
    if (T* const found = part.Owner().Find<T>()) return *found;
    Log::Error(LogCategory{"Toolkit"}, "{0}, {1}: {2}", part.Owner().Path(),
               NameOf(part.Class().type), FaultWithout<T>(part));
    return part.Owner().Add<T>();
}
