// Is notified when the player looks at the tooltip of a reward.
#pragma once
#include <optional>
#include <string>

// TooltipShownDTO::Builder(type, 3, 10).SetRewardContext("chest").Build()
struct TooltipShownDTO {
    class Builder;

    std::optional<std::string> FeatureInstanceID;  // only for features with scheduled runs
    std::string FeatureType;
    std::optional<std::string> SubFeatureName;  // for features with two sets of rewards
    int RewardID = 0;                           // within its set: a rank, or a goal counted from 1
    int RewardQuantity = 0;                     // number of rewards in the set
    std::optional<std::string> RewardContext;   // what kind of reward it is
};

class TooltipShownDTO::Builder {
public:
    Builder(std::string featureType, int rewardID, int rewardQuantity) {
        tooltipShownDTO_.FeatureType = std::move(featureType);
        tooltipShownDTO_.RewardID = rewardID;
        tooltipShownDTO_.RewardQuantity = rewardQuantity;
    }
    Builder& SetFeatureInstanceID(std::string featureInstanceID) {
        tooltipShownDTO_.FeatureInstanceID = std::move(featureInstanceID);
        return *this;
    }
    Builder& SetSubFeatureName(std::string subFeatureName) {
        tooltipShownDTO_.SubFeatureName = std::move(subFeatureName);
        return *this;
    }
    Builder& SetRewardContext(std::string rewardContext) {
        tooltipShownDTO_.RewardContext = std::move(rewardContext);
        return *this;
    }
    const TooltipShownDTO& Build() const { return tooltipShownDTO_; }

private:
    TooltipShownDTO tooltipShownDTO_;
};

struct TooltipListenerConstants {
    static constexpr const char *SUB_FEATURE_REGULAR = "Regular", *SUB_FEATURE_GOALS = "Goals";
};

struct ITooltipListener {
    virtual ~ITooltipListener() = default;
    virtual void TooltipShown(const TooltipShownDTO& tooltipShownDTO) = 0;
};
