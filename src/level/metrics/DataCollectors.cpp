/*
 * Keeps running counts that analytics events can read later. The two collectors of counts work
 * through handlers that they connect in their constructors: each event from the board raises one
 * counter, and the start of a new attempt clears them, so a reader gets the figures of the latest
 * attempt only. The collector for the main levels listens to nothing and holds what it read at its
 * last Refresh.
 */
#include "DataCollectors.h"

#include "board/play/IGameboardFacade.h"
#include "level/next/IEndOfContentLevels.h"

#include <numeric>

namespace {
constexpr std::string_view normalPiece = "n";

// A kind that was never counted has no entry and gives 0. Using find instead of operator[] leaves
// the map as it is, which matters because GetUniqueCombos returns the number of entries.
template <class Kind> int CountIn(const std::map<Kind, int>& counts, Kind kind) {
    const auto found = counts.find(kind);
    return found == counts.end() ? 0 : found->second;
}

template <class Kind> int SumOfCounts(const std::map<Kind, int>& counts) {
    return std::accumulate(counts.begin(), counts.end(), 0,
                           [](int sum, const auto& count) { return sum + count.second; });
}
}  // namespace

// ---------------------------------------------------------------- input
InputDataCollector::InputDataCollector(ILevelAttemptsEvents& attemptsEvents)
    : started_(attemptsEvents.NewAttemptStarted.Connect([this] { counts_ = {}; })),
      tapped_(attemptsEvents.InvalidTapOnPieceId.Connect([this](const std::string& id) {
          ++(id == normalPiece ? counts_.invalidTapsNormalPieces : counts_.invalidTapsOtherPieces);
      })),
      swapped_(attemptsEvents.InvalidSwap.Connect(
          [this](const PieceInfoDTO& from, const PieceInfoDTO& to) { ++CountOf(from, to); })) {}

int& InputDataCollector::CountOf(const PieceInfoDTO& from, const PieceInfoDTO& to) {
    // One piece other than a normal one is enough to leave colours aside: swapping "n" with "b"
    // counts as a swap with other pieces, even if both have the same colour.
    if (from.id != normalPiece || to.id != normalPiece)
        return counts_.invalidSwapsIncludingOtherPieces;
    return from.color == to.color ? counts_.invalidSwapsNormalSameColor
                                  : counts_.invalidSwapsNormalDifferentColor;
}

// ---------------------------------------------------------------- power pieces
PowerPiecesDataCollector::PowerPiecesDataCollector(ILevelAttemptsEvents& attemptsEvents)
    : started_(attemptsEvents.NewAttemptStarted.Connect([this] {
          powerPiecesMergedFromNormal_.clear();
          powerPieceCombos_.clear();
      })),
      merged_(attemptsEvents.PowerPieceCreatedFromNormalPieceMerge.Connect(
          [this](PowerPieceType type) { ++powerPiecesMergedFromNormal_[type]; })),
      combined_(attemptsEvents.PowerPieceComboTriggered.Connect(
          [this](PowerPieceComboType type) { ++powerPieceCombos_[type]; })) {}

int PowerPiecesDataCollector::GetPowerPiecesFromNormalMerge(PowerPieceType type) const {
    return CountIn(powerPiecesMergedFromNormal_, type);
}
int PowerPiecesDataCollector::GetPowerPieceCombos(PowerPieceComboType type) const {
    return CountIn(powerPieceCombos_, type);
}
int PowerPiecesDataCollector::GetTotalCountOfPiecesMergedAndCombos() const {
    return SumOfCounts(powerPiecesMergedFromNormal_) + GetTotalCountOfCombos();
}
int PowerPiecesDataCollector::GetTotalCountOfCombos() const {
    return SumOfCounts(powerPieceCombos_);
}

// ---------------------------------------------------------------- the main levels
void MainLevelDatabaseCollector::Refresh() {
    isLoopingMainLevels_ = reader_.IsLoopingLevels();
    // Turns an index into a number that counts from 1, so index 41 gives level 42.
    levelNumberReachedInMain_ = reader_.GetMainLevelDatabaseReachedIndex() + 1;
}
