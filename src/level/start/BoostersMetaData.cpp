#include "BoostersMetaData.h"

#include "engine/node/templates.h"

#include <algorithm>

const BoostersMetaData& BoostersMetaData::Load() {
    if (const auto* const shipped = Templates::Current().FindData<BoostersMetaData>(path))
        return *shipped;
    throw std::runtime_error("There is no \"" + std::string(path) + "\"");
}

const BoosterMetaData* BoostersMetaData::Get(std::string_view id) const {
    const auto found = std::ranges::find(metaData, id, &BoosterMetaData::id);
    return found == metaData.end() ? nullptr : &*found;
}
