/*
 * Picks a piece for each seeker and remembers the choice with the ranking behind it. A full search
 * takes the cells' values from the shared getter, shuffles and sorts them, and keeps the pieces
 * that may still be targeted. Picks are counted in the tracker, which the sort, the overkill check
 * and the goal classifier consult, so a search depends on the ones before it. Removed pieces must
 * be reported, because that frees a seeker to choose again.
 */
#include "SeekerTargetSearcher.h"

#include "SeekerTargetedGoalClassifier.h"
#include "TargetedPiecesTracker.h"
#include "board/attacks/IAttackFormation.h"
#include "board/model/ShuffleUtility.h"
#include "board/systems/IGameBoard.h"
#include "foundation/collections/contains.h"

#include <algorithm>
#include <numeric>
#include <ranges>

SeekerTargetSearcher::SeekerTargetSearcher(IGameBoard& gameBoard,
                                           SeekerTargetedGoalClassifier& targetedGoalClassifier,
                                           TargetedPiecesTracker& targetedPiecesTracker,
                                           const TargetValueCalculator& targetValueCalculator,
                                           TargetValueGetter& targetValueGetter)
    : cells_(gameBoard.Cells()),
      random_(gameBoard.CreateRandom()),
      targetedGoalClassifier_(targetedGoalClassifier),
      targetedPiecesTracker_(targetedPiecesTracker),
      targetValueCalculator_(targetValueCalculator),
      targetValueGetter_(targetValueGetter) {}

// The reference points into the list, so don't keep it while searches are added or erased.
auto SeekerTargetSearcher::SearchOf(const Piece& seeker) -> Search& {
    const auto found = std::ranges::find(currentSeekerTargets_, &seeker, &Search::seeker);
    if (found != currentSeekerTargets_.end()) return *found;
    return currentSeekerTargets_.emplace_back(&seeker);
}

// ---------------------------------------------------------------- the best target
static TargetInfo FirstOnBoard(std::span<const TargetInfo> candidates) {
    for (const TargetInfo& candidate : candidates)
        if (candidate.piece->Cell()) return candidate;
    return {};
}

// If its target has been removed, a seeker takes the next one of its old ranking, as long as that
// still has a value. Only the first target of a full search is counted as targeted.
SeekerTarget SeekerTargetSearcher::GetBestTarget(const Piece& seeker, const Piece* payload) {
    Search& search = SearchOf(seeker);
    if (search.target.target) return search.target;
    // The piece must be in a cell. FirstOnBoard and CanBecomeTarget see to that.
    const auto aimAt = [&search](Piece& piece) {
        return search.target = {&piece, piece.Cell()->coord};
    };
    // This must be a copy, because RankCandidates clears the list it comes from.
    const TargetInfo previous = FirstOnBoard(search.candidates);
    if (previous.piece) {
        if (DoesTargetStillHaveValue(previous, seeker, payload)) return aimAt(*previous.piece);
        targetedPiecesTracker_.DecreaseCounter(*previous.piece);
    }
    RankCandidates(search.candidates, seeker, payload);
    // The cell isn't stored in the search, so the next call tries a full search again.
    if (search.candidates.empty()) return {nullptr, FirstEnabledCell()};
    TargetInfo& best = search.candidates.front();
    // If nothing is worth more than 0, the earlier piece becomes the target again and its counter
    // isn't raised. Without one, even a best value of 0 or less is taken and counted.
    if (best.value <= 0 && previous.piece)
        best = previous;
    else
        targetedPiecesTracker_.IncreaseCounter(*best.piece);
    return aimAt(*best.piece);
}

bool SeekerTargetSearcher::DoesTargetStillHaveValue(const TargetInfo& target, const Piece& seeker,
                                                    const Piece* payload) const {
    // The value from the last ranking is tested first, so a piece that had none is refused without
    // a calculation. With a payload, that old value is enough.
    return target.value > 0 &&
           (payload || targetValueCalculator_.Calculate(*target.piece, targetedGoalClassifier_,
                                                        &seeker, nullptr) > 0);
}

Coord SeekerTargetSearcher::FirstEnabledCell() const {
    for (const Coord at : cells_.IterateLocations(CellsFilter::OnlyEnabledCells))
        if (cells_.HasCell(at, CellsFilter::OnlyEnabledCells)) return at;
    return {};
}

