// Shows the steps of a level's tutorial in their plainest form: the text, and a mark on the cells
// that it speaks of.
#pragma once
#include "board/game/ITutorialVisuals.h"
#include "engine/node/node.h"

class Text;
class VisualBoard;
struct IBoardHighlights;

class LevelTestingTutorialVisuals : public Component, public ITutorialVisuals {
public:
    void Members(MemberList& m) override;
    void Initialize(VisualBoard& visualBoard);
    // Tells whether the latest overlay named this item. Stays true after the overlay is hidden,
    // until another one replaces the names.
    bool HasHighlight(std::string_view uiItem) const;

    // Takes the data of a step, which isn't needed here: the texts and cells arrive through the
    // routines below. The overload above must be called first, as it supplies the board.
    void Initialize(const TutorialStepData&) override {}
    void Clear() override {}
    void ShowInputAnimation(const std::vector<Coord>&, TutorialInputAnimation) override {}
    void HideInputAnimation() override {}
    Routine ShowDialog(std::string text, DialogPosition position) override;
    Routine HideDialog() override;
    Routine ShowHighlightOverlay(std::vector<Coord> focusedCells,
                                 std::vector<std::string> highlightUIElements) override;
    Routine HideHighlightOverlay() override;
    void ShowArrow(Coord, ArrowDirection) override {}
    void ShowArrow(const std::string&, ArrowDirection) override {}
    void HideArrow() override {}

private:
    void Show();

    Ref<Node> veil_, dialog_;
    Ref<Text> label_;

    // Null until Initialize is called with a board.
    VisualBoard* visualBoard_ = nullptr;
    IBoardHighlights* highlights_ = nullptr;  // none on some boards
    std::string text_;
    // While this is Off, the dialog stays hidden even if there is a text.
    DialogPosition dialogPosition_ = DialogPosition::Off;
    // As given by the tutorial, including cells that have no piece at the moment.
    std::vector<Coord> focusedCells_;
    std::vector<std::string> highlightUIElements_;
};
