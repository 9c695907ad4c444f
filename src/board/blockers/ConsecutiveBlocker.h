// Blockers that heal unless they are broken in time: each that was hit in one move has all of its
// hit points again when the next move has played out.
#pragma once
#include "board/definitions/PieceComponent.h"
#include "board/definitions/TargetEvaluator.h"
#include "board/systems/ISystem.h"
#include "foundation/events/event.h"

class ActivePowerPiecesSystem;
struct IPowerComboSystem;

struct ConsecutiveBlockerState final : StateOf<ConsecutiveBlockerState> {
    Event<> StateChanged;  // it was hit or healed: views look at its hit points
};

struct ConsecutiveBlocker final : ComponentWith<ConsecutiveBlockerState> {
    std::string FindMissing(const PieceDefinition& own, const PieceDefinitions& all) const override;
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
    bool isProcessingMoveInput_ = false;  // hits have come in since the move began
    bool isWaitingForInput_ = false;      // what comes next is a new move
    std::vector<Connection> connections_;
};

// The next move can break it.
struct TargetEvaluatorConsecutiveBlocker final : TargetEvaluator {
    int valueIfItCanBeMovedInNextMove = 0;

    void Members(MemberList& m) override {
        m("valueIfItCanBeMovedInNextMove", valueIfItCanBeMovedInNextMove);
    }

    Asked AskAbout(const PieceDefinition& kind) const override;
    int EvaluateTarget(const Piece& piece, const IGoalClassifier& goals, const Piece*,
                       const Piece*) const override;
};
