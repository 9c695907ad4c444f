// A magic and another power piece: the pieces of one colour, or of two in double mode, turn into
// power pieces of the same kind and go off.
#pragma once
#include "IComboLogic.h"
#include "board/attacks/IAttackSystem.h"
#include "board/magic/MagicTargets.h"
#include "board/model/PieceLocks.h"

class IGameBoard;
struct Magic;

// How the combo works with one kind of partner.
struct MagicToAnyRules {
    HitOrder hitOrder = HitOrder::Unsorted;
    std::vector<std::string> randomPayloadIDPool = {};    // empty: copies of the partner
    std::function<float()> getStaggerMagicHitDelay = {};  // seconds; null: all go off together
};

class MagicToAny final : public IComboLogic {
public:
    MagicToAny(IGameBoard& gameBoard, const MagicToAnyRules& rules);

    void Prepare(const ComboLogicInput& input) override;
    Routine Run() override;

private:
    void DoSwapForPiece(Piece& piece);
    void DoSwapAtCoord(Coord at);
    void DoAttachmentAttack(Piece& piece) const;
    Routine Detonate();

    IGameBoard& gameBoard_;
    const MagicToAnyRules& rules_;
    const std::unique_ptr<IRandom> random_;  // draws the same numbers in each of these combos
    const AttackScope attacks_;
    const std::shared_ptr<PieceLocks> locks_ = std::make_shared<PieceLocks>();
    Coord origin_;
    Piece* magicPiece_ = nullptr;
    Piece* partner_ = nullptr;
    RecycledList<Piece*> piecesToHit_;  // the power pieces it has made
};
