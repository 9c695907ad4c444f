#include "LevelTestingTutorialVisuals.h"

#include "board/game/GameBoard.h"
#include "board/view/board/VisualBoard.h"
#include "engine/assets/asset_loader.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"

#include <algorithm>

void LevelTestingTutorialVisuals::Members(MemberList& m) {
    m("veil", veil_);
    m("dialog", dialog_);
    m("label", label_);
    m("highlightTemplate", highlightTemplate_);
}

void LevelTestingTutorialVisuals::Initialize(VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    highlight_ = Assets::Create<TileMesh>(highlightTemplate_, visualBoard.Owner());
    highlight_->Owner().SetLayerBelow(visualBoard.Owner().layer);
    Show();
}

bool LevelTestingTutorialVisuals::HasHighlight(std::string_view uiItem) const {
    return std::ranges::find(highlightUIElements_, uiItem) != highlightUIElements_.end();
}

Routine LevelTestingTutorialVisuals::ShowDialog(std::string text, DialogPosition position) {
    text_ = std::move(text);
    dialogPosition_ = position;
    Show();
    co_return;
}

Routine LevelTestingTutorialVisuals::HideDialog() {
    text_.clear();
    Show();
    co_return;
}

Routine LevelTestingTutorialVisuals::ShowHighlightOverlay(
    std::vector<Coord> focusedCells, std::vector<std::string> highlightUIElements) {
    focusedCells_ = std::move(focusedCells);
    highlightUIElements_ = std::move(highlightUIElements);
    Show();
    co_return;
}

// The names stay until the next overlay: a panel may still point at what comes next.
Routine LevelTestingTutorialVisuals::HideHighlightOverlay() {
    focusedCells_.clear();
    Show();
    co_return;
}

// How far below the upper edge the dialog begins, in parts of the screen's height.
static float TopOf(DialogPosition position) {
    switch (position) {
        case DialogPosition::Top: return 0.05f;
        case DialogPosition::Middle: return 0.4f;
        default: return 0.7f;
    }
}

void LevelTestingTutorialVisuals::Show() {
    const Pieces& pieces = visualBoard_->GetGameBoard().Pieces();
    std::vector<Coord> marked = focusedCells_;
    std::erase_if(marked, [&](Coord at) {
        const Piece* const piece = pieces.GetMainPieceAt(at, CellsFilter::AllCells);
        return !piece || !visualBoard_->GetVisualPiece(*piece);
    });
    highlight_->Build(std::move(marked));

    const bool speaks = !text_.empty() && dialogPosition_ != DialogPosition::Off;
    dialog_->SetActive(speaks);
    veil_->SetActive(speaks && focusedCells_.empty());
    if (!speaks) return;
    label_->Set(text_);
    const float top = 1 - TopOf(dialogPosition_), height = 0.2f;
    dialog_->GetRectangle().Write({.anchorLow = {0.1f, top - height}, .anchorHigh = {0.9f, top}});
}
