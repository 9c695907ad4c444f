#include "TournamentLeaderboard.h"

#include "cloud/accounts/IAccount.h"
#include "cloud/names/FirstNames.h"
#include "foundation/text/text_hash.h"

#include <algorithm>
#include <numeric>

namespace tournaments {
// ---------------------------------------------------------------- the rows
// Rows with the same score keep their order.
static void SortHighestFirst(LeaderboardEntries& entries) {
    std::ranges::stable_sort(entries, std::greater(), &TournamentLeaderboardEntry::Score);
}

void DefaultRankResolver::CalculateRanks(LeaderboardEntries& entries) const {
    SortHighestFirst(entries);
    int rank = -1, previousScore = -1, position = 0;
    for (TournamentLeaderboardEntry& entry : entries) {
        ++position;
        if (entry.Score != previousScore) rank = position;
        entry.Rank = entry.SortingRank = rank;
        previousScore = entry.Score;
    }
}

void TournamentLeaderboard::SortByScore() { SortHighestFirst(entries_); }

const TournamentLeaderboardEntry* TournamentLeaderboard::GetEntryForType(EntryType type) const {
    const auto found = std::ranges::find(entries_, type, &TournamentLeaderboardEntry::Type);
    return found == entries_.end() ? nullptr : &*found;
}

int TournamentLeaderboard::GetUserIndex() const {
    const auto* const own = GetEntryForType(EntryType::LocalUserSubmitted);
    return own ? int(own - entries_.data()) : -1;
}

int TournamentLeaderboard::GetUserRank() const {
    const auto* const own = GetEntryForType(EntryType::LocalUserSubmitted);
    return own ? own->Rank : -1;
}

int TournamentLeaderboard::GetUserScore() const {
    const auto* const own = GetEntryForType(EntryType::LocalUserSubmitted);
    return own ? own->Score : -1;
}

int TournamentLeaderboard::GetTotalScore() const {
    return std::accumulate(
        entries_.begin(), entries_.end(), 0,
        [](int sum, const TournamentLeaderboardEntry& entry) { return sum + entry.Score; });
}

int ReadPoints(const Json& score, std::string_view member) {
    constexpr double most = 10'000'000;
    const Json* const points = score.Find(member);
    return points ? int(std::clamp(points->Number(), 0.0, most)) : 0;
}

// ---------------------------------------------------------------- users
std::string RandomNames::GetRandomName(std::string_view id) {
    const std::vector<FirstName>& all = AllFirstNames();
    return std::string(all[WithoutSign(TextHash(id)) % all.size()].name);
}

LeaderboardUserFactory::User LeaderboardUserFactory::MakeFromCachedLocalUser() const {
    return MakeFromProfile(account_.GetProfile());
}
LeaderboardUserFactory::User LeaderboardUserFactory::MakeFromProfile(const Profile& profile) const {
    return std::make_shared<LeaderboardUser>(profile.Avatar, profile.Name);
}
LeaderboardUserFactory::User LeaderboardUserFactory::MakeRandomNamedUser(
    std::string_view deviceId) const {
    return std::make_shared<LeaderboardUser>(Avatar(), RandomNames::GetRandomName(deviceId));
}

// ---------------------------------------------------------------- from the service's answer
std::shared_ptr<ITournamentLeaderboard> TournamentLeaderboardFactory::BuildLeaderboardFromRequest(
    const ITournamentStateRequest& request) {
    const TournamentEntries sent = request.Entries();
    const TournamentProfiles profiles = request.Profiles();
    const auto own = request.Entry();
    LeaderboardEntries entries;
    if (sent && profiles)
        for (const TournamentResponseEntry& entry : *sent) {
            const bool isLocal = own && entry.IsOwnedByProfile(own->ProfileId);
            const auto profile = std::ranges::find(*profiles, entry.ProfileId, &Profile::Id);
            const auto user = profile != profiles->end() ? userFactory_.MakeFromProfile(*profile)
                              : isLocal                  ? userFactory_.MakeFromCachedLocalUser()
                                        : userFactory_.MakeRandomNamedUser(entry.ProfileId);
            entries.push_back(entryFactory_.BuildLeaderboardEntryFromResponseEntry(
                entry, isLocal ? EntryType::LocalUserSubmitted : EntryType::OtherUser, user));
        }
    return std::make_shared<TournamentLeaderboard>(std::move(entries), rankResolver_);
}
}  // namespace tournaments
