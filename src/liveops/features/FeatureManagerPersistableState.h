// What the player's document holds of all live features.
#pragma once
#include "FeatureTypeData.h"

#include <map>

using FeatureTypeDatas = std::map<std::string, FeatureTypeData, std::less<>>;  // by type

// Brings the types of two devices together. Only the handlers know how, and they come with the
// feature manager. "last" is what both have known, if they have met before.
struct IFeatureTypesMerger {
    virtual ~IFeatureTypesMerger() = default;
    virtual void MergeTypes(FeatureTypeDatas& current, const FeatureTypeDatas& cloud,
                            const FeatureTypeDatas* last) = 0;
};

struct FeatureManagerPersistableState {
    static constexpr std::size_t MAX_DEACTIVATED_FEATURES = 50;

    int SerializedVersion = 1;
    ::FeatureTypeDatas FeatureTypeDatas;
    // Ids of runs that are over for this player, the oldest first. Those without an end could come
    // back at any time, so they stay for good.
    std::vector<std::string> DeactivatedFeatures, DeactivatedFeaturesPermanent;
    // Those that a device has ended without the player having joined them there, or without their
    // metadata: it couldn't pay them.
    std::vector<std::string> DeactivatedFeaturesNotJoined;
    std::int64_t ServerTimestamp = 0;  // the last one that came

    IFeatureTypesMerger* merger = nullptr;  // the manager whose document this is puts it in

    void Members(MemberList& m);
    void BeforeMembersWritten();
    void MergeFromOther(const FeatureManagerPersistableState& newest,
                        const FeatureManagerPersistableState* last);
};
