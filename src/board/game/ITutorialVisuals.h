// Shows the steps of a level's tutorial. The routines end when everything has appeared or
// disappeared.
#pragma once
#include "board/level/TutorialDefinition.h"
#include "foundation/fibers/routine.h"

enum class TutorialInputAnimation { Default, Tap, Swap };
enum class ArrowDirection { Up, Down, Left, Right };

struct ITutorialVisuals {
    virtual ~ITutorialVisuals() = default;
    virtual void Initialize(const TutorialStepData& step) = 0;
    virtual void Clear() = 0;

    virtual void ShowInputAnimation(const std::vector<Coord>& inputMask,
                                    TutorialInputAnimation animation) = 0;
    virtual void HideInputAnimation() = 0;
    virtual Routine ShowDialog(std::string text, DialogPosition position) = 0;
    virtual Routine HideDialog() = 0;
    // Dims everything except these cells and elements. The elements are outside the board, and
    // given by name.
    virtual Routine ShowHighlightOverlay(std::vector<Coord> focusedCells,
                                         std::vector<std::string> highlightUIElements) = 0;
    virtual Routine HideHighlightOverlay() = 0;
    virtual void ShowArrow(Coord cell, ArrowDirection direction) = 0;
    virtual void ShowArrow(const std::string& targetUIElement, ArrowDirection direction) = 0;
    virtual void HideArrow() = 0;
};
