// Gives each seeker its target. Seekers that fly at the same time get different ones if possible.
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

    // A seeker keeps its target until the target is removed from the board.
    SeekerTarget GetBestTarget(const Piece& seeker, const Piece* payload);

    // What the seeker and its payload hit besides the target, as offsets from it.
    static RecycledList<Coord> GetAttackFormation(const Piece* seeker, const Piece* payload);

    void OnPieceRemoved(const Piece& piece);  // call for all pieces, not just seekers and targets

private:
    struct Search {
        const Piece* seeker;
        SeekerTarget target;
        RecycledList<TargetInfo> candidates;  // from its last full search, best first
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
