/*
 * Reports progress in collection events to analytics. Each result that CollectionEvents raises
 * becomes one points event for each step it touched, followed by one reward event for each step it
 * filled. The values come from the result alone, because the next event may already have begun
 * when the logger is called.
 */
#include "CollectionEventsLogger.h"

#include "ICollectionEvents.h"
#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"

#include <algorithm>

namespace {
struct CollectionEventPointsReceivedEvent : BasicEvent {
    // Registration in AddCollectionEventEvents names only the type and has no step to pass.
    CollectionEventPointsReceivedEvent() = default;
    // Counts within a single step. If 9 pieces come to a step at 4 of 10, the first event has 6
    // received, 10 in total, 0 to go and stage 1. The other 3 go to the next step: with a goal of
    // 10, that is 3 received, 3 in total, 7 to go and stage 2. The goal is at least 1, so the
    // bounds of the clamp are in order.
    explicit CollectionEventPointsReceivedEvent(const StepProgressData& step)
        : EventId(step.collectEventId),
          PointsReceived(step.currentCollected - step.collectedBeforeProgress),
          PointsTotal(step.currentCollected),
          PointsToNextStage(
              std::clamp(step.collectGoal - step.currentCollected, 0, step.collectGoal)),
          Stage(step.stepIndex + 1) {}

    RequiredParam<std::string> EventId;
    RequiredParam<int> PointsReceived, PointsTotal, PointsToNextStage, Stage;

    EventInfo Info() const override {
        return {.name = "collectionEventPointsReceived",
                .description =
                    "The amount of points gained from collection different piece types "
                    "on the gameboard."};
    }
    void Members(MemberList& m) override {
        m("EventId", EventId, "The id of the ongoing collection event");
        m("PointsReceived", PointsReceived, "The points received for an ongoing stage");
        m("PointsTotal", PointsTotal,
          "The total points the player has so far collected for a stage");
        m("PointsToNextStage", PointsToNextStage,
          "The points required for the player to get rewards and reach the next stage");
        m("Stage", Stage, "The currently reached stage of a collection event");
        // Adds the members of the base class, which would otherwise be left out.
        BasicEvent::Members(m);
    }
};

struct CollectionEventRewardCollectedEvent : BasicEvent {
    CollectionEventRewardCollectedEvent() = default;
    // Both indexes count from 0, but Stage from 1. With three steps, finalStepIndex is 2, so the
    // reward with index 2 is stage 3 and final.
    CollectionEventRewardCollectedEvent(const RewardData& reward, int finalStepIndex)
        : EventId(reward.collectEventId),
          Stage(reward.stepIndex + 1),
          IsFinalStage(reward.stepIndex >= finalStepIndex) {}

    RequiredParam<std::string> EventId;
    RequiredParam<int> Stage;
    RequiredParam<bool> IsFinalStage;

    EventInfo Info() const override {
        return {.name = "collectionEventRewardCollected",
                .description = "The rewards received for completing a collection event stage."};
    }
    void Members(MemberList& m) override {
        m("EventId", EventId, "The id of the ongoing collection event");
        m("Stage", Stage, "The stage of which the rewards was given");
        m("IsFinalStage", IsFinalStage, "Did we receive rewards for the final stage");
        BasicEvent::Members(m);
    }
};
}  // namespace

void AddCollectionEventEvents(EventClasses& events) {
    events.Add<CollectionEventPointsReceivedEvent>();
    events.Add<CollectionEventRewardCollectedEvent>();
}

CollectionEventsLogger::CollectionEventsLogger(IAnalytics& analytics,
                                               ICollectionEvents& collectionEvents)
    : analytics_(analytics),
      newCollectResult_(collectionEvents.NewCollectResult.Connect(
          [this](const CollectResult& result) { OnNewCollectResult(result); })) {}

// If all steps were filled before, both lists are empty and nothing is logged.
void CollectionEventsLogger::OnNewCollectResult(const CollectResult& result) const {
    // A step filled exactly is followed by an event with 0 points for the next step, if there is
    // one.
    for (const StepProgressData& step : result.progress)
        analytics_.LogEvent(CollectionEventPointsReceivedEvent(step));
    for (const auto& reward : result.rewards)
        analytics_.LogEvent(CollectionEventRewardCollectedEvent(*reward, result.finalStepIndex));
}
