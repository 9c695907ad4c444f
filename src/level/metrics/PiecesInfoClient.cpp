#include "PiecesInfoClient.h"

#include "level/databases/ILevelAssetDatabase.h"
#include "level/databases/LevelMetaData.h"
#include "level/next/ILevelInfo.h"
#include "level/next/IMainProgressionModel.h"
#include "level/session/ILevelSessionData.h"

std::vector<std::string> PowerPiecesInfo::UnlockedPregameBoosterIds(int mainProgression) {
    const bool isAll = mainProgression > 4;
    if (iteratedBoosterPieces_ && isAll) return {};
    iteratedBoosterPieces_ = isAll;
    std::vector<std::string> ids{"s"};
    if (mainProgression >= 2) ids.insert(ids.end(), {"v", "h"});
    if (mainProgression >= 3) ids.emplace_back("b");
    if (mainProgression >= 4) ids.emplace_back("m");
    return ids;
}

std::vector<std::string> PiecesInfoExtractor::ExtractPieceIdsFromPlayedLevelData(
    const ILevelSessionData& data) {
    const auto* const info = data.GetCustomData<ILevelInfo>();
    const auto* const proxy = info ? info->LevelAssetProxy() : nullptr;
    const LevelMetaData* const level = proxy ? proxy->MetaData() : nullptr;
    if (!level) return {};
    std::vector<std::string> ids = level->pieceIdsInLevel;
    for (auto& id : powerPiecesInfo_.UnlockedPregameBoosterIds(info->LumoraLevel().LevelNumber()))
        ids.push_back(std::move(id));
    return ids;
}

void PiecesInfoInitializer::Initialize(IPiecesInfo& info) {
    if (info.NumberOfExposedPieces() != 0) return;
    const LevelAssetDatabaseMetaData* const levels = databaseGetter_.Get("main").MetaData();
    if (!levels) return;
    const int progress = mainProgression_.GetProgress();
    std::vector<std::string> ids;
    for (const auto& [id, index] : levels->pieceIntroductionIndices)
        if (index + 1 < progress) ids.push_back(id);
    for (auto& id : powerPiecesInfo_.UnlockedPregameBoosterIds(progress))
        ids.push_back(std::move(id));
    info.PersistPiecesExposure(ids);
}
