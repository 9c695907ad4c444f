#include "unknown_kinds.h"

#include <map>
#include <typeindex>

static std::map<std::type_index, GetOriginalJson>& KeepingKinds() {
    static std::map<std::type_index, GetOriginalJson> all;
    return all;
}

void KeepUnknownKinds(const std::type_info& base, GetOriginalJson originalJson) {
    KeepingKinds()[base] = originalJson;
}

Json* FindOriginalJson(const std::type_info& base, void* object) {
    const auto found = KeepingKinds().find(base);
    return found == KeepingKinds().end() ? nullptr : found->second(object);
}
