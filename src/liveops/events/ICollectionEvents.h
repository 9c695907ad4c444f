// Events in which players collect pieces of one kind on their boards. One follows another, on the
// device alone. Each has steps, which fill one after another, and pay.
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

// What a level has brought, by CollectItemNames.
struct CollectedItems {
    std::map<std::string, int, std::less<>> collected;
};

// How one step stood before and after.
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
    int numberOfEvent = 0;  // the same event comes again
};

struct CollectResult {
    bool hasActiveCollectionEvent = false;
    int finalStepIndex = -1;
    std::vector<std::shared_ptr<const RewardData>> rewards;  // of the first steps in progress
    std::vector<StepProgressData> progress;                  // each step that was touched
};

struct ICollectionEvents {
    virtual ~ICollectionEvents() = default;
    Event<> ProgressChanged;  // another event has begun, or something was collected
    Event<const CollectResult&> NewCollectResult;

    virtual bool IsAnyRunning() const = 0;  // also when all its steps are filled
    virtual bool CanRunAny() const = 0;
    virtual bool TryStartNext() = 0;  // when there is none, or its steps are filled

    // Whoever calls this grants the rewards of the result, in the same frame.
    virtual CollectResult Collect(const CollectedItems& collectedItems) = 0;

    // Of the event that runs; the item is that of the last one, too.
    virtual std::string GetCurrentCollectItemType() const = 0;
    virtual std::string GetCurrentName() const = 0;
    virtual std::string GetCurrentInfoText() const = 0;
    virtual std::optional<StepProgressData> GetCurrentStepState() const = 0;
    virtual std::vector<CollectEventStep> GetAllSteps() const = 0;
    virtual TimeSpan GetTimeLeftForRunningEvent() const = 0;  // below 0 when it is over

    // Whether its screen has led the player's eye to the current step.
    virtual bool GetHasScrolledToReward() const = 0;
    virtual void HasScrolledToReward() = 0;
};
