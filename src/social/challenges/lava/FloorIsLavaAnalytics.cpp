/*
 * Turns what happens in an elimination sprint into analytics events. The listener connects one
 * handler to each of five challenge events. A handler reads the activator and the progression only
 * when it runs, and the challenge raises its events after the matching call, so the numbers
 * describe the state after the change. The event classes add their fields through a chain of
 * Members calls.
 */
#include "FloorIsLavaAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "economy/grants/GameItemId.h"
#include "social/challenges/elimination/IBattleRoyale.h"

static constexpr auto floorIsLavaCategory = "FloorIsLava";

void FloorIsLavaBaseEvent::Members(MemberList& m) {
    m("FeatureInstanceID", FeatureInstanceID,
      "The feature instance id of the active Floor is Lava scheduled feature");
    m("CurrentProgress", CurrentProgress, "The current progress level player has attempted");
    m("PlayersAlive", PlayersAlive,
      "How many other players are participating in the current progress");
    m("AttemptNumber", AttemptNumber,
      "How many times the player has tried to win the current Floor is lava sprint");
    // The inherited fields come last here. A subclass calls this method and then adds its own.
    BasicEvent::Members(m);
}

// A start, a win and a reset all send this same event, so only its numbers can tell them apart.
EventInfo FloorIsLavaProgressedEvent::Info() const {
    return {
        .name = "floorIsLavaProgress",
        .category = floorIsLavaCategory,
        .description = "Send when there is new progress for the player or when the feature starts"};
}

EventInfo FloorIsLavaFailedEvent::Info() const {
    return {.name = "floorIsLavaFailed",
            .category = floorIsLavaCategory,
            .description = "Send when players fail the floor is lava feature"};
}

EventInfo FloorIsLavaRewardClaimedEvent::Info() const {
    return {.name = "floorIsLavaRewardClaimed",
            .category = floorIsLavaCategory,
            .description = "Sent when players claim the reward after winning the feature"};
}

void FloorIsLavaRewardClaimedEvent::Members(MemberList& m) {
    // Without this call, the reward event would lose the four shared fields and those of
    // BasicEvent.
    FloorIsLavaBaseEvent::Members(m);
    m("RewardAmount", RewardAmount, "The amount of rewards claimed by the player");
}

void AddFloorIsLavaEvents(EventClasses& classes) {
    classes.Add<FloorIsLavaProgressedEvent>();
    classes.Add<FloorIsLavaFailedEvent>();
    classes.Add<FloorIsLavaRewardClaimedEvent>();
}

// ---------------------------------------------------------------- the listener
template <class Event> static Event MakeLavaEvent(const IBattleRoyaleActivator& activator,
                                                  const IBattleRoyaleProgression& progression) {
    // In this function, Event is the template parameter. It hides the signal template of the same
    // name that IBattleRoyaleEvents uses.
    Event event;
    event.FeatureInstanceID = activator.FeatureInstanceId();
    event.CurrentProgress = progression.Progress();
    event.PlayersAlive = progression.NumberOfPlayersInCurrentRun();
    event.AttemptNumber = progression.CurrentAttempt();
    return event;
}

// The constructor only connects. The lambdas capture references to the objects behind the
// parameters, so they still work after the constructor has returned.
FloorIsLavaAnalyticsListener::FloorIsLavaAnalyticsListener(
    IAnalytics& analytics, const IBattleRoyaleActivator& activator,
    const IBattleRoyaleProgression& progression, IBattleRoyaleEvents& events)
    : failed_(events.SprintFailed.Connect([&] {
          analytics.LogEvent(MakeLavaEvent<FloorIsLavaFailedEvent>(activator, progression));
      })),
      reset_(events.SprintReset.Connect([&] {
          // Logged once the sprint has been reset, so the event carries the numbers from after the
          // pause and not those of the lost sprint.
          analytics.LogEvent(MakeLavaEvent<FloorIsLavaProgressedEvent>(activator, progression));
      })),
      started_(events.SprintStarted.Connect([&] {
          analytics.LogEvent(MakeLavaEvent<FloorIsLavaProgressedEvent>(activator, progression));
      })),
      updated_(events.SprintUpdated.Connect([&] {
          // The challenge raises this even if the update changed nothing, so two events in a row
          // may carry the same progress.
          analytics.LogEvent(MakeLavaEvent<FloorIsLavaProgressedEvent>(activator, progression));
      })),
      paid_(events.RewardsDistributed.Connect([&](const GameItemsPackage& share) {
          auto event = MakeLavaEvent<FloorIsLavaRewardClaimedEvent>(activator, progression);
          // Reports the first item only: a share of 50 of one item followed by 2 of another is
          // logged as 50. An empty share is logged as 0, because front() mustn't be called on an
          // empty list.
          event.RewardAmount = share.items.empty() ? 0 : share.items.front().amount;
          analytics.LogEvent(event);
      })) {}
