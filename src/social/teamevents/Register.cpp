#include "NoEocTournament.h"
#include "boot/di/Container.h"

void RegisterTeamEvents(Container& c) {
    c.AddClass<NoEocTournament>("NoEocTournament").As<ILumoraEocTournamentState>();
}
