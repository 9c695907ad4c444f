#include "TimeLimitedTournamentLeaderboards.h"

#include "cloud/accounts/IAccount.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace tournaments {
// ---------------------------------------------------------------- scores
int TimeLimitedTournamentLeaderboardEntryFactory::GetCurrentScore(const TournamentStages& stages,
                                                                  EntryType entryType) const {
    if (stages.empty()) return 0;
    const std::int64_t remaining = tournamentEndTimestamp_ - featureData_.Now();
    if (entryType != EntryType::OtherUser || remaining <= 0 || tournamentDurationMinutes_ <= 0)
        return stages.back().score;
    const int last = int(stages.size()) - 1;
    const float passed = 1 + float(remaining) / float(tournamentDurationMinutes_ * -60);
    const int stage = int(std::nearbyintf(passed * float(last)));  // rounds halves to even
    return stages[std::size_t(std::clamp(stage, 0, last))].score;
}

TournamentLeaderboardEntry
TimeLimitedTournamentLeaderboardEntryFactory::BuildLeaderboardEntryFromResponseEntry(
    const TournamentResponseEntry& responseEntry, EntryType entryType,
    TournamentLeaderboardEntry::User leaderboardUser) const {
    return {responseEntry.ProfileId,
            GetCurrentScore(ReadStages(responseEntry.ScoreObject), entryType), entryType,
            std::move(leaderboardUser)};
}

void TimeLimitedTournamentRankResolver::CalculateRanks(LeaderboardEntries& entries) const {
    int position = 0;
    for (TournamentLeaderboardEntry& entry : entries) {
        ++position;
        entry.Rank = entry.SortingRank = entry.Score < 1 ? 0 : position;
    }
}

// ---------------------------------------------------------------- the standings
using BoardFactory = TimeLimitedTournamentLeaderboardFactory;

std::shared_ptr<ITournamentLeaderboard> BoardFactory::Build(const ITournamentStateRequest& request,
                                                            TimeLimitedTournamentMode mode) {
    using enum TimeLimitedTournamentMode;
    services_.entryFactory.Initialize(services_.timeModel.TournamentEndTimestamp(),
                                      services_.timeModel.TournamentDurationMinutes());
    services_.fakePlayers.Initialize(services_.retriever.FeatureID());
    auto board = services_.boards.BuildLeaderboardFromRequest(request);
    LeaderboardEntries& entries = board->Entries();
    FilterNewCompetitors(entries);
    if (mode != RealPlayers)
        LimitRealPlayers(entries, mode == Hybrid ? std::min(services_.params.MaxOtherRealPlayers(),
                                                            services_.params.MaxEntries() - 1)
                                                 : 0);
    EnsureCurrentProfileData(entries);
    EnsureCurrentTotal(entries);
    if (mode != RealPlayers) FillWithFakeEntries(entries, request);
    board->SortByScore();
    board->CalculateRanks();
    return board;
}

// Once the player has seen the standings, no new players appear in them.
void BoardFactory::FilterNewCompetitors(LeaderboardEntries& entries) const {
    const std::vector<std::string> joined = services_.model.JoinedProfiles();
    if (!joined.empty())
        std::erase_if(entries, [&](const TournamentLeaderboardEntry& entry) {
            return !Contains(joined, entry.ProfileId);
        });
}

// Keeps the player's own row, and the first rows of the others.
void BoardFactory::LimitRealPlayers(LeaderboardEntries& entries, int most) const {
    std::erase_if(entries, [&most](const TournamentLeaderboardEntry& entry) {
        return entry.Type != EntryType::LocalUserSubmitted && most-- <= 0;
    });
}

// Shows the player's new name or avatar at once.
void BoardFactory::EnsureCurrentProfileData(LeaderboardEntries& entries) const {
    const Profile& profile = services_.account.GetProfile();
    for (TournamentLeaderboardEntry& entry : entries)
        if (entry.Type == EntryType::LocalUserSubmitted && entry.ProfileId == profile.Id &&
            (entry.LeaderboardUser->Name() != profile.Name ||
             entry.LeaderboardUser->Avatar().Id != profile.Avatar.Id))
            entry.LeaderboardUser = std::make_shared<LeaderboardUser>(profile.Avatar, profile.Name);
}

// While the run goes on, points that couldn't be sent yet count as well.
void BoardFactory::EnsureCurrentTotal(LeaderboardEntries& entries) const {
    if (!services_.model.IsRunning()) return;
    for (TournamentLeaderboardEntry& entry : entries)
        if (entry.Type == EntryType::LocalUserSubmitted)
            entry.Score = std::max(entry.Score, services_.model.Score());
}

void BoardFactory::FillWithFakeEntries(LeaderboardEntries& entries,
                                       const ITournamentStateRequest& request) const {
    const auto own = request.Entry();
    const TournamentStages stages = own ? ReadStages(own->ScoreObject) : TournamentStages();
    const int missing = services_.params.MaxEntries() - int(entries.size());
    // Made-up players get their points up to two minutes after the player. After the end they have
    // all of them, no matter when the standings are requested.
    const std::int64_t now = services_.timeModel.TournamentFinished()
                                 ? std::numeric_limits<std::int64_t>::max()
                                 : services_.retriever.Now();
    for (int i = 0; i < missing; ++i)
        entries.push_back(
            services_.fakePlayers.CreateFakePlayerLeaderboardEntry(i, stages, entries, now));
}
}  // namespace tournaments
