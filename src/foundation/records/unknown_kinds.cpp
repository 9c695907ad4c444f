#include "unknown_kinds.h"

#include <map>
#include <typeindex>

static std::map<std::type_index, AsWritten>& KeepingKinds() {
    static std::map<std::type_index, AsWritten> all;
    return all;
}

void KeepUnknownKinds(const std::type_info& base, AsWritten asWritten) {
    KeepingKinds()[base] = asWritten;
}

Json* FindAsWritten(const std::type_info& base, void* object) {
    const auto found = KeepingKinds().find(base);
    return found == KeepingKinds().end() ? nullptr : found->second(object);
}
