// For components that need another one on the same node. Return MissingComponentError from
// FindError, so that the content check reports a missing component. At run time, FindOrAddComponent
// logs the same error and adds the component: the screen then looks wrong, but still works.
#pragma once
#include "engine/node/checking_content.h"
#include "engine/node/node.h"
#include "foundation/log/log.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"

template <class T> std::string MissingComponentError(const Component& part) {
    return part.Owner().Find<T>()
               ? ""
               : Format("there must be a {0} on the same node", NameOf(typeid(T)));
}

template <class T> T& FindOrAddComponent(const Component& part) {
    if (T* const found = part.Owner().Find<T>()) return *found;
    Log::Error(LogCategory{"Toolkit"}, "{0}, {1}: {2}", part.Owner().Path(),
               NameOf(part.Class().type), MissingComponentError<T>(part));
    return part.Owner().Add<T>();
}
