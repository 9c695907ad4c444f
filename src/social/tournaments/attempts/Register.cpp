#include "AttemptsTournamentAnalytics.h"
#include "analytics/events/EventClasses.h"

void RegisterAttemptsTournamentEvents() {
    tournaments::AddAttemptsTournamentEvents(EventClasses::All());
}
