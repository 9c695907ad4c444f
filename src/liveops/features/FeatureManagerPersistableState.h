// The records of all live features in the player's document.
#pragma once
#include "FeatureTypeData.h"

#include <map>

using FeatureTypeDatas = std::map<std::string, FeatureTypeData, std::less<>>;  // by type

// Merges the records of two devices. This needs the handlers, which only the feature manager has.
// last is what both had after their previous synchronisation, or null.
struct IFeatureTypesMerger {
    virtual ~IFeatureTypesMerger() = default;
    virtual void MergeTypes(FeatureTypeDatas& current, const FeatureTypeDatas& cloud,
                            const FeatureTypeDatas* last) = 0;
};

struct FeatureManagerPersistableState {
    // Runs stay in the calendar for up to four weeks (content/Service/Calendar). If more runs than
    // this end in that time, the first of them can begin again.
    static constexpr std::size_t MAX_DEACTIVATED_FEATURES = 50;

    int SerializedVersion = 1;
    ::FeatureTypeDatas FeatureTypeDatas;
    // Ids of runs that are over for this player, the oldest first. Runs that have a duration but no
    // end date could come back at any time, so their ids are kept for good.
    std::vector<std::string> DeactivatedFeatures, DeactivatedFeaturesPermanent;
    // Runs that a device has ended without being able to pay them, because the player hadn't joined
    // them there, or their metadata was missing.
    std::vector<std::string> DeactivatedFeaturesNotJoined;
    std::int64_t ServerTimestamp = 0;  // the service's time, as last received

    IFeatureTypesMerger* merger = nullptr;  // set by the feature manager

    void Members(MemberList& m);
    void BeforeMembersWritten();
    void MergeFromOther(const FeatureManagerPersistableState& newest,
                        const FeatureManagerPersistableState* last);
};
