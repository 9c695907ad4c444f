/*
 * Describes the three analytics events of the mail run and sends them. The upper half gives each
 * event its name, category and parameters, and AddLevelRushEvents makes the classes known. The
 * lower half listens to the progress and the presents, and fills an event from the current state
 * at the moment when something is raised. The numbers are therefore those after the change, except
 * for the previous progress, which the raiser passes along.
 */
#include "LevelRushAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"

// Shared by all three events, so that they stay in one category.
static constexpr auto levelRushCategory = "LevelRush2";
static constexpr auto instanceDescription =
    "The feature instance id of the active Level Rush scheduled feature.";

// Lists the parameters of this struct and then those of BasicEvent. A derived event that overrides
// this must call it, or its shared parameters are left out.
void LevelRushBaseEvent::Members(MemberList& m) {
    m("FeatureInstanceID", FeatureInstanceID, instanceDescription);
    m("CurrentProgress", CurrentProgress, "The current progress after completing a level.");
    m("TierReached", TierReached, "The reward tier reached by the player when completing a level.");
    BasicEvent::Members(m);
}

EventInfo LevelRushProgressedEvent::Info() const {
    return {.name = "levelRushProgressed",
            .category = levelRushCategory,
            .description =
                "The Level Rush progressed event is sent every time a user playing Level Rush 2 "
                "completes a level for the first time and thereby progressing in the feature."};
}

EventInfo LevelRushRegressedEvent::Info() const {
    return {.name = "levelRushRegressed",
            .category = levelRushCategory,
            .description =
                "The Level Rush regressed event is sent every time a user playing Level Rush 2 is "
                "forced back to the start of a tier due to successive level failures"};
}

void LevelRushRegressedEvent::Members(MemberList& m) {
    LevelRushBaseEvent::Members(m);
    m("PreviousProgress", PreviousProgress, "The progress before failure.");
}

EventInfo LevelRushRewardClaimedEvent::Info() const {
    return {.name = "levelRushRewardClaimed",
            .category = levelRushCategory,
            .description =
                "The Level Rush reward claim event is sent every time a user playing Level Rush 2 "
                "claims a reward"};
}

// This event derives directly from BasicEvent, so it has to list the instance id itself. It
// carries no current progress.
void LevelRushRewardClaimedEvent::Members(MemberList& m) {
    m("FeatureInstanceID", FeatureInstanceID, instanceDescription);
    m("TierClaimed", TierClaimed, "The reward tier claimed by the player.");
    BasicEvent::Members(m);
}

// A new event struct for the mail run must be added here as well.
void AddLevelRushEvents(EventClasses& classes) {
    classes.Add<LevelRushProgressedEvent>();
    classes.Add<LevelRushRegressedEvent>();
    classes.Add<LevelRushRewardClaimedEvent>();
}

// ---------------------------------------------------------------- the listener
template <class Event> static Event MakeRushEvent(const ILevelRushActivator& activator,
                                                  const ILevelRushProgression& progression) {
    Event event;
    event.FeatureInstanceID = activator.FeatureInstanceId();
    // Read after the state has changed. With streets of 3 levels each, a player who is pulled back
    // from stage 5 gives 3 here and 5 as the previous progress.
    event.CurrentProgress = progression.CurrentStage();
    // Counted from 0. After the last street it equals the number of streets.
    event.TierReached = progression.CurrentTierIndex();
    return event;
}

// The connected functions keep references to the services, so the services must outlive this
// object.
LevelRushAnalytics::LevelRushAnalytics(const ILevelRushActivator& activator,
                                       const ILevelRushProgression& progression,
                                       ILevelRushProgressionEvents& progressionEvents,
                                       ILevelRushRewards& rewards, IAnalytics& analytics)
    : progressed_(progressionEvents.FeatureProgressed.Connect([&] {
          // Also sent when a run starts, because that raises FeatureProgressed too.
          analytics.LogEvent(MakeRushEvent<LevelRushProgressedEvent>(activator, progression));
      })),
      regressed_(progressionEvents.FeatureRegressed.Connect([&](int stageBefore) {
          auto event = MakeRushEvent<LevelRushRegressedEvent>(activator, progression);
          // Must come from the argument, since the progression already holds the lower stage by
          // now.
          event.PreviousProgress = stageBefore;
          analytics.LogEvent(event);
      })),
      claimed_(rewards.TierClaimed.Connect([&](int tier) {
          LevelRushRewardClaimedEvent event;
          event.FeatureInstanceID = activator.FeatureInstanceId();
          // The index of the street, counted from 0 as in TiersClaimed.
          event.TierClaimed = tier;
          analytics.LogEvent(event);
      })) {}
