#include "TournamentEvents.h"
#include "analytics/events/EventClasses.h"

void RegisterTournamentEvents() { tournaments::AddTournamentEvents(EventClasses::All()); }
