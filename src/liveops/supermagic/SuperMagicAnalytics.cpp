#include "SuperMagicAnalytics.h"

#include "analytics/events/EventClasses.h"
#include "analytics/events/IAnalytics.h"
#include "foundation/records/members.h"
#include "liveops/features/IFeatureActivation.h"

void SuperMagicBaseEvent::Members(MemberList& m) {
    m("FeatureInstanceID", FeatureInstanceID,
      "The feature instance id of the active Super Magic scheduled feature.");
    BasicEvent::Members(m);
}

EventInfo SuperMagicAcquiredEvent::Info() const {
    return {.name = "superMagicAcquired",
            .category = "SuperMagic",
            .description =
                "This event is sent when a player acquires the super magic. This "
                "happens when the player wins enough levels."};
}

EventInfo SuperMagicLostEvent::Info() const {
    return {.name = "superMagicLost",
            .category = "SuperMagic",
            .description =
                "This event is sent when a player loses the super magic. This can only "
                "happen after the player has acquired the super magic."};
}

EventInfo SuperMagicProgressChangedEvent::Info() const {
    return {.name = "superMagicProgressChanged",
            .category = "SuperMagic",
            .description =
                "This event is sent when the progress about super magic changes. The "
                "progress represents the amount of levels beaten. It could change after "
                "winning a level, or losing one while having super magic active."};
}

void SuperMagicProgressChangedEvent::Members(MemberList& m) {
    m("CurrentProgress", CurrentProgress, "The current progress.");
    SuperMagicBaseEvent::Members(m);
}

void AddSuperMagicEvents(EventClasses& classes) {
    classes.Add<SuperMagicAcquiredEvent>();
    classes.Add<SuperMagicLostEvent>();
    classes.Add<SuperMagicProgressChangedEvent>();
}

SuperMagicAnalytics::SuperMagicAnalytics(const IFeatureActivation& activation,
                                         ISuperMagic& superMagic, IAnalytics& analytics)
    : connections_{superMagic.ProgressChanged.Connect([&] {
                       SuperMagicProgressChangedEvent event;
                       event.FeatureInstanceID = activation.FeatureID();
                       event.CurrentProgress = superMagic.AmountOfLevelsBeaten();
                       analytics.LogEvent(event);
                   }),
                   superMagic.SuperMagicAcquired.Connect([&] {
                       SuperMagicAcquiredEvent event;
                       event.FeatureInstanceID = activation.FeatureID();
                       analytics.LogEvent(event);
                   }),
                   superMagic.SuperMagicLost.Connect([&] {
                       SuperMagicLostEvent event;
                       event.FeatureInstanceID = activation.FeatureID();
                       analytics.LogEvent(event);
                   })} {}
