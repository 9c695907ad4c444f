// Chooses what seekers fly to.
#pragma once
#include "SeekerTargetSearcher.h"
#include "SeekerTargetedGoalClassifier.h"
#include "TargetedPiecesTracker.h"
#include "board/systems/ISystem.h"

// The removal callback captures this object's address, so the object must stay where it is.
class SeekersTargetEvaluationSystem final : public ISystem,
                                            public ITickableSystem,
                                            public IHashedSystem {
public:
    SeekersTargetEvaluationSystem(IGameBoard& gameBoard, const IGoalsTracker& goalsTracker);

    // Initialises the calculator that both searches and value queries go through.
    void Start() override { targetValueCalculator_.Init(); }
    // Makes the getter work out its values again, since the board may have changed since the last
    // tick.
    void Tick() override { targetValueGetter_.ForceRecalculate(); }
    // Lists just the tracker's state, not the searches or their rankings.
    void Members(MemberList& m) override { targetedPiecesTracker_.Members(m); }

    SeekerTarget GetBestTarget(const Piece& seeker, const Piece* payload) {
        return seekerTargetSearcher_.GetBestTarget(seeker, payload);
    }

    // The values for a seeker with this payload, or without any. Calculated separately, so running
    // searches keep their own values.
    TargetValues GetTargetValues(const Piece* payload = nullptr) {
        TargetValues values;
        // Without a seeker, the payload alone gives the formation, and a null payload leaves it
        // empty.
        targetValueCalculator_.Calculate(targetedGoalClassifier_,
                                         SeekerTargetSearcher::GetAttackFormation(nullptr, payload),
                                         nullptr, payload, values);
        return values;
    }

    int GetTargetValue(Coord at) const;

    std::string Explain(const Piece& piece, const Piece* payload) const {
        return targetValueCalculator_.Explain(piece, targetedGoalClassifier_, payload);
    }

    const ::TargetedPiecesTracker& TargetedPiecesTracker() const { return targetedPiecesTracker_; }

private:
    const Cells& cells_;
    ::TargetedPiecesTracker targetedPiecesTracker_;
    // Members are built in the order they are declared. The classifier connects to the tracker's
    // event, and the getter takes the calculator and classifier, so each must come after what it
    // uses.
    TargetValueCalculator targetValueCalculator_;
    SeekerTargetedGoalClassifier targetedGoalClassifier_;
    TargetValueGetter targetValueGetter_;
    SeekerTargetSearcher seekerTargetSearcher_;
    // Declared last, so it's destroyed before the searcher that its callback uses.
    Connection pieceRemoved_;
};
