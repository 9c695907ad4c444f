/*
 * Loads a level, builds its board and publishes both, along with the play state and the metrics,
 * as custom data of the session. TryLoadingNextAvailableLevel has to succeed before Initialize,
 * which dereferences the board and the level info, and CompletedLevel in turn needs the play state
 * that Initialize creates. A board that can't be built is reported as a broken level and gives an
 * empty result.
 */
#include "LevelAttemptCore.h"

#include "board/level/LevelAsset.h"
#include "board/matching/IBoardInput.h"
#include "board/play/IGameboardAccess.h"
#include "board/play/IGameboardFacade.h"
#include "foundation/log/log.h"
#include "level/metrics/LevelMetrics.h"
#include "level/next/ILevelInfoFetcher.h"
#include "level/next/MovesAdjustment.h"
#include "level/session/GameboardGetter.h"
#include "level/session/ILevelSessionData.h"
#include "level/session/LevelEndAction.h"
#include "level/session/LevelPlayState.h"

LevelAttemptCore::LevelAttemptCore(const LevelAttemptCoreServices& services)
    : services_(services) {}

LevelAttemptCore::~LevelAttemptCore() = default;

std::unique_ptr<IGameboardFacade> LevelAttemptCore::CreateGameBoard() const {
    const ILumoraLevel& level = levelInfo_->LumoraLevel();
    const auto asset = level.LevelAsset();
    try {
        // Thrown so that a missing asset ends up in the same log entry as a board that fails to
        // build.
        if (!asset) throw std::runtime_error("TryLoadingNextAvailableLevel null LevelAsset");
        return services_.gameboardAccess.CreateGameBoard(
            asset.get(), &services_.difficulty,
            services_.movesAdjustment.CalculateAdjustment(*levelInfo_->LevelProxy()));
    } catch (const std::exception& problem) {
        Log::Error(LogCategory{"LevelAttempt"}, "The level {0} can't be played: {1}",
                   level.FileName(), problem.what());
    }
    // Tries again with a newly fetched asset while UseFallback returns true. The recursion ends
    // with a board, or with null once UseFallback returns false or the asset is null.
    return asset && asset->UseFallback() ? CreateGameBoard() : nullptr;
}

std::optional<LevelPlayingContext> LevelAttemptCore::TryLoadingNextAvailableLevel(
    ILevelSessionDataWriter& data) {
    levelInfo_ = services_.levelInfoFetcher.GetInfoForCurrentAvailableLevel();
    if (!levelInfo_) return {};
    gameboard_ = CreateGameBoard();
    if (!gameboard_) {
        ShowBrokenLevelError(levelInfo_->LumoraLevel().FileName());
        return {};
    }
    // Keeps the player from moving pieces until LevelAttemptFlow has its views ready and enables
    // input.
    gameboard_->BoardInput().DisableInput();
    data.AddCustomData<GameboardGetter>(
        std::make_shared<GameboardGetter>(GameboardGetter{*gameboard_}));
    data.AddCustomData<ILevelInfo>(levelInfo_);
    return levelInfo_->Context();
}

void LevelAttemptCore::Initialize(ILevelSessionDataWriter& data) {
    playState_ = std::make_shared<LevelPlayState>(*gameboard_, levelInfo_->LumoraLevel(),
                                                  levelInfo_->Context());
    metrics_ = std::make_shared<LevelMetrics>(*gameboard_, services_.inventory, services_.boosters);
    data.AddCustomData<ILevelPlayStateReader>(playState_);
    data.AddCustomData<ILevelMetricsReader>(metrics_);
    data.AddCustomData<LevelEndActionResult>(std::make_shared<LevelEndActionResult>());
}

bool LevelAttemptCore::CompletedLevel() const {
    return playState_->State() == LevelState::Completed;
}
