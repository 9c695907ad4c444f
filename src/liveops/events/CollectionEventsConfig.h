// The "CollectionEvents" section of the configuration: the events, in the order in which they
// follow each other.
#pragma once
#include "rewards/core/RewardPackage.h"

#include <memory>
#include <vector>

struct CollectEventStep {
    int Goal = 0;
    std::shared_ptr<PresentsRewardPackage> Rewards;

    void Members(MemberList& m);
};

struct CollectEvent {
    std::string Name;
    bool PreventFromStarting = false;
    std::string InfoText, Id;
    int DurationInHours = 0;
    std::string CollectItemType;
    std::vector<CollectEventStep> Sequence;

    void Members(MemberList& m);
};

struct CollectionEventsConfig {
    bool FeatureEnabled = false, DisableStartingNewEvents = false;
    int LevelRequirement = 0;
    std::vector<CollectEvent> CollectEvents;

    void Members(MemberList& m);
};
