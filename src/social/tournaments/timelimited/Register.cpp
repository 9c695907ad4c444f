#include "TimeLimitedTournamentSystem.h"
#include "analytics/events/EventClasses.h"
#include "boot/configuration/ConfigurationSections.h"

void RegisterTimeLimitedTournaments(Container& c) {
    using namespace tournaments;
    AddSection<TimeLimitedTournamentCommonConfig>(c, "TimeLimitedTournaments");
    c.AddClass<TimeLimitedTournamentSystem, IConfigGetter<TimeLimitedTournamentCommonConfig>,
               IRequestFactory, IAccount>("TimeLimitedTournamentSystem");
}

void RegisterTimeLimitedTournamentEvents() {
    tournaments::AddTimeLimitedTournamentEvents(EventClasses::All());
}
