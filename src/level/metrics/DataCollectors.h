// Collectors of data for analytics events about levels: counts for each attempt, and the player's
// place in the main levels.
#pragma once
#include "ILevelAttemptsEvents.h"

#include <map>
#include <vector>

struct IEndOfContentLevelsPersistenceReader;

// Counts taps and swaps that did nothing.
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

// Counts power pieces that were made by matching normal pieces, and combos. Unknown kinds are
// included.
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

// The player's place in the main levels at the start of a session.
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
