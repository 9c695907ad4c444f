// Finds the targets of one magic. Falling pieces are stopped in their next cell, and only become
// targets then.
#pragma once
#include "TargetSelectorOfColor.h"
#include "board/model/PieceLocks.h"

struct IRandom;

enum class HitOrder { Unsorted, TopToBottom };

class MagicTargets {
public:
    MagicTargets(IGameBoard& gameBoard, std::string idToTarget,
                 std::vector<MatchColors> targetColors, HitOrder hitOrder, IRandom& shuffleRandom);
    MagicTargets(const MagicTargets&) = delete;

    void PreFindNewGravityTargets();        // only notes falling pieces
    RecycledList<Piece*> FindNewTargets();  // returns each target only once
    const RecycledList<Piece*>& FallingGravityTargets() const { return preFoundGravityTargets_; }
    bool IsWaitingForTargets();

    // If false, only pieces that were already seen falling can still become targets.
    bool allowSearchingForNewTargets = true;

private:
    struct StoppingPiece {
        Piece* piece;
        std::shared_ptr<IBusyState> fall;
        Connection stopped;

        bool IsStillFalling() const;
    };

    RecycledList<Piece*> FindTargets() const;
    bool WillStop(const Piece& piece) const;
    void StopAtNextCell(Piece& piece);
    void GravityPieceWasForceStopped(Piece& piece);
    void AddTarget(Piece& piece, RecycledList<Piece*>& targets);
    void TakeStoppedPieces(RecycledList<Piece*>& targets);
    void SortHits(RecycledList<Piece*>& pieces) const;

    const TargetSelectorOfColor targetSelector_;
    const std::string idToTarget_;
    const std::vector<MatchColors> targetColors_;
    const HitOrder hitOrder_;
    IRandom& shuffleRandom_;
    RecycledList<Piece*> foundTargets_;            // already returned
    RecycledList<Piece*> preFoundGravityTargets_;  // seen falling
    RecycledList<StoppingPiece> gravityTargets_;   // will stop in their next cell
    RecycledList<Piece*> gravityReadyTargets_;     // stopped, and held until they're returned
    PieceLocks gravityLocks_;
};
