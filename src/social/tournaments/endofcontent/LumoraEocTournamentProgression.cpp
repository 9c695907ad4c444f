#include "LumoraEocTournamentProgression.h"

#include "level/next/IEndOfContentLevels.h"
#include "level/next/IMainProgressionModel.h"
#include "level/next/LevelInfo.h"

namespace tournaments {
std::shared_ptr<const ILumoraLevel> LumoraEocTournamentLevelProvider::GetLevel() const {
    const auto next = endOfContentLevels_.GetNext();
    return next ? CreateMainLevel(*next, mainProgression_.GetProgress() + 1) : nullptr;
}

void LumoraEocTournamentProgression::UpdateScore(int newScore) {
    if (const AttemptsTournamentRun run = activation.GetInstanceCustomData())
        run->Score = std::max(run->Score, newScore);
}

Routine LumoraEocTournamentLeaderboardUpdater::Synchronize(Routine update,
                                                           TournamentStateResult request) {
    const std::string run = activation_.FeatureID();
    co_yield update;
    if (!request.value || request.value->HasError() || run != activation_.FeatureID()) co_return;
    const auto own = request.value->Entry();
    const AttemptsTournamentRun data = activation_.GetInstanceCustomData();
    if (!own || !data) co_return;
    progression_.UpdateScore(ReadPiecePoints(own->ScoreObject));
    if (data->JoinedProfileId.empty())
        data->JoinedProfileId = own->ProfileId;  // joined with an older version
}
}  // namespace tournaments
