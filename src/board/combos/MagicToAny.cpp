/*
 * Swaps pieces of the targeted colours for power pieces and then sets these off. Prepare sorts out
 * which of the two pieces is the magic. Run removes the partner and lets MagicUtility go through
 * the targets, which calls back into DoSwapForPiece and DoAttachmentAttack. After that the magic
 * itself is replaced. DoSwapAtCoord adds each new piece to piecesToHit_, and Detonate works
 * through that list in the same order. The factories differ only in the rules that they pass.
 */
#include "MagicToAny.h"

#include "ComboLogicFactories.h"
#include "MagicComboSettings.h"
#include "board/gravity/IGravitySystem.h"
#include "board/magic/Magic.h"
#include "board/magic/MagicColorPickerSystem.h"
#include "board/magic/MagicSystem.h"
#include "board/magic/MagicUtility.h"
#include "board/model/Pieces.h"
#include "board/power/PowerPieceStates.h"
#include "board/seekers/SeekerSystem.h"
#include "board/systems/BoardTime.h"
#include "board/systems/IGameBoard.h"
#include "foundation/random/random.h"

// Keeps only a reference to the rules, so they must outlive the logic. The function from
// MakeFactory owns them.
MagicToAny::MagicToAny(IGameBoard& gameBoard, const MagicToAnyRules& rules)
    : gameBoard_(gameBoard),
      rules_(rules),
      random_(gameBoard.CreateRandom()),
      attacks_(gameBoard.Attacking().CreateAttackScope()) {}

void MagicToAny::Prepare(const ComboLogicInput& input) {
    // Only pieceA is checked. The pair must contain one magic, so otherwise it has to be pieceB.
    const bool magicWasMoved = input.pieceA->Has<Magic>();
    magicPiece_ = magicWasMoved ? input.pieceA : input.pieceB;
    partner_ = magicWasMoved ? input.pieceB : input.pieceA;
    origin_ = input.origin;
}

Routine MagicToAny::Run() {
    constexpr float gravityBlockTime = 0.3f;  // seconds
    Pieces& pieces = gameBoard_.Pieces();
    const Magic& magic = *magicPiece_->Definition().GetComponent<Magic>();
    // DoSwapAtCoord still reads the partner's definition after this removal, so a removed piece
    // must stay readable until the combo ends.
    partner_->States().AddState<RemovedByComboState>();
    pieces.Remove(*partner_);
    magicPiece_->SetCell(gameBoard_.Cells().Get(origin_, CellsFilter::OnlyEnabledCells));

    auto& picker = *gameBoard_.GetSystem<MagicColorPickerSystem>();
    picker.UpdateMostFrequentAvailableColor();
    magic.ChooseColour(*magicPiece_);  // only affects how it looks
    const auto colours =
        picker.GetTargetColors(gameBoard_.GetSystem<MagicSystem>()->GetNumColorsToTarget());
    picker.LockColors(colours);
    co_yield MagicUtility::SwapAllOfColor(
        {*magicPiece_, origin_, magic, colours, locks_, *random_, rules_.hitOrder},
        [this](Piece& target) { DoSwapForPiece(target); },
        [this](Piece& target) { DoAttachmentAttack(target); });
    picker.ReleaseColors(colours);

    gameBoard_.GetSystem<IGravitySystem>()->BlockCellForSeconds(origin_, gravityBlockTime);
    pieces.CollectForGoal(*magicPiece_);
    pieces.Remove(*magicPiece_);
    // The magic has to leave first, as the new piece takes its cell. This piece is the last in
    // piecesToHit_, so it also goes off last.
    DoSwapAtCoord(origin_);
    for (float left = magic.delayBeforeDetonating; left > 0; left -= BoardTime::DeltaTime())
        co_yield NextStep;
    co_yield Detonate();
    // DoSwapForPiece returns before it unlocks a piece that has lost its cell, so some locks may
    // still be held here.
    locks_->ReleaseAllLockedPieces();
}

