/*
 * Keeps a pool of flash nodes and plays one on a cell when the board reports a power hit or a
 * merge. Both signals end in StartHighlightAt, which picks a node and starts it; the node then
 * runs its own clock and deactivates itself. Being inactive is what marks a node as free, so no
 * separate list of free nodes is kept.
 */
#include "VisualCellHighlightSystem.h"

#include "board/attacks/IAttackSystem.h"
#include "board/game/GameBoard.h"
#include "board/matching/IMatchingSystem.h"
#include "board/view/board/AddCopyOfTemplate.h"
#include "foundation/time/clock.h"

#include <algorithm>

// ---------------------------------------------------------------- one flash
void VisualCellHighlight::Members(MemberList& m) {
    m("highlight", highlight_);
    m("alphaCurve", alphaCurve_);
    m("duration", duration_);
}

void VisualCellHighlight::StartAnimation(Coord animateAt, Vector2 place) {
    animatingAt_ = animateAt;
    time_ = 0;
    Owner().position = {place, Owner().position.z};
    Owner().SetActive(true);
    // Sets the alpha for time 0 now, so the end of the previous flash isn't left on the sprite.
    Show();
}

bool VisualCellHighlight::IsAnimatingAt(Coord at) const {
    return Owner().ActiveSelf() && animatingAt_ == at;
}

void VisualCellHighlight::OnUpdate() {
    time_ += frameClock.step;
    Show();
    if (time_ > duration_) Owner().SetActive(false);
}

void VisualCellHighlight::Show() {
    // With a duration of 0.5 and a time of 0.2, the curve is read at 0.4. A duration of 0 reads
    // its end and avoids a division by zero.
    highlight_->tint.a = alphaCurve_(duration_ > 0 ? time_ / duration_ : 1);
}

// ---------------------------------------------------------------- all of them
void VisualCellHighlightSystem::Members(MemberList& m) {
    m("highlightPrefab", highlightPrefab_);
    m("preSpawnAmount", preSpawnAmount_);
}

void VisualCellHighlightSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    for (int i = 0; i < preSpawnAmount_; ++i) CreateNewHighlightInstance();
    cells_ = &gameBoard.Cells();
    // The handlers read visualBoard_ and cells_, so both are set before connecting.
    cellAttacked_ = gameBoard.Attacking().CellAttacked.Connect(
        [this](const CellAttackInfo& info) { CellWasHit(info); });
    if (auto* const matching = gameBoard.GetSystem<IMatchingSystem>())
        mergingIntoPowerPiece_ =
            matching->MergingIntoPowerPiece.Connect([this](const auto& cluster) {
                for (const Coord at : cluster) StartHighlightAt(at);
            });
}

void VisualCellHighlightSystem::CellWasHit(const CellAttackInfo& info) {
    if (info.hitType == HitType::Power && cells_->HasCell(info.at, CellsFilter::OnlyEnabledCells))
        StartHighlightAt(info.at);
}

// If the cell is already flashing, its flash starts again.
void VisualCellHighlightSystem::StartHighlightAt(Coord coord) {
    const auto isThere = [&](const auto& one) { return one && one->IsAnimatingAt(coord); };
    const auto isFree = [](const auto& one) { return one && !one->Owner().ActiveSelf(); };
    // A running flash on the same cell comes first, then a free node, then a new one. With two
    // nodes both busy on other cells, a third cell makes the pool grow to three, and it stays that
    // size.
    auto found = std::ranges::find_if(highlights_, isThere);
    if (found == highlights_.end()) found = std::ranges::find_if(highlights_, isFree);
    const Ref<VisualCellHighlight> highlight =
        found == highlights_.end() ? CreateNewHighlightInstance() : *found;
    if (highlight)
        highlight->StartAnimation(coord, Vector2(coord) + visualBoard_->NormalPieceOffset());
}

Ref<VisualCellHighlight> VisualCellHighlightSystem::CreateNewHighlightInstance() {
    auto* const highlight = AddCopyOfTemplate<VisualCellHighlight>(highlightPrefab_, Owner());
    // Without a usable template the result is an empty Ref, and StartHighlightAt then skips the
    // flash.
    if (!highlight) return {};
    highlight->Owner().SetActive(false);
    highlights_.push_back(*highlight);
    return *highlight;
}
