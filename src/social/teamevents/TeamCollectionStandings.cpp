#include "TeamCollectionStandings.h"

#include "TeamCollectionEvents.h"
#include "analytics/events/IAnalytics.h"
#include "persistence/device/IInternetConnectionStatus.h"
#include "persistence/store/KorvanePlayerPrefs.h"
#include "social/teams/ITeamUserAccount.h"
#include "social/teams/cloud/TeamSynchronizer.h"
#include "social/tournaments/common/TournamentFeature.h"

#include <algorithm>

using namespace tournaments;

// Must match the `total` of "team-collection" in service/subjects/Tournaments.cpp; otherwise, the
// service ignores the points.
static constexpr auto pointsKey = "points";

// ---------------------------------------------------------------- rows
TournamentLeaderboardEntry TeamCollectionEntryFactory::BuildLeaderboardEntryFromResponseEntry(
    const TournamentResponseEntry& responseEntry, EntryType entryType,
    TournamentLeaderboardEntry::User user) const {
    return {responseEntry.ProfileId, ReadPoints(responseEntry.ScoreObject, pointsKey), entryType,
            std::move(user)};
}

void TeamTournamentRankResolver::CalculateRanks(LeaderboardEntries& entries) const {
    std::ranges::stable_sort(entries, std::greater(), &TournamentLeaderboardEntry::Score);
    int rank = 0;
    for (TournamentLeaderboardEntry& entry : entries) entry.Rank = entry.SortingRank = ++rank;
}

// ---------------------------------------------------------------- analytics
template <class Event> Event TeamCollectionAnalytics::New() const {
    const auto state = run_.GetInstanceData();
    Event event;
    event.FeatureType = std::string(run_.handler.FeatureType());
    event.FeatureInstanceId = run_.GetFeatureId();
    event.TournamentId = state ? state->TournamentId : "";
    if constexpr (requires { event.TeamId; }) event.TeamId = state ? state->TeamJoined : "";
    return event;
}

void TeamCollectionAnalytics::LogJoinedTournament() const {
    analytics_.LogEvent(New<TeamCollectionJoinedEvent>());
}

void TeamCollectionAnalytics::LogScoreSubmitted(int score) const {
    auto event = New<TeamCollectionScoreCommittedEvent>();
    event.ScoreCommitted = score;
    analytics_.LogEvent(event);
}

void TeamCollectionAnalytics::LogStatusRequested(int individualScore, int teamScore,
                                                 int rank) const {
    auto event = New<TeamCollectionStatusRequestEvent>();
    event.IndividualScore = individualScore;
    event.TeamScore = teamScore;
    event.Rank = rank;
    analytics_.LogEvent(event);
}

void TeamCollectionAnalytics::LogErrorReceived(std::string requestType,
                                               const ITournamentRequest& request) const {
    const auto state = run_.GetInstanceData();
    analytics_.LogEvent(TournamentRequestErrorEvent(
        std::string(run_.handler.FeatureType()), state ? state->TournamentId : "",
        run_.GetFeatureId(), std::move(requestType), request));
}

// ---------------------------------------------------------------- joining
TeamCollectionStandings::TeamCollectionStandings(
    TeamCollectionRun& run, IAccount& account, IRequestFactory& requests,
    const IConfigGetter<TeamCollectionConfig>& config,
    const teams::ITeamUserAccount& teamUserAccount, teams::ITeamSynchronizer& teamSynchronizer,
    const IInternetConnectionStatus& connection, IAnalytics& analytics,
    IGameItemConsumerRegistry& consumers, ICloudSynchronizer& synchronizer)
    : run_(run),
      account_(account),
      teamUserAccount_(teamUserAccount),
      teamSynchronizer_(teamSynchronizer),
      connection_(connection),
      analytics_(analytics, run),
      cloud_(requests, account),
      cachingSettings_(config),
      validityChecker_(cachingSettings_, clock_),
      userFactory_(account) {
    consumers.Register(*this);
    synchronizer.RegisterCloudSynchronizable(*this, 0);
}

bool TeamCollectionStandings::WasJoinedByCurrentProfile() const {
    if (!run_.HasJoined()) return false;
    const std::string& joinedAs = run_.GetInstanceData()->JoinedProfileId;
    return joinedAs.empty() || joinedAs == teamUserAccount_.MyProfileId();
}

bool TeamCollectionStandings::IsCurrentTeamSameAsTournamentTeam() const {
    return WasJoinedByCurrentProfile() && teamUserAccount_.IsTeamMember() &&
           run_.GetInstanceData()->TeamJoined == teamUserAccount_.MyTeam().Id();
}

bool TeamCollectionStandings::SeemsToHaveLeft() const {
    return WasJoinedByCurrentProfile() && !IsCurrentTeamSameAsTournamentTeam();
}

