#include "TimeLimitedTournamentModel.h"

#include "persistence/device/IInternetConnectionStatus.h"

namespace tournaments {
std::shared_ptr<TimeLimitedTournamentModelBase::Record> TimeLimitedTournamentModelBase::Data()
    const {
    const auto data = retriever.GetCommonInstanceCustomData();
    return data ? data : std::make_shared<Record>();
}

// ---------------------------------------------------------------- time
bool TimeLimitedTournamentTimeModel::TournamentFinished() const {
    const std::int64_t end = TournamentEndTimestamp();
    return end > 0 && retriever.Now() > end;
}

std::int64_t TimeLimitedTournamentTimeModel::TournamentJoinWindowEndTime() const {
    const auto run = retriever.GetFeatureData();
    return run ? run->CorrectedEndUnixTime() - TournamentDurationMinutes() * std::int64_t(60) : 0;
}

// ---------------------------------------------------------------- the player
bool TimeLimitedTournamentModel::TournamentInProgress() const {
    return IsRunning() &&
           (connection_.IsConnected() || leaderboardParams_.MaxOtherRealPlayers() < 1);
}

void TimeLimitedTournamentModel::SetJoinedTournament(const std::string& bucketId,
                                                     const std::string& profileId) {
    const auto data = Data();
    data->JoinedInstanceId = retriever.FeatureID();
    data->JoinedProfileId = profileId;
    data->TournamentBucketId = bucketId;
    Save();
}

void TimeLimitedTournamentModel::SetNothingToClaim(const std::string& profileId) {
    const auto data = Data();
    data->HasClaimedTournamentReward = true;
    data->ForgetOtherProfiles(profileId);
    Save();
}

void TimeLimitedTournamentModel::ResetTournament() {
    const auto data = Data();
    data->JoinedInstanceId.clear();
    data->TournamentBucketId.clear();
    data->JoinedProfiles.clear();
    Save();
}
}  // namespace tournaments
