// What new pieces go by besides the level.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/model/MatchColors.h"
#include "foundation/collections/contains.h"

// Comes in on top of all else once the goals are complete.
struct AdditionalTopSpawner {
    std::string piece;
    MatchColors colour = MatchColors::None;
    int numPieceBeforeEnabling = 0;  // so many pieces after completion it begins

    void Members(MemberList& m) {
        m("piece", piece);
        m("colour", colour);
        m("numPieceBeforeEnabling", numPieceBeforeEnabling);
    }
};

struct SpawningSettings final : SettingsBlock {
    std::vector<std::string> canSpawnAfterGoalsComplete;  // ids of pieces
    std::vector<AdditionalTopSpawner> additionalTopSpawnersAfterLevelComplete;
    int forcedColorsPieceLimit = 5;  // that share a colour in one turn, while matches are forced

    void Members(MemberList& m) override {
        m("canSpawnAfterGoalsComplete", canSpawnAfterGoalsComplete);
        m("additionalTopSpawnersAfterLevelComplete", additionalTopSpawnersAfterLevelComplete);
        m("forcedColorsPieceLimit", forcedColorsPieceLimit);
    }

    bool CanPieceSpawnAfterGoalsComplete(std::string_view pieceId) const {
        return Contains(canSpawnAfterGoalsComplete, pieceId);
    }
};
