#include "BoostersMetaData.h"

#include "engine/node/templates.h"

#include <algorithm>

const BoostersMetaData& BoostersMetaData::Load() {
    return Templates::Current().GetData<BoostersMetaData>(path);
}

const BoosterMetaData* BoostersMetaData::Get(std::string_view id) const {
    const auto found = std::ranges::find(metaData, id, &BoosterMetaData::id);
    return found == metaData.end() ? nullptr : &*found;
}
