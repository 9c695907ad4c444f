// Gives each seeker its target, and spreads those of one moment over different ones.
#pragma once
#include "SeekerTarget.h"
#include "TargetValueGetter.h"

class SeekerTargetedGoalClassifier;
class TargetedPiecesTracker;

class SeekerTargetSearcher {
public:
    SeekerTargetSearcher(IGameBoard& gameBoard,
                         SeekerTargetedGoalClassifier& targetedGoalClassifier,
                         TargetedPiecesTracker& targetedPiecesTracker,
                         const TargetValueCalculator& targetValueCalculator,
                         TargetValueGetter& targetValueGetter);

    // A seeker keeps its target until that leaves the board.
    SeekerTarget GetBestTarget(const Piece& seeker, const Piece* payload);

    // What else is hit besides the target, from there: by the seeker, and by what it carries.
    static RecycledList<Coord> GetAttackFormation(const Piece* seeker, const Piece* payload);

    void OnPieceRemoved(const Piece& piece);  // a seeker, a target, or any other

private:
    struct Search {
        const Piece* seeker;
        SeekerTarget target;
        RecycledList<TargetInfo> candidates;  // of its last full search, the best first
    };

    Search& SearchOf(const Piece& seeker);
    bool DoesTargetStillHaveValue(const TargetInfo& target, const Piece& seeker,
                                  const Piece* payload) const;
    void RankCandidates(RecycledList<TargetInfo>& candidates, const Piece& seeker,
                        const Piece* payload);
    void ShuffleAndSort(RecycledList<TargetValue>& values);
    bool CanBecomeTarget(const Piece& piece) const;
    Coord FirstEnabledCell() const;

    const Cells& cells_;
    const std::unique_ptr<IRandom> random_;
    SeekerTargetedGoalClassifier& targetedGoalClassifier_;
    TargetedPiecesTracker& targetedPiecesTracker_;
    const TargetValueCalculator& targetValueCalculator_;
    TargetValueGetter& targetValueGetter_;
    RecycledList<Search> currentSeekerTargets_;  // of all seekers in flight
};
