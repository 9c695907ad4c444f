#include "AttemptsTournamentLeaderboardUpdater.h"

#include "AttemptsTournamentAnalytics.h"
#include "foundation/records/type_name.h"
#include "foundation/text/format.h"
#include "persistence/store/KorvanePlayerPrefs.h"

namespace tournaments {
// Must match this tournament's `total` in service/subjects/Tournaments.cpp; otherwise, the service
// ignores the points.
static constexpr auto piecesKey = "pieces";

int ReadPiecePoints(const Json& score) { return ReadPoints(score, piecesKey); }

TournamentLeaderboardEntry
AttemptsTournamentLeaderboardEntryFactory::BuildLeaderboardEntryFromResponseEntry(
    const TournamentResponseEntry& responseEntry, EntryType entryType,
    TournamentLeaderboardEntry::User leaderboardUser) const {
    return {responseEntry.ProfileId, ReadPiecePoints(responseEntry.ScoreObject), entryType,
            std::move(leaderboardUser)};
}

// ---------------------------------------------------------------- requests
TournamentRequestError AttemptsTournamentLeaderboardUpdater::LastError() const {
    const std::string name = services_.lastRequestState.Load();
    for (int i = 0; i <= int(TournamentRequestError::TournamentNotFound); ++i)
        if (NameOfChoice(TournamentRequestError(i)) == name) return TournamentRequestError(i);
    return TournamentRequestError::NoError;
}

// Ignores standings that arrive after their run was closed.
Routine AttemptsTournamentLeaderboardUpdater::SendRequest(
    std::shared_ptr<ITournamentStateRequest> asked, TournamentStateResult request) {
    const std::string run = services_.activation.FeatureID();
    co_yield ::Run(asked);
    request.value = asked;
    services_.lastRequestState.Save(NameOfChoice(asked->Error()));
    if (asked->HasError() || run != services_.activation.FeatureID()) co_return;
    if (std::exchange(leaderboardRunId_, run) != run) previousLeaderboard_ = nullptr;
    mostRecentLeaderboard_ = services_.leaderboards.BuildLeaderboardFromRequest(*asked);
    LeaderboardChanged.Raise();
}

Routine AttemptsTournamentLeaderboardUpdater::Join(TournamentStateResult request) {
    const std::string run = services_.activation.FeatureID();
    co_yield SendRequest(
        services_.requests.BuildJoinRequest(services_.activation.FeatureID(),
                                            services_.parameters.BuildJoinParameters(),
                                            Json::Table({}), RequestPriority::Interactive),
        request);
    if (request.value->HasError() || run != services_.activation.FeatureID()) co_return;
    services_.activation.SetHasJoinedTournament(request.value->TournamentId(),
                                                request.value->ProfileId());
    LeaderboardChanged.Raise();  // again, because the player only counts as joined from here on
    services_.analytics.SendJoined();
}

Routine AttemptsTournamentLeaderboardUpdater::JoinTournament(TournamentStateResult request) {
    return Join(std::move(request));
}

// Points that were won in the meantime stay marked as unsent.
Routine AttemptsTournamentLeaderboardUpdater::SubmitScore(int score,
                                                          TournamentStateResult request) {
    if (score == 0) co_return;
    const std::string run = services_.activation.FeatureID();
    co_yield SendRequest(services_.requests.BuildSubmitThenGetStatusRequest(
                             services_.activation.FeatureID(), Json::Table({{piecesKey, score}}),
                             RequestPriority::Default),
                         request);
    if (request.value->HasError() || run != services_.activation.FeatureID()) co_return;
    if (services_.progression.Score() <= score) services_.progression.ProgressionWasSubmitted();
    services_.activation.Save();
    services_.analytics.SendScoreCommitted(score);
}

Routine AttemptsTournamentLeaderboardUpdater::UpdateLeaderboard(TournamentStateResult request) {
    const std::string run = services_.activation.FeatureID();
    previousLeaderboard_ = MostRecentLeaderboard();
    if (services_.activation.TournamentShouldEnd()) {
        // Once players have seen the end, the service accepts no more points from them.
        const TournamentStateResult sent;
        if (services_.progression.HasUnsubmittedScore())
            co_yield SubmitScore(services_.progression.Score(), sent);
        if (sent.value && sent.value->HasNoAnswer()) {
            request.value = sent.value;
            co_return;
        }
        co_yield SendRequest(
            services_.requests.BuildPresentRequest(run, RequestPriority::Interactive), request);
        LogEnd(*request.value);
    } else if (services_.activation.HasJoinedTournament()) {
        if (services_.progression.HasUnsubmittedScore())
            co_yield SubmitScore(services_.progression.Score(), {});
        co_yield SendRequest(
            services_.requests.BuildStatusRequest(run, RequestPriority::Interactive), request);
    } else {
        co_yield Join(request);
    }
}

Routine AttemptsTournamentLeaderboardUpdater::UpdateLeaderboardStatus() {
    previousLeaderboard_ = MostRecentLeaderboard();
    if (services_.activation.HasJoinedTournament())
        co_yield SendRequest(services_.requests.BuildStatusRequest(services_.activation.FeatureID(),
                                                                   RequestPriority::Interactive),
                             {});
}

void AttemptsTournamentLeaderboardUpdater::LogEnd(const ITournamentStateRequest& request) const {
    const Board board = MostRecentLeaderboard();
    if (board && services_.responseResolver.GetResponseResultAsPresent(request) ==
                     PresentResponseResult::Presented)
        services_.analytics.SendEnded(board->GetUserScore(), board->GetUserRank());
}

// ---------------------------------------------------------------- for developers
static constexpr auto addFakeLeaderboardUsersKey =
    "AttemptsTournamentCommandHandlerAddFakeLeaderboardUsers";

void AttemptsTournamentCommandHandlerHelper::UseFakeLeaderboardUsers(bool use) {
    KorvanePlayerPrefs::SetBool(addFakeLeaderboardUsersKey, use);
}

bool AttemptsTournamentCommandHandlerHelper::ShouldAddFakeLeaderboardUsers() const {
    return KorvanePlayerPrefs::GetBool(addFakeLeaderboardUsersKey);
}

void AttemptsTournamentCommandHandlerHelper::AddFakeLeaderboardUsers(
    ITournamentLeaderboard& leaderboard) const {
    constexpr int count = 49, highest = 490;
    for (int i = 0; i < count; ++i)
        leaderboard.Entries().emplace_back("", highest - 10 * i + (i % 5 == 0 ? 10 : 0),
                                           EntryType::OtherUser,
                                           users_.MakeRandomNamedUser(Format("Test{0}", i)));
    leaderboard.CalculateRanks();
}
}  // namespace tournaments
