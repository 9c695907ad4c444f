// Collection events: players collect pieces of one kind in levels. One event follows another, and
// the service isn't involved. Each event has steps, which fill one after another and pay a reward.
#pragma once
#include "foundation/events/event.h"
#include "foundation/time/date.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

struct CollectEventStep;
struct RewardPackage;

// The amounts that were collected in a level, by the names in CollectItemNames.
struct CollectedItems {
    std::map<std::string, int, std::less<>> collected;
};

// The progress of one step, before and after a level.
struct StepProgressData {
    std::string collectEventId, collectItemType;
    int stepIndex = 0;  // from 0
    int collectGoal = 1;
    int currentCollected = 0, collectedBeforeProgress = 0;
    std::shared_ptr<const RewardPackage> rewards;

    bool Completed() const { return currentCollected >= collectGoal; }
};

// A step that has been filled.
struct RewardData {
    std::string collectEventId;
    int stepIndex = 0;
    std::shared_ptr<const RewardPackage> reward;
    int numberOfEvent = 0;  // distinguishes runs of the same event
};

struct CollectResult {
    bool hasActiveCollectionEvent = false;
    int finalStepIndex = -1;
    std::vector<std::shared_ptr<const RewardData>> rewards;  // in the same order as progress
    std::vector<StepProgressData> progress;  // the current step, and all that were filled
};

struct ICollectionEvents {
    virtual ~ICollectionEvents() = default;
    Event<> ProgressChanged;  // another event has begun, or something was collected
    Event<const CollectResult&> NewCollectResult;

    virtual bool IsAnyRunning() const = 0;  // also true if all steps are filled
    virtual bool CanRunAny() const = 0;
    virtual bool TryStartNext() = 0;  // false if a step is still open, or no event may begin

    // The caller must grant the rewards of the result, in the same frame.
    virtual CollectResult Collect(const CollectedItems& collectedItems) = 0;

    // About the current event. Its texts and its item type are also returned after it's over.
    virtual std::string GetCurrentCollectItemType() const = 0;
    virtual std::string GetCurrentName() const = 0;
    virtual std::string GetCurrentInfoText() const = 0;
    virtual std::optional<StepProgressData> GetCurrentStepState() const = 0;
    virtual std::vector<CollectEventStep> GetAllSteps() const = 0;
    virtual TimeSpan GetTimeLeftForRunningEvent() const = 0;  // negative if it's over

    // True if the event's view has scrolled to the current step before. It does that once per
    // event, and then starts there.
    virtual bool GetHasScrolledToReward() const = 0;
    virtual void HasScrolledToReward() = 0;
};
