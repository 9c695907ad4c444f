// What is known of levels without reading them. The build writes it.
#pragma once
#include "board/level/LevelBasicData.h"
#include "board/model/MatchColors.h"

#include <deque>
#include <string>
#include <vector>

struct GoalMetaData {
    std::string pieceId;
    int amount = 0;
    MatchColors color{};

    void Members(MemberList& m) {
        m("pieceId", pieceId);
        m("amount", amount);
        m("color", color);
    }
};

struct LevelMetaData {
    LevelDifficulty difficulty{};
    LevelType levelType{};
    std::vector<GoalMetaData> goals;
    std::vector<std::string> pieceIdsInLevel;  // once each
    bool hasTutorial = false;

    void Members(MemberList& m) {
        m("difficulty", difficulty);
        m("levelType", levelType);
        m("goals", goals);
        m("pieceIdsInLevel", pieceIdsInLevel);
        m("hasTutorial", hasTutorial);
    }
};

// The level that first has a piece, or something else that is new.
struct PieceIdIntroductionIndex {
    std::string id;
    int index = 0;

    void Members(MemberList& m) {
        m("id", id);
        m("index", index);
    }
};

// Of a whole database. Levels of tracks don't count.
struct LevelAssetDatabaseMetaData {
    std::vector<PieceIdIntroductionIndex> pieceIntroductionIndices;
    // What a level has besides its pieces, by the ids in its document: "TimedLevelFeatureData",
    // and for portals "CTPTL".
    std::vector<PieceIdIntroductionIndex> mechanicIntroductionIndices;
    std::deque<bool> levelsWithTutorialIndices;  // what has no entry has no tutorial

    bool HasTutorial(int index) const {
        return std::size_t(index) < levelsWithTutorialIndices.size() &&
               levelsWithTutorialIndices[std::size_t(index)];
    }

    void Members(MemberList& m) {
        m("pieceIntroductionIndices", pieceIntroductionIndices);
        m("mechanicIntroductionIndices", mechanicIntroductionIndices);
        m("levelsWithTutorialIndices", levelsWithTutorialIndices);
    }
};
