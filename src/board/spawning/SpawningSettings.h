// The settings for new pieces that are the same in all levels.
#pragma once
#include "board/definitions/GameBoardSettings.h"
#include "board/model/MatchColors.h"
#include "foundation/collections/contains.h"

// A spawner that is added to all others once the goals are complete.
struct AdditionalTopSpawner {
    std::string piece;
    MatchColors colour = MatchColors::None;
    int numPieceBeforeEnabling = 0;  // starts after this many new pieces; 0: never

    void Members(MemberList& m) {
        m("piece", piece);
        m("colour", colour);
        m("numPieceBeforeEnabling", numPieceBeforeEnabling);
    }
};

struct SpawningSettings final : SettingsBlock {
    std::vector<std::string> canSpawnAfterGoalsComplete;  // ids of pieces
    std::vector<AdditionalTopSpawner> additionalTopSpawnersAfterLevelComplete;
    int forcedColorsPieceLimit = 5;  // how many share a colour per turn while matches are forced

    void Members(MemberList& m) override {
        m("canSpawnAfterGoalsComplete", canSpawnAfterGoalsComplete);
        m("additionalTopSpawnersAfterLevelComplete", additionalTopSpawnersAfterLevelComplete);
        m("forcedColorsPieceLimit", forcedColorsPieceLimit);
    }

    bool CanPieceSpawnAfterGoalsComplete(std::string_view pieceId) const {
        return Contains(canSpawnAfterGoalsComplete, pieceId);
    }
};
