/*
 * Keeps the current dialog and highlight as plain fields and redraws everything from them in Show.
 * Each routine changes its fields, calls Show and ends without waiting, so the tutorial isn't held
 * up by animations. Initialize with the board must come before any highlight, because Show looks
 * up the pieces there.
 */
#include "LevelTestingTutorialVisuals.h"

#include "board/view/highlights/BoardHighlightSystem.h"
#include "engine/canvas/text.h"
#include "engine/node/rectangle.h"

#include <algorithm>

void LevelTestingTutorialVisuals::Members(MemberList& m) {
    m("veil", veil_);
    m("dialog", dialog_);
    m("label", label_);
}

void LevelTestingTutorialVisuals::Initialize(VisualBoard& visualBoard) {
    visualBoard_ = &visualBoard;
    highlights_ = visualBoard.Owner().Find<IBoardHighlights>();
    Show();
}

bool LevelTestingTutorialVisuals::HasHighlight(std::string_view uiItem) const {
    // Compares whole names, so a part of a name isn't found.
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
    std::vector<Coord> marked = focusedCells_;
    // Cells without a visible piece get no mark. They are removed from a copy, so focusedCells_
    // still tells below that the step focuses on something.
    std::erase_if(marked, [&](Coord at) { return !visualBoard_->TryGetVisualPiece(at); });
    if (highlights_ && marked.empty()) highlights_->Hide();
    if (highlights_ && !marked.empty()) highlights_->Show(std::move(marked));

    const bool speaks = !text_.empty() && dialogPosition_ != DialogPosition::Off;
    dialog_->SetActive(speaks);
    // The veil appears only if the step names no cells, since it would otherwise cover those that
    // the text speaks of.
    veil_->SetActive(speaks && focusedCells_.empty());
    if (!speaks) return;
    label_->Set(text_);
    // Anchors count from the lower edge, so the distance from the top is turned round: Top gives
    // 0.95 and a dialog from 0.75 to 0.95, Middle one from 0.4 to 0.6.
    const float top = 1 - TopOf(dialogPosition_), height = 0.2f;
    dialog_->GetRectangle().Write({.anchorLow = {0.1f, top - height}, .anchorHigh = {0.9f, top}});
}
