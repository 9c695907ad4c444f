// Local runs are begun by the game itself. They aren't in the service's calendar.
#pragma once
#include "foundation/records/json.h"

namespace LocalFeature {
inline constexpr std::string_view idPrefix = "local-";

inline bool IsLocalFeature(std::string_view featureInstanceId) {
    return featureInstanceId.starts_with(idPrefix);
}
inline std::shared_ptr<const Json> MetaDataOf(Json metaData = Json::Table({})) {
    metaData.Set("isLocal", true);
    return std::make_shared<const Json>(std::move(metaData));
}
}  // namespace LocalFeature
