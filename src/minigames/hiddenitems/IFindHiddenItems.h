// Grandmother's attic: a few days in which each won level brings a broom, and each broom clears one
// heap of dust. Here is what its views and other modules may know of it.
//
// A board is a "tier". Members that speak of a run answer 0, none or false while there is none: a
// merge may end it at any moment.
#pragma once
#include "economy/grants/RewardsOfTiers.h"
#include "foundation/events/event.h"

#include <memory>
#include <string>
#include <vector>

struct ActivatedFeatureInstanceData;
struct FindHiddenItemsCompositionAsset;
struct HiddenItemData;
struct VisualReward;

struct IFindHiddenItemsActivator {
    virtual ~IFindHiddenItemsActivator() = default;
    Event<> FeatureWillActivate;
    Event<ActivatedFeatureInstanceData&> FeatureActivated, FeatureDeactivated;

    virtual std::string FeatureInstanceId() const = 0;  // empty: none is active
    virtual bool IsActive() const = 0;
    virtual int GetSecondsLeft() const = 0;
    bool HasExpired() const { return GetSecondsLeft() < 1; }
    virtual bool TryActivate() = 0;
    // Its time is over, or the feature was switched off. What is unclaimed has to be paid before.
    virtual bool ShouldDeactivate() const = 0;
    virtual bool TryDeactivate() = 0;
};

struct IHiddenItemsEvents {
    virtual ~IHiddenItemsEvents() = default;
    Event<> GameboardCleared;    // its last thing is found …
    Event<> ProgressionChanged;  // … and the next tier has begun
    Event<int> RewardCollected;  // tells the tier
};

struct IFindHiddenItemsProgression {
    virtual ~IFindHiddenItemsProgression() = default;
    virtual int CurrentTierIndex() const = 0;  // behind the last one when all are done
    virtual float CurrentProgression() const = 0;
    virtual bool IsMaximumTierReached() const = 0;  // also without a run
    // There are brooms for all that lies on the board, also on one that nobody has seen yet.
    virtual bool CanClearCurrentTier() const = 0;
};

struct IFindHiddenItemsRewards : RewardsOfTiers {};  // HiddenItemsPlay takes and gives them

struct IFindHiddenItemsGameboard {
    virtual ~IFindHiddenItemsGameboard() = default;
    Event<const std::string&> OnHiddenItemRevealed;  // tells its positional id

    virtual int Size() const = 0;
    virtual bool IsObstacleAt(int boardX, int boardY) const = 0;
    virtual void RemoveObstacle(int boardX, int boardY) = 0;
    virtual const std::vector<HiddenItemData>& EnumerateHiddenItemData() const = 0;
    virtual bool IsFound(const HiddenItemData& item) const = 0;
    virtual bool AreAllItemsFound() const = 0;
};

// How many brooms a won level brings, and has brought.
struct IFindHiddenItemsLevelRewardGiver {
    virtual ~IFindHiddenItemsLevelRewardGiver() = default;
    virtual int GetCurrentAmount() const = 0;     // not yet shown on the side button
    virtual int GetMultipliedAmount() const = 0;  // that the present attempt would bring
    virtual void Reset() = 0;
};

// What the archive of the attic has for the rules.
struct IFindHiddenItemsContent {
    virtual ~IFindHiddenItemsContent() = default;
    virtual bool AreAssetsAvailable() const = 0;
    // Null: it has no boards for so many tiers.
    virtual const FindHiddenItemsCompositionAsset* FindComposition(int tiers) = 0;
    // What a run with so many tiers lacks, or nothing.
    virtual std::string WhyUnplayable(int tiers) = 0;
};
