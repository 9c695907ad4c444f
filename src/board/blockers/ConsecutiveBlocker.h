// Blockers that heal unless they're broken in time: a blocker that was hit in a move gets all its
// hit points back once the next move has played out.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/definitions/TargetEvaluator.h"
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class ActivePowerPiecesSystem;
struct IPowerComboSystem;

struct ConsecutiveBlockerState final : StateBase<ConsecutiveBlockerState> {
    Event<> StateChanged;  // the piece was hit or healed; views then read its hit points
};

struct ConsecutiveBlocker final : ComponentWithState<ConsecutiveBlockerState> {
    std::string FindMissingRequirement(const PieceDefinition& own,
                                       const PieceDefinitions& all) const override;
};

class ConsecutiveBlockerSystem final : public ISystem,
                                       public ITickableSystem,
                                       public IHashedSystem {
public:
    ConsecutiveBlockerSystem(IGameBoard& gameBoard, IPowerComboSystem& powerComboSystem,
                             const ActivePowerPiecesSystem& activePowerPiecesSystem);

    void Tick() override;
    void Members(MemberList& m) override;

private:
    void OnPieceWasHit(Piece& piece);
    void SetupNextMove();
    void TryToHeal();

    const IGameBoard& gameBoard_;
    const IPowerComboSystem& powerComboSystem_;
    const ActivePowerPiecesSystem& activePowerPiecesSystem_;

    RecycledList<Piece*> currentMoveHitPieces_, piecesToHeal_;
    bool isProcessingMoveInput_ = false;  // a hit of this move is still playing out
    bool isWaitingForInput_ = false;      // the next input starts a new move
    std::vector<Connection> connections_;
};

// Favours blockers that one more hit will break.
struct TargetEvaluatorConsecutiveBlocker final : TargetEvaluator {
    int valueIfItCanBeMovedInNextMove = 0;

    void Members(MemberList& m) override {
        m("valueIfItCanBeMovedInNextMove", valueIfItCanBeMovedInNextMove);
    }

    EvaluatedPieces GetEvaluatedPieces(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals, const Piece*,
                       const Piece*) const override;
};
