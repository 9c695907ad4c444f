// Presents that the player gets once, for choosing something.
#pragma once
#include "economy/grants/GameItemId.h"

#include <map>
#include <optional>

struct IUserSettings;
template <class T> struct IConfigGetter;

struct CustomizationReward {
    std::string CustomizationName;  // the name of the customizable, not its id
    GameItemsPackage Reward;

    void Members(MemberList& m);
};

// The "CustomizationRewards" section of the configuration.
struct CustomizationRewardConfig {
    std::vector<CustomizationReward> Rewards;

    void Members(MemberList& m) { m("rewards", Rewards, "Rewards"); }
};

class CustomizationRewardGetter {
public:
    explicit CustomizationRewardGetter(IConfigGetter<CustomizationRewardConfig>& configGetter)
        : configGetter_(configGetter) {}
    std::optional<GameItemsPackage> TryGetReward(const std::string& customizationName) const;

private:
    IConfigGetter<CustomizationRewardConfig>& configGetter_;
};

struct CustomizationRewardsPersistableState {
    std::map<std::string, bool> GivenRewards;  // by name; the value doesn't matter

    void Members(MemberList& m) { m("gw", GivenRewards); }
    // A present that was given on either device isn't given again.
    void MergeFromOther(const CustomizationRewardsPersistableState& newest,
                        const CustomizationRewardsPersistableState* last);
};

class GivenRewardsModel {
public:
    explicit GivenRewardsModel(IUserSettings& userSettings) : userSettings_(userSettings) {}
    bool HasRewardBeenGiven(const std::string& rewardId) const;
    void SetRewardAsGiven(const std::string& rewardId);

private:
    IUserSettings& userSettings_;
};
