#include "FoundingPrice.h"

#include "economy/items/IInventoryManager.h"
#include "foundation/fibers/enumerator_result.h"
#include "social/teams/Team.h"

#include <algorithm>

namespace teams {
Routine FoundingPrice::Note(std::string teamName, std::string owner, int coins) {
    isFounding_ = true;
    storage_.Save({std::move(teamName), std::move(owner), coins});
    return KorvanePlayerPrefs::WriteNow({});
}

void FoundingPrice::Take() {
    const Noted noted = storage_.Load();
    if (noted.Owner.empty()) return;
    Forget();
    if (const int coins = std::min(noted.Coins, inventory_.Coins()); coins > 0)
        inventory_.ConsumeCoins(coins, "Team");
    KorvanePlayerPrefs::WriteWithThisFrame();
}

void FoundingPrice::End(bool wasRefused) {
    isFounding_ = false;
    if (wasRefused) Forget();
}

void FoundingPrice::OnTeamTold(const Team& team, const std::string& profileId, bool isFinal) {
    const Noted noted = storage_.Load();
    if (noted.Owner.empty() || noted.Owner != profileId) return;
    if (team.OwnerId() == profileId && team.Name() == noted.TeamName)
        Take();
    else if (isFinal)
        Forget();
}
}  // namespace teams
