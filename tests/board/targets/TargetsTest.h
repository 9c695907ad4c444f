// Boards on which the test decides what a piece is worth.
#pragma once
#include "board/BoardFrom.h"
#include "board/targets/SeekersTargetEvaluationSystem.h"
#include "board/targets/TargetEvaluators.h"

#include <gtest/gtest.h>

inline BoardAssets AssetsThatValue(std::string_view evaluators, std::string_view pieces = "") {
    BoardAssets assets = AssetsWith(pieces);
    assets.settings =
        GameBoardSettings::Read(
            FileSystem::ReadAllText(SOURCE_FOLDER "/content/EngineSettings.json").value())
            .value();
    assets.settings.Add<TargetEvaluators>() = TargetEvaluators::Read(evaluators).value();
    return assets;
}

inline SeekersTargetEvaluationSystem& TargetsOf(const Board& board) {
    return *board->GetSystem<SeekersTargetEvaluationSystem>();
}
