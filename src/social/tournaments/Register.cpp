#include "IMagicTournament.h"
#include "boot/di/Container.h"

void RegisterTournaments(Container& c) {
    c.AddClass<NoMagicTournament>("NoMagicTournament")
        .As<IMagicTournamentGameboardListener, IMagicTournamentCollectionEffects>();
}
