#include "FeatureManagerPersistableState.h"

#include "foundation/collections/contains.h"
#include "foundation/records/json_serializer.h"

// Takes ids from both lists in turn, so that the oldest ones of both devices are dropped first.
static std::vector<std::string> MergeIds(const std::vector<std::string>& current,
                                         const std::vector<std::string>& cloud) {
    std::vector<std::string> merged;
    for (std::size_t i = 0; i < std::max(current.size(), cloud.size()); ++i)
        for (const auto* const ids : {&current, &cloud})
            if (i < ids->size() && !Contains(merged, (*ids)[i])) merged.push_back((*ids)[i]);
    return merged;
}

void FeatureManagerPersistableState::Members(MemberList& m) {
    m("sv", SerializedVersion);
    m("fid", FeatureTypeDatas);
    m("df", DeactivatedFeatures);
    m("dfp", DeactivatedFeaturesPermanent);
    m("dfn", DeactivatedFeaturesNotJoined);
    m("st", ServerTimestamp, AtLeast(0));
}

void FeatureManagerPersistableState::BeforeMembersWritten() {
    for (auto* const ids : {&DeactivatedFeatures, &DeactivatedFeaturesNotJoined})
        if (ids->size() > MAX_DEACTIVATED_FEATURES)
            ids->erase(ids->begin(), ids->end() - MAX_DEACTIVATED_FEATURES);
}

// Merges the lists of ended runs first, because MergeTypes asks the feature manager which runs are
// over, and the manager reads these lists.
void FeatureManagerPersistableState::MergeFromOther(const FeatureManagerPersistableState& newest,
                                                    const FeatureManagerPersistableState* last) {
    DeactivatedFeatures = MergeIds(DeactivatedFeatures, newest.DeactivatedFeatures);
    DeactivatedFeaturesPermanent =
        MergeIds(DeactivatedFeaturesPermanent, newest.DeactivatedFeaturesPermanent);
    DeactivatedFeaturesNotJoined =
        MergeIds(DeactivatedFeaturesNotJoined, newest.DeactivatedFeaturesNotJoined);
    ServerTimestamp = std::max(ServerTimestamp, newest.ServerTimestamp);
    if (merger)
        merger->MergeTypes(FeatureTypeDatas, newest.FeatureTypeDatas,
                           last ? &last->FeatureTypeDatas : nullptr);
}
