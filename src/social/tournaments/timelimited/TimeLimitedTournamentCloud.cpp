#include "TimeLimitedTournamentCloud.h"

#include "FakePlayers.h"
#include "cloud/accounts/IAccount.h"
#include "foundation/collections/contains.h"
#include "level/next/IMainProgressionModel.h"
#include "social/tournaments/common/TournamentRewards.h"

#include <stdexcept>

namespace tournaments {
int TimeLimitedTournamentCloudCommandBase::Level() const {
    return s.mainProgression.GetProgress() + 1;
}

std::string TimeLimitedTournamentCloudCommandBase::GetRunKey() const {
    return s.retriever.FeatureID() + ' ' + s.retriever.TournamentBucketID();
}

Json TimeLimitedTournamentCloudCommandBase::CreateScoreParams() const {
    const Json stage = Json::Table({{"score", s.model.Score()},
                                    {"level", Level()},
                                    {"attempt", s.attempts.CurrentLevelAttempt()}});
    return Json::Table({{"stages", Json::List({stage})}});
}

static int ReadTotalScore(const ITournamentStateRequest& answer) {
    const auto entry = answer.Entry();
    const TournamentStages stages = entry ? ReadStages(entry->ScoreObject) : TournamentStages();
    return stages.empty() ? 0 : stages.back().score;
}

void TimeLimitedTournamentCloudCommandBase::ApplyStandings(
    const ITournamentStateRequest& request) const {
    const auto leaderboard = s.leaderboards.BuildLeaderboardFromRequest(request);
    s.model.SetLeaderboard(leaderboard);
    s.model.SetLastRank(s.model.Rank());
    s.model.SetRank(leaderboard->GetUserRank());
    s.model.SetSentScore(ReadTotalScore(request));
    if (request.Entry()) s.model.SetJoinedProfileIfMissing(request.ProfileId());
}

// The service's end time wins, even if the player has changed the clock.
void TimeLimitedTournamentCloudCommandBase::ApplyEndTime(const ITournamentRequest& request) const {
    const std::int64_t end = request.GetRawResponse()->EndAt();
    if (end > 0 && end != s.timeModel.TournamentEndTimestamp())
        s.timeModel.SetTournamentEndTimestamp(end);
}

// ---------------------------------------------------------------- joining
Routine TimeLimitedTournamentCloudJoinCommand::Execute(TournamentStateResult result) {
    const Json joinParams = Json::Table({{"tier", s.model.Tier()}, {"level", Level()}});
    const auto request = result.value = requests.BuildJoinRequest(
        s.retriever.FeatureID(), joinParams, CreateScoreParams(), RequestPriority::Interactive);
    const std::string run = GetRunKey();
    co_yield ::Run(request);
    if (request->HasError()) {
        s.analytics.LogErrorReceived("join", *request);
        co_return;
    }
    if (run != GetRunKey()) co_return;
    s.model.SetJoinedTournament(request->TournamentId(), request->ProfileId());
    s.model.SetLeaderboard(nullptr);  // it belongs to the previous run
    s.timeModel.SetTournamentEndTimestamp(request->GetRawResponse()->EndAt());
    s.analytics.LogJoinedTournament(Level(), s.model.Tier());
}

// ---------------------------------------------------------------- points
Routine TimeLimitedTournamentCloudSubmitCommand::Execute(TournamentStateResult result) {
    if (Score > 0) {
        s.model.SetLastScore(s.model.Score());
        s.model.UpdateScore(Score);
        s.model.UpdateLastScoreTimestamp();
    }
    const auto request = result.value = requests.BuildSubmitThenGetStatusRequest(
        s.retriever.FeatureID(), CreateScoreParams(), RequestPriority::Default);
    const std::string run = GetRunKey();
    co_yield ::Run(request);
    if (request->HasError()) {
        s.analytics.LogErrorReceived("submit", *request);
        co_return;
    }
    if (run != GetRunKey() || !request->HasStandings()) co_return;
    ApplyEndTime(*request);
    ApplyStandings(*request);
    s.analytics.LogScoreSubmitted(s.model.Score(), s.model.Rank(), Level());
}

// ---------------------------------------------------------------- standings
static std::vector<std::string> CollectProfileIds(const TournamentEntries& entries) {
    std::vector<std::string> ids;
    if (!entries) return ids;
    for (const TournamentResponseEntry& entry : *entries)
        if (!Contains(ids, entry.ProfileId)) ids.push_back(entry.ProfileId);
    return ids;
}

Routine TimeLimitedTournamentCloudStatusCommand::Execute(TournamentStateResult result) {
    const auto request = result.value =
        requests.BuildStatusRequest(s.retriever.FeatureID(), RequestPriority::Interactive);
    const std::string run = GetRunKey();
    co_yield ::Run(request);
    if (request->HasError()) {
        s.analytics.LogErrorReceived("status", *request);
        co_return;
    }
    if (run != GetRunKey() || !request->HasStandings()) co_return;
    if (!s.model.RankPresented()) {
        s.model.SetRankPresented();
        s.model.SetJoinedProfiles(CollectProfileIds(request->Entries()));
    }
    ApplyEndTime(*request);
    ApplyStandings(*request);
    const int known = s.model.Leaderboard()->GetUserScore();
    if (s.model.Score() < known) s.model.SetScore(known);
    s.analytics.LogStatusRequested(s.model.Score(), s.model.Rank());
}

// The rank comes from this answer, because an earlier one may be from before the end.
Routine TimeLimitedTournamentCloudEndCommand::Execute(TournamentStateResult result) {
    if (s.model.FinalRankPresented()) co_return;
    const auto request =
        requests.BuildPresentRequest(s.retriever.FeatureID(), RequestPriority::Interactive);
    result.value = request;
    const std::string run = GetRunKey();
    co_yield ::Run(request);
    if (request->HasError()) s.analytics.LogErrorReceived("present", *request);
    if (run != GetRunKey()) co_return;
    const bool hasNoEntry =
        request->Error() == TournamentRequestError::TournamentNotFound ||
        (!request->HasError() && request->PresentResult() == PresentResponseResult::NoValidEntry);
    const std::string& profileId = s.account.GetProfile().Id;
    if (hasNoEntry && s.retriever.HasNoPrizeFor(profileId)) s.model.SetNothingToClaim(profileId);
    if (request->HasError() || !request->Entry() || !request->HasStandings() ||
        !RewardValidator().IsValidResponseResult(request->PresentResult()))
        co_return;
    ApplyStandings(*request);
    s.model.SetFinalRankPresented();
    s.analytics.LogTournamentEnd(s.model.Score(), s.model.Rank());
}

// ---------------------------------------------------------------- sending the commands
ITournamentRequestFactory& TimeLimitedTournamentCloudCommandFactory::Requests() const {
    if (!requestFactory_)
        throw std::logic_error(
            "ITimeLimitedTournamentRequestFactory has not been injected into "
            "TimeLimitedTournamentCloudCommandFactory");
    return *requestFactory_;
}

Routine TimeLimitedTournamentCloud::JoinTournament(TournamentStateResult requestResult) {
    const auto command = commands_.Create<TimeLimitedTournamentCloudJoinCommand>();
    co_yield command->Execute(requestResult);
}

Routine TimeLimitedTournamentCloud::SubmitScore(int score, TournamentStateResult requestResult) {
    ++runningSubmissions_;
    co_yield OnExit([this] { --runningSubmissions_; });
    const auto command = commands_.Create<TimeLimitedTournamentCloudSubmitCommand>();
    command->Score = score;
    co_yield command->Execute(requestResult);
}

// Waits for totals that are being sent, because they may be all that was missing.
Routine TimeLimitedTournamentCloud::SendMissingPoints(TournamentStateResult requestResult) {
    while (runningSubmissions_ > 0) co_yield NextStep;
    if (!model_.IsScoreSent()) co_yield SubmitScore(0, requestResult);
}

Routine TimeLimitedTournamentCloud::UpdateLeaderboard(TournamentStateResult requestResult) {
    const auto command = commands_.Create<TimeLimitedTournamentCloudStatusCommand>();
    co_yield command->Execute(requestResult);
    const auto answer = requestResult.value;
    if (answer && !answer->HasError() && model_.IsRunning())
        co_yield SendMissingPoints(requestResult);
}

// Once players have seen the end, the service accepts no more points from them. So the end isn't
// requested if the last total got no answer.
Routine TimeLimitedTournamentCloud::EndTournament(TournamentStateResult requestResult) {
    const TournamentStateResult sent;
    if (!model_.FinalRankPresented()) co_yield SendMissingPoints(sent);
    if (sent.value && sent.value->HasNoAnswer()) {
        requestResult.value = sent.value;
        co_return;
    }
    const auto command = commands_.Create<TimeLimitedTournamentCloudEndCommand>();
    co_yield command->Execute(requestResult);
}
}  // namespace tournaments
