// Facts about levels that the game needs before it reads their files. The build collects them.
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
    std::vector<std::string> pieceIdsInLevel;  // each only once
    bool hasTutorial = false;

    void Members(MemberList& m) {
        m("difficulty", difficulty);
        m("levelType", levelType);
        m("goals", goals);
        m("pieceIdsInLevel", pieceIdsInLevel);
        m("hasTutorial", hasTutorial);
    }
};

// The first level that has a certain piece or mechanic.
struct PieceIdIntroductionIndex {
    std::string id;
    int index = 0;

    void Members(MemberList& m) {
        m("id", id);
        m("index", index);
    }
};

// Metadata of a whole database. Levels in tracks aren't included.
struct LevelAssetDatabaseMetaData {
    std::vector<PieceIdIntroductionIndex> pieceIntroductionIndices;
    // The first levels with other mechanics, by the ids in the levels' files:
    // "TimedLevelFeatureData", or "CTPTL" for portals.
    std::vector<PieceIdIntroductionIndex> mechanicIntroductionIndices;
    std::deque<bool> levelsWithTutorialIndices;  // levels without an entry have no tutorial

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
