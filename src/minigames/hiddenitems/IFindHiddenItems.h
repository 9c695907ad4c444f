// Grandmother's attic: for a few days, players get a broom for each level they win, and each broom
// clears one heap of dust. This is the interface for its views and for other modules.
//
// Each board is a "tier". If there is no run, most functions return 0, false or something empty,
// because a merge may end the run at any moment.
#pragma once
#include "economy/grants/ITierRewards.h"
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

    virtual std::string FeatureInstanceId() const = 0;  // empty if there is no run
    virtual bool IsActive() const = 0;
    virtual int GetSecondsLeft() const = 0;
    bool HasExpired() const { return GetSecondsLeft() < 1; }
    virtual bool TryActivate() = 0;
    // True if the run's time is over, or the feature was switched off. Grant unclaimed rewards
    // before you end the run.
    virtual bool ShouldDeactivate() const = 0;
    virtual bool TryDeactivate() = 0;
};

struct IHiddenItemsEvents {
    virtual ~IHiddenItemsEvents() = default;
    Event<> GameboardCleared;    // the last thing on the board was found
    Event<> ProgressionChanged;  // raised right after that, with the new CurrentTierIndex()
    Event<int> RewardCollected;  // passes the tier, counted from 0
};

struct IFindHiddenItemsProgression {
    virtual ~IFindHiddenItemsProgression() = default;
    virtual int CurrentTierIndex() const = 0;  // one past the last tier once all are done
    virtual float CurrentProgression() const = 0;
    virtual bool IsMaximumTierReached() const = 0;  // also true if there is no run
    // True if there are brooms for all heaps on the board, even if it hasn't been opened yet.
    virtual bool CanClearCurrentTier() const = 0;
};

struct IFindHiddenItemsRewards : ITierRewards {};  // to claim them, use HiddenItemsPlay

struct IFindHiddenItemsGameboard {
    virtual ~IFindHiddenItemsGameboard() = default;
    Event<const std::string&> OnHiddenItemRevealed;  // passes its positional id

    virtual int Size() const = 0;
    virtual bool IsObstacleAt(int boardX, int boardY) const = 0;
    virtual void RemoveObstacle(int boardX, int boardY) = 0;
    virtual const std::vector<HiddenItemData>& EnumerateHiddenItemData() const = 0;
    virtual bool IsFound(const HiddenItemData& item) const = 0;
    virtual bool AreAllItemsFound() const = 0;
};

// The brooms that players get for winning levels.
struct IFindHiddenItemsLevelRewardGiver {
    virtual ~IFindHiddenItemsLevelRewardGiver() = default;
    virtual int GetCurrentAmount() const = 0;     // not yet shown on the side button
    virtual int GetMultipliedAmount() const = 0;  // for winning the current attempt
    virtual void Reset() = 0;
};

// What the rules need from the attic's archive.
struct IFindHiddenItemsContent {
    virtual ~IFindHiddenItemsContent() = default;
    virtual bool AreAssetsAvailable() const = 0;
    // Null if there are no boards for this many tiers.
    virtual const FindHiddenItemsCompositionAsset* FindComposition(int tiers) = 0;
    // Returns what is missing for a run with this many tiers, or an empty string.
    virtual std::string FindProblem(int tiers) = 0;
};
