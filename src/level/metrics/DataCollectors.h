// Count what analytics tells of a level: for each attempt, and for the player's place among all
// levels.
#pragma once
#include "ILevelAttemptsEvents.h"

#include <map>
#include <vector>

struct IEndOfContentLevelsPersistenceReader;

// Input that did nothing.
class InputDataCollector {
public:
    struct Counts {
        int invalidTapsNormalPieces = 0, invalidTapsOtherPieces = 0;
        int invalidSwapsNormalSameColor = 0, invalidSwapsNormalDifferentColor = 0;
        int invalidSwapsIncludingOtherPieces = 0;
    };

    explicit InputDataCollector(ILevelAttemptsEvents& attemptsEvents);
    const Counts& Get() const { return counts_; }

private:
    int& CountOf(const PieceInfoDTO& from, const PieceInfoDTO& to);

    Counts counts_;
    Connection started_, tapped_, swapped_;
};

// Power pieces that were made and swapped with each other. Those of no known kind count too.
class PowerPiecesDataCollector {
public:
    explicit PowerPiecesDataCollector(ILevelAttemptsEvents& attemptsEvents);

    int GetPowerPiecesFromNormalMerge(PowerPieceType type) const;
    int GetPowerPieceCombos(PowerPieceComboType type) const;
    int GetTotalCountOfPiecesMergedAndCombos() const;
    int GetTotalCountOfCombos() const;
    int GetUniqueCombos() const { return int(powerPieceCombos_.size()); }

private:
    std::map<PowerPieceType, int> powerPiecesMergedFromNormal_;
    std::map<PowerPieceComboType, int> powerPieceCombos_;
    Connection started_, merged_, combined_;
};

// Where the player stood among the main levels when a session began.
class MainLevelDatabaseCollector {
public:
    explicit MainLevelDatabaseCollector(IEndOfContentLevelsPersistenceReader& reader)
        : reader_(reader) {}

    void Refresh();
    bool IsLoopingMainLevels() const { return isLoopingMainLevels_; }
    int LevelNumberReachedInMain() const { return levelNumberReachedInMain_; }  // -1: not known yet

private:
    IEndOfContentLevelsPersistenceReader& reader_;
    bool isLoopingMainLevels_ = false;
    int levelNumberReachedInMain_ = -1;
};
