// After some hits, a launcher paints a few ordinary pieces in its colour. By default, it's switched
// off when its goal has enough of them.
#pragma once
#include "LauncherState.h"
#include "board/attacks/IAttackSystem.h"
#include "board/definitions/PieceComponent.h"
#include "board/definitions/TargetEvaluator.h"
#include "board/goals/IGoalsTracker.h"
#include "board/model/PieceBusyness.h"
#include "board/model/PieceTrackingList.h"
#include "board/systems/ISystem.h"
#include "foundation/fibers/fiber_runner.h"

struct Launcher final : ComponentWithState<LauncherState> {
    std::string pieceToReplace;  // the id of the pieces that it paints
    bool disableAfterGoalIsReached = true;
    // GameBoard/Pieces/launcher has no animations for more than 3 hits.
    int hitsNeededToSpawn = 3, spawnAmount = 3;
    MatchColors colorToSpawn = MatchColors::Pink;

    void Members(MemberList& m) override;
    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions& all) const override;

protected:
    void SetInitialState(LauncherState& state) const override;
};

class LauncherGoalTracking {
public:
    LauncherGoalTracking(IGoalsTracker& goalsTracker, Cells& cells)
        : goalsTracker_(goalsTracker), cells_(cells) {}

    // Also true if there are enough pieces for the goal on the board.
    bool HasReachedGoal(const LauncherState& state, const Launcher& launcher) const;

private:
    bool HasEnoughPiecesOnBoardToCompleteGoal(const IGoalData& goal) const;

    IGoalsTracker& goalsTracker_;
    Cells& cells_;
};

// Counts the hits and paints pieces.
class LauncherDamaging {
public:
    // For the launcher, and for the pieces that its paint is flying to.
    struct BusyState final : IBusyState {};

    explicit LauncherDamaging(IGameBoard& gameBoard);
    ~LauncherDamaging();
    void Tick() { fiberRunner_.Step(); }
    bool IsBusy() const { return !fiberRunner_.IsDone(); }

private:
    void OnPieceHit(const HitInfo& hit);
    void SpawnPieces(LauncherState& state, const Launcher& launcher);
    std::vector<Piece*> CollectReplaceablePieces(const std::string& pieceId,
                                                 MatchColors colourToLeaveOut) const;
    void PickRandom(int amount, std::vector<Piece*>& pieces);
    Routine DelayedPieceReplacing(LauncherState* state);
    Piece* ReplacePiece(Piece& old, MatchColors colour);

    Pieces& pieces_;
    const std::unique_ptr<IRandom> random_;
    FiberRunner fiberRunner_{FiberBucket::Manual};  // a scrolling board doesn't wait for this
    const Connection pieceHit_;
};

// Switches off launchers whose goal needs no more pieces.
class LauncherDisabling {
public:
    LauncherDisabling(Pieces& pieces, const LauncherGoalTracking& goalTracking);
    void Tick();

private:
    friend class LauncherSystem;
    void DisableAllLaunchersWithCompletedGoal();

    const LauncherGoalTracking& goalTracking_;
    const PieceTrackingList launchers_;
    bool isDirty_ = false;  // with new pieces, there may be enough
    const Connection pieceAdded_;
};

class LauncherSystem final : public ISystem,
                             public ITickableSystem,
                             public IHashedSystem,
                             public IWorkingSystem {
public:
    LauncherSystem(IGameBoard& gameBoard, IGoalsTracker& goalsTracker);
    const ::LauncherGoalTracking& LauncherGoalTracking() const { return goalTracking_; }

    void Tick() override;
    void Members(MemberList& m) override { m("dirty", disabling_.isDirty_); }
    bool IsBusy() const override { return damaging_.IsBusy(); }

private:
    const ::LauncherGoalTracking goalTracking_;
    LauncherDamaging damaging_;
    LauncherDisabling disabling_;
};

// Leads seekers to launchers that are still needed.
struct TargetEvaluatorLauncher final : TargetEvaluator {
    int weight = 0;

    void Members(MemberList& m) override { m("weight", weight); }
    bool OnBoardStart(IGameBoard& board, const TargetEvaluatorsOfBoard&) override;
    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier&, const Piece*,
                       const Piece*) const override;

    const LauncherGoalTracking* launcherGoalTracking = nullptr;
};
