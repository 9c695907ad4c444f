/*
 * Keeps notes of unpaid team prices in one saved state, which the methods load, change and save
 * again. SaveAttempt adds a note, and one EndAttempt must follow for each attempt, or
 * runningAttempts_ never returns to zero. TakePrice and OnTeamReceived both end in Pay, where
 * PaidTeamId stops a second charge for the same team.
 */
#include "FoundingPrice.h"

#include "economy/items/IInventoryManager.h"
#include "foundation/fibers/enumerator_result.h"
#include "social/teams/Team.h"

#include <algorithm>

namespace teams {
Routine FoundingPrice::SaveAttempt(std::string teamName, std::string owner, int coins) {
    // Counted at the call itself, not when the routine is run, since this function isn't a
    // coroutine.
    ++runningAttempts_;
    ++moment_;
    SavedState noted = storage_.Load();
    noted.Open.push_back({std::move(teamName), std::move(owner), coins});
    storage_.Save(noted);
    return KorvanePlayerPrefs::WriteNow({});
}

void FoundingPrice::TakePrice(const std::string& owner, const std::string& teamId) {
    if (const std::vector<Price> open = GetUnpaidPrices(owner); !open.empty())
        Pay(open.back(), teamId);
}

void FoundingPrice::EndAttempt(const std::string& owner, bool wasRefused) {
    --runningAttempts_;
    // Makes answers to earlier requests outdated: if asked was 4 and moment_ is now 5,
    // OnTeamReceived doesn't delete the notes.
    ++moment_;
    if (!wasRefused) return;
    SavedState noted = storage_.Load();
    std::vector<Price>& open = noted.Open;
    const auto latest = std::ranges::find(open.rbegin(), open.rend(), owner, &Price::Owner);
    if (latest == open.rend()) return;
    // base() of a reverse iterator is one place further on, hence next() first. If the last of
    // three notes matches, this erases index 2.
    open.erase(std::next(latest).base());
    storage_.Save(noted);
}

void FoundingPrice::OnTeamReceived(const Team& team, const std::string& profileId, Moment asked) {
    const std::vector<Price> open = GetUnpaidPrices(profileId);
    const auto paid = std::ranges::find(open, team.Name(), &Price::TeamName);
    if (team.OwnerId() == profileId && paid != open.end())
        Pay(*paid, team.Id());
    else if (runningAttempts_ == 0 && asked == moment_)
        RemoveAttempts(profileId);
}

std::vector<FoundingPrice::Price> FoundingPrice::GetUnpaidPrices(const std::string& owner) const {
    std::vector<Price> open = storage_.Load().Open;
    std::erase_if(open, [&](const Price& price) { return price.Owner != owner; });
    return open;
}

// Deletes all notes of the owner. A player can only have one team, so the other attempts didn't
// work.
void FoundingPrice::Pay(const Price& price, const std::string& teamId) {
    RemoveAttempts(price.Owner);
    // Loaded after RemoveAttempts has saved. An earlier copy would bring the deleted notes back.
    SavedState noted = storage_.Load();
    if (!teamId.empty() && noted.PaidTeamId == teamId) return;
    noted.PaidTeamId = teamId;
    storage_.Save(noted);
    // With a price of 100 and 30 coins left, this takes 30.
    if (const int coins = std::min(price.Coins, inventory_.Coins()); coins > 0)
        inventory_.ConsumeCoins(coins, "Team");
    KorvanePlayerPrefs::WriteAtFrameEnd();
}

void FoundingPrice::RemoveAttempts(const std::string& owner) {
    SavedState noted = storage_.Load();
    if (std::erase_if(noted.Open, [&](const Price& price) { return price.Owner == owner; }))
        storage_.Save(noted);
}
}  // namespace teams
