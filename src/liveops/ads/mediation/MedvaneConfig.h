// The "MedvaneConfig" section of the configuration: the settings for the outside service.
#pragma once
#include "MedvaneData.h"

#include <vector>

struct MedvaneContextSettings {
    std::string adGroupContext;
    bool useDefaultAdUnitID = true;
    std::string androidAdUnitID, iosAdUnitID, kindleAdUnitID;  // only the first one is used

    void Members(MemberList& m) {
        m("adGroupContext", adGroupContext);
        m("useDefaultAdUnitID", useDefaultAdUnitID);
        m("androidAdUnitID", androidAdUnitID);
        m("iosAdUnitID", iosAdUnitID);
        m("kindleAdUnitID", kindleAdUnitID);
    }
};

struct MedvaneConfig {
    std::vector<MedvaneContextSettings> contextSettings;
    RewardedVideoLoadMode loadMode = RewardedVideoLoadMode::Manual;

    void Members(MemberList& m) {
        m("adContextSettings", contextSettings);
        m("loadMode", loadMode);
    }
    // The service's names for the game's places. If a place has several entries, the last one wins.
    std::map<std::string, std::string> PlacementNames() const {
        std::map<std::string, std::string> names;
        for (const MedvaneContextSettings& place : contextSettings)
            names[place.adGroupContext] =
                place.useDefaultAdUnitID ? "DefaultRewardedVideo" : place.androidAdUnitID;
        return names;
    }
};