void TeamCollectionStandings::LeaveRunOfOtherProfile() {
    const auto state = run_.GetInstanceData();
    if (!run_.IsOn() || !MustRejoin(state->JoinedProfileId, account_)) return;
    TeamCollectionState open;
    open.UnsubmittedPoints = state->UnsubmittedPoints;
    open.MilestonesClaimed = state->MilestonesClaimed;
    open.EndPaid = state->EndPaid;
    *state = open;
    leaderboard_ = nullptr;
    isEntryMissing_ = false;
    run_.Save();
}

// Fetches the team first, because the service enters the player with their current one. If this
// device noted an older team, the player would seem to have left it.
Routine TeamCollectionStandings::JoinTournament() {
    if (!run_.HasActiveFeature() || run_.HasJoined()) co_return;
    isEntryMissing_ = false;  // it may still be true from an earlier run
    const EnumeratorResult<teams::TeamSynchronizeResult> team;
    co_yield teamSynchronizer_.Synchronize(team);
    if (!team.value.Team.Exists() || !run_.HasActiveFeature() || run_.HasJoined()) co_return;
    const std::string feature = run_.GetFeatureId();
    const auto request = requests_.BuildJoinRequest(
        feature, Json::Table({}), Json::Table({{pointsKey, 0}}), RequestPriority::Interactive);
    co_yield request->Run();
    if (request->HasError()) co_return analytics_.LogErrorReceived("join", *request);
    const auto state = run_.GetInstanceData();
    if (!state || run_.GetFeatureId() != feature) co_return;  // the run has ended in the meantime
    state->TeamJoined = team.value.Team.Id();
    state->JoinedProfileId = teamUserAccount_.MyProfileId();
    state->TournamentId = request->TournamentId();
    state->HasNoPointsYet = true;
    run_.Save();
    analytics_.LogJoinedTournament();
}

// ---------------------------------------------------------------- the standings
bool TeamCollectionStandings::CanSendRequests() const {
    return run_.HasActiveFeature() && connection_.IsConnected() &&
           IsCurrentTeamSameAsTournamentTeam();
}

// The player may have joined on another device, with a team that this device doesn't know yet. Only
// the service knows whether they've really left.
Routine TeamCollectionStandings::FindJoinedTeam() {
    const auto isInDoubt = [this] {
        return SeemsToHaveLeft() && !run_.GetInstanceData()->PlayerLeftTeam;
    };
    if (!isInDoubt() || !connection_.IsConnected()) co_return;
    const EnumeratorResult<teams::TeamSynchronizeResult> team;
    co_yield teamSynchronizer_.Synchronize(team);
    if (!team.value.WasSuccessful || !isInDoubt()) co_return;
    run_.GetInstanceData()->PlayerLeftTeam = true;
    run_.Save();
}

Routine TeamCollectionStandings::UpdateLocalLeaderboard() {
    co_yield FindJoinedTeam();
    if (!CanSendRequests()) co_return;
    if (fiber_.IsTerminated()) fiber_.Start(FetchAndSubmit());
    while (!fiber_.IsTerminated()) co_yield NextStep;
}

Routine TeamCollectionStandings::FetchAndSubmit() {
    if (CanSendRequests()) co_yield Fetch();
    co_yield SubmitAll();
}

Routine TeamCollectionStandings::Fetch() {
    const EnumeratorResult<teams::TeamSynchronizeResult> team;
    co_yield teamSynchronizer_.Synchronize(team);
    isEntryMissing_ = false;
    if (!team.value.WasSuccessful || !team.value.Team.Exists()) co_return DiscardLeaderboard();
    // If there are points to send, cached standings aren't good enough: the new total is based on
    // the standings, and another device may have sent points in the meantime. The prizes aren't
    // based on cached standings either, because these may be from before the end.
    const bool isOver = !run_.IsOn();
    if (const auto state = run_.GetInstanceData();
        isOver || (state && state->UnsubmittedPoints > 0))
        cache_.Clear();
    const std::string run = run_.GetFeatureId();
    const auto request = requests_.BuildStatusRequest(run, RequestPriority::Interactive);
    co_yield request->Run();
    if (run_.GetFeatureId() != run) co_return;
    isEntryMissing_ = request->Error() == TournamentRequestError::TournamentNotFound;
    if (request->HasError()) analytics_.LogErrorReceived("status", *request);
    if (request->HasError() || !request->HasStandings()) co_return DiscardLeaderboard();
    const auto board = leaderboardFactory_.BuildLeaderboardFromRequest(*request);
    // Cached standings may be from before the player changed their name or face.
    for (TournamentLeaderboardEntry& row : board->Entries())
        if (row.IsLocalUser()) row.LeaderboardUser = userFactory_.MakeFromCachedLocalUser();
    AddMissingMembers(*board);
    leaderboard_ = board;
    leaderboardRunId_ = run;
    isLeaderboardFinal_ = isOver;
    analytics_.LogStatusRequested(board->GetUserScore(), board->GetTotalScore(),
                                  board->GetUserRank());
    CheckSentPointsArrived();
}

