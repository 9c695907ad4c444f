// Runs one event after another by this device's clock, in the order of the configuration.
#pragma once
#include "CollectionEventsFeatureInfo.h"
#include "CollectionEventsPersistableState.h"
#include "ICollectionEvents.h"

struct IFeatureCalendar;
struct IUserSettings;

class CollectionEvents : public ICollectionEvents {
public:
    CollectionEvents(IUserSettings& userSettings, const CollectionEventsFeatureInfo& featureInfo,
                     const IFeatureCalendar& calendar)
        : userSettings_(userSettings), featureInfo_(featureInfo), calendar_(calendar) {}

    // Not a pure query, although const: it clears the id of an event that has left the
    // configuration, and may shift the event's times through Now.
    bool IsAnyRunning() const override;
    bool CanRunAny() const override { return featureInfo_.IsFeatureActive(); }
    bool TryStartNext() override;
    // Skips the checks of TryStartNext, so it even cuts off an event with unfilled steps.
    bool StartNext();  // replaces the current event; false if none is configured

    // Can fill a step without new pieces, if the configuration has lowered the goal. With 8
    // collected and a goal now 5, the step is completed and 3 pieces go to the next.
    CollectResult Collect(const CollectedItems& collectedItems) override;

    std::string GetCurrentEventId() const { return State()->CurrentEventId; }
    std::string GetCurrentCollectItemType() const override;
    std::string GetCurrentName() const override;
    std::string GetCurrentInfoText() const override;
    std::optional<StepProgressData> GetCurrentStepState() const override;
    std::vector<CollectEventStep> GetAllSteps() const override;
    // Negative once the event is over.
    TimeSpan GetTimeLeftForRunningEvent() const override;

    bool GetHasScrolledToReward() const override { return State()->HasScrolledToReward; }
    void HasScrolledToReward() override;

private:
    std::shared_ptr<CollectionEventsPersistableState> State() const;
    std::shared_ptr<const CollectEvent> Current() const;
    DateTime Now() const;
    bool CompletedCurrentSequence() const;
    void StartEventSequence(const CollectEvent& event);
    // Needs result.finalStepIndex to be set before the call, because its loop stops there.
    void Fill(const CollectEvent& event, int amount, CollectResult& result);

    IUserSettings& userSettings_;
    const CollectionEventsFeatureInfo& featureInfo_;
    const IFeatureCalendar& calendar_;
};