// Skips pieces that are busy with something else.
void MagicToAny::DoSwapForPiece(Piece& piece) {
    if (!piece.Cell()) return;
    // Comes before the busy check, so that a skipped piece isn't held until the combo ends.
    locks_->UnlockPiece(&piece);
    if (piece.IsBusy()) return;
    // Read before Remove, which takes the piece out of its cell.
    const Coord at = piece.Cell()->coord;
    piece.States().AddState<RemovedByMagicSwapState>();
    gameBoard_.Pieces().CollectForGoal(piece);
    gameBoard_.Pieces().Remove(piece);
    DoSwapAtCoord(at);
}

void MagicToAny::DoSwapAtCoord(Coord at) {
    const auto& pool = rules_.randomPayloadIDPool;
    // With the pool {"h", "v"}, Range(0, 2) has to give 0 or 1, so the partner's own direction
    // doesn't matter. With an empty pool, no number is drawn.
    const std::string& id = pool.empty() ? partner_->Definition().id
                                         : pool[std::size_t(random_->Range(0, int(pool.size())))];
    Piece& made = *gameBoard_.Pieces().CreatePieceAt(id, at);
    made.States().AddState<SpawnedByMagicState>();
    made.Busyness().Set<ControlledByMagicBusyState>();
    piecesToHit_.push_back(&made);
}

void MagicToAny::DoAttachmentAttack(Piece& piece) const {
    const Cell& cell = *piece.Cell();
    if (Piece* const attachment = cell.GetPiece(BoardLayer::Attachments))
        attacks_.DirectHit(*attachment, cell.coord, HitType::Power, &piece);
}

// Without a delay function this never yields, so all pieces die in one tick. Otherwise the delay
// is asked for again after each piece, and the last piece is followed by a wait too.
Routine MagicToAny::Detonate() {
    for (int index = 0; index < int(piecesToHit_.size()); ++index) {
        Piece& piece = *piecesToHit_[std::size_t(index)];
        if (piece.Busyness().Get<ControlledByMagicBusyState>())
            piece.Busyness().Clear<ControlledByMagicBusyState>();
        piece.States().AddState<DetonatedByMagicState>().index = index;
        piece.Die();
        if (!rules_.getStaggerMagicHitDelay) continue;
        for (float left = rules_.getStaggerMagicHitDelay(); left > 0;
             left -= BoardTime::DeltaTime())
            co_yield NextStep;
    }
}

// ---------------------------------------------------------------- factories
static ComboLogicFactory MakeFactory(IGameBoard& board, MagicToAnyRules rules) {
    // Each logic refers to the rules, so they need a fixed address. Copies of this function share
    // the same rules.
    return [&board, kept = std::make_shared<const MagicToAnyRules>(std::move(rules))] {
        return std::make_unique<MagicToAny>(board, *kept);
    };
}

ComboLogicFactory MagicToRocketFactory(IGameBoard& board) {
    const auto& settings = board.Setup().GetRequired<MagicComboSettings>();
    // Captures the settings by reference, so the delay is read when a rocket goes off, not when
    // the board is made.
    return MakeFactory(board, {HitOrder::TopToBottom, {"h", "v"}, [&settings] {
                                   return settings.defaultStaggerMagicHitDelay;
                               }});
}

ComboLogicFactory MagicToBombFactory(IGameBoard& board) { return MakeFactory(board, {}); }

ComboLogicFactory MagicToSeekerFactory(IGameBoard& board) {
    const auto& settings = board.Setup().GetRequired<MagicComboSettings>();
    const auto& seekers = *board.GetSystem<SeekerSystem>();
    return MakeFactory(board, {.getStaggerMagicHitDelay = [&settings, &seekers] {
                           return seekers.ShouldSlowDownDetonatedByMagicHits()
                                      ? settings.slowerStaggerMagicHitDelay
                                      : settings.defaultStaggerMagicHitDelay;
                       }});
}