// Keeps the final standings, because the player may just be getting the prizes for them.
void TeamCollectionStandings::DiscardLeaderboard() {
    if (!isLeaderboardFinal_) leaderboard_ = nullptr;
}

bool TeamCollectionStandings::AreFinal() const {
    const auto state = run_.GetInstanceData();
    return state && GetLeaderboard() && (run_.IsOn() || isLeaderboardFinal_) &&
           state->UnsubmittedPoints == 0;
}

void TeamCollectionStandings::AddMissingMembers(ITournamentLeaderboard& board) const {
    LeaderboardEntries& rows = board.Entries();
    for (const teams::TeamUser& member : teamUserAccount_.MyTeam().GetMembers())
        if (std::ranges::find(rows, member.Id(), &TournamentLeaderboardEntry::ProfileId) ==
            rows.end())
            rows.emplace_back(member.Id(), 0, EntryType::OtherUser,
                              std::make_shared<LeaderboardUser>(member.Avatar(), member.Name()));
    board.CalculateRanks();
}

// Finds out whether the last total that was sent has arrived, even if its answer was missing. If
// the total isn't in the standings by now, it never arrived.
void TeamCollectionStandings::CheckSentPointsArrived() {
    const auto state = run_.GetInstanceData();
    if (!state || state->SentPoints == 0) return;
    if (GetOwnScore() >= state->SentTotal)
        state->UnsubmittedPoints = std::max(state->UnsubmittedPoints - state->SentPoints, 0);
    ForgetSentTotal();
}

// ---------------------------------------------------------------- points
std::expected<void, std::string> TeamCollectionStandings::CanConsumeGameItem(
    const GameItemAmount& item) const {
    if (item.id.item != TEAM_COLLECTION_POINTS)
        return std::unexpected("There is no team item \"" + item.id.item + "\"");
    if (!run_.IsOn()) return std::unexpected("There is no team event now");
    if (!IsCurrentTeamSameAsTournamentTeam() || run_.GetInstanceData()->PlayerLeftTeam)
        return std::unexpected("The player isn't taking part");
    return {};
}

std::expected<void, std::string> TeamCollectionStandings::TryConsumeGameItem(
    const GameItemAmount& item, const std::string&) {
    if (const auto can = CanConsumeGameItem(item); !can) return can;
    const auto state = run_.GetInstanceData();
    state->UnsubmittedPoints += item.amount;
    state->HasNoPointsYet = false;
    run_.Save();
    KorvanePlayerPrefs::WriteAtFrameEnd();
    if (fiber_.IsTerminated()) fiber_.Start(FetchAndSubmit());
    return {};
}

// Forgets the total that was sent. Otherwise, points from another device could be mistaken for its
// arrival.
void TeamCollectionStandings::ForgetSentTotal() {
    const auto state = run_.GetInstanceData();
    if (!state) return;
    state->SentTotal = state->SentPoints = 0;
    run_.Save();
}

// Gives up unsent points. The service only accepts them until a day after the end.
void TeamCollectionStandings::DiscardUnsentPoints() {
    const auto state = run_.GetInstanceData();
    if (!state) return;
    state->UnsubmittedPoints = state->SentTotal = state->SentPoints = 0;
    run_.Save();
}

// Points that are won during a request are sent with the next total. Each total is on the disk
// before it's sent. Otherwise, a game that was killed couldn't find out whether it has arrived.
Routine TeamCollectionStandings::SubmitAll() {
    while (CanSendRequests() && GetLeaderboard() && run_.GetInstanceData()->UnsubmittedPoints > 0) {
        const auto state = run_.GetInstanceData();
        const int points = state->UnsubmittedPoints, total = GetOwnScore() + points;
        state->SentTotal = total;
        state->SentPoints = points;
        run_.Save();
        const EnumeratorResult<WriteResult> saved;
        co_yield KorvanePlayerPrefs::WriteUnlessNewerElsewhere(saved);
        if (!saved.value.written) co_return ForgetSentTotal();
        const auto request = requests_.BuildSubmitScoreRequest(
            run_.GetFeatureId(), Json::Table({{pointsKey, total}}), RequestPriority::Interactive);
        co_yield request->Run();
        if (request->HasError()) {
            if (request->Error() == TournamentRequestError::SubmitWindowEnded)
                DiscardUnsentPoints();
            co_return analytics_.LogErrorReceived("submit", *request);
        }
        analytics_.LogScoreSubmitted(total);
        if (CanSendRequests()) co_yield Fetch();  // also checks whether the total has arrived
    }
}

Routine TeamCollectionStandings::Synchronize(EnumeratorResult<std::optional<bool>>) {
    return UpdateLocalLeaderboard();
}