// ---------------------------------------------------------------- a full search
RecycledList<Coord> SeekerTargetSearcher::GetAttackFormation(const Piece* seeker,
                                                             const Piece* payload) {
    RecycledList<Coord> formation;
    // Either may be null. A payload with (0,0) and (1,0) and a seeker with (1,0) and (0,1) give
    // (1,0) and (0,1).
    for (const Piece* const piece : {payload, seeker}) {
        const auto* const attack =
            piece ? piece->Definition().FindComponentImplementing<IAttackFormation>() : nullptr;
        if (!attack) continue;
        for (const Coord offset : attack->GetFormation())
            if (offset != Coord::Zero && !Contains(formation, offset)) formation.push_back(offset);
    }
    return formation;
}

void SeekerTargetSearcher::RankCandidates(RecycledList<TargetInfo>& candidates, const Piece& seeker,
                                          const Piece* payload) {
    auto& values =
        targetValueGetter_.Get(GetAttackFormation(&seeker, payload), &seeker, payload).cells;
    ShuffleAndSort(values);
    candidates.clear();
    candidates.reserve(values.size());
    for (const TargetValue& value : values)
        for (const TargetInfo& info : value.pieces) {
            // An overkill piece ends its cell, though pieces listed before it stay in. One that
            // merely can't become a target is skipped alone.
            if (targetedPiecesTracker_.IsHittingTargetOverkill(*info.piece)) break;
            if (CanBecomeTarget(*info.piece)) candidates.push_back(info);
        }
}

// The best come first. If values are equal, cells that are already targets come last. This is a
// radix sort, which is the fastest way with so few different values.
static void SortByValue(RecycledList<TargetValue>& values) {
    // minmax needs at least one element.
    if (values.empty()) return;
    // Doubling leaves room for the flag between two values: 5 gives -10, or -9 if targeted, and 4
    // gives -8.
    const auto rank = [](const TargetValue& value) { return -2L * value.value + value.isTargeted; };
    const auto [best, worst] = std::ranges::minmax(values | std::views::transform(rank));
    RecycledList<TargetValue> sorted(values.size());
    constexpr int digits = 256;
    // One pass for each byte of the range, lowest first. A range of 300 takes two passes. If all
    // ranks are equal there is none, and the shuffled order stays.
    for (int shift = 0; (worst - best) >> shift; shift += 8) {
        const auto digit = [&](const TargetValue& value) {
            return std::size_t((rank(value) - best) >> shift) % digits;
        };
        std::size_t places[digits + 1] = {};
        // Counting one place higher turns the sums into start positions: with digits 0, 0 and 2,
        // digit 0 starts at 0 and digit 2 at 2.
        for (const TargetValue& value : values) ++places[digit(value) + 1];
        std::partial_sum(places, std::end(places), places);
        // Going forwards keeps equal digits in their order, which later passes and the shuffle
        // rely on.
        for (const TargetValue& value : values) sorted[places[digit(value)]++] = value;
        values.swap(sorted);
    }
}

// Equal values are in random order. The list is shared, and each search starts with the order that
// the last one left. Replays depend on that.
void SeekerTargetSearcher::ShuffleAndSort(RecycledList<TargetValue>& values) {
    ShuffleUtility::Shuffle(values, *random_);
    // Marks may be left from an earlier search, so they are set anew before the sort reads them.
    for (TargetValue& value : values)
        value.isTargeted = targetedPiecesTracker_.IsTarget(*value.target);
    SortByValue(values);
}

bool SeekerTargetSearcher::CanBecomeTarget(const Piece& piece) const {
    return (piece.Definition().hitFlags & HitType::Power) != HitType::None && piece.Cell() &&
           !targetedGoalClassifier_.IsAlreadyTargetedToCompleteGoal(piece);
}

// ---------------------------------------------------------------- removed pieces
// If a seeker is removed, its target is no longer counted as one, even if other seekers fly there
// too.
void SeekerTargetSearcher::OnPieceRemoved(const Piece& piece) {
    bool hasChanged = targetedPiecesTracker_.Remove(piece);
    // The candidates stay, so GetBestTarget can go on to the next one.
    for (Search& search : currentSeekerTargets_)
        if (search.target.target == &piece) search.target = {};
    const auto own = std::ranges::find(currentSeekerTargets_, &piece, &Search::seeker);
    if (own != currentSeekerTargets_.end()) {
        if (own->target.target) targetedPiecesTracker_.Remove(*own->target.target);
        currentSeekerTargets_.erase(own);
        hasChanged = true;
    }
    // Goal hits are counted from the tracker's pieces, so they would be out of date without this.
    if (hasChanged) targetedGoalClassifier_.UpdateTargets();
}
