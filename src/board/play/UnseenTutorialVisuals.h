// Prints the dialogs of a tutorial on a board without a view.
#pragma once
#include "board/game/ITutorialVisuals.h"
#include "foundation/console/commands.h"

// Stands in for the tutorial's view where nothing is drawn. A dialog's text becomes a console
// line, and the other calls have no effect. The routines end without waiting for a step, so they
// don't hold up a tutorial that waits for them.
struct UnseenTutorialVisuals final : ITutorialVisuals {
    void Initialize(const TutorialStepData&) override {}
    void Clear() override {}
    void ShowInputAnimation(const std::vector<Coord>&, TutorialInputAnimation) override {}
    void HideInputAnimation() override {}
    Routine ShowDialog(std::string text, DialogPosition) override { return Say(std::move(text)); }
    Routine HideDialog() override { return Nothing(); }
    Routine ShowHighlightOverlay(std::vector<Coord>, std::vector<std::string>) override {
        return Nothing();
    }
    Routine HideHighlightOverlay() override { return Nothing(); }
    void ShowArrow(Coord, ArrowDirection) override {}
    void ShowArrow(const std::string&, ArrowDirection) override {}
    void HideArrow() override {}

private:
    static Routine Nothing() { co_return; }
    // Takes the text by value, because a reference could dangle once the routine is suspended.
    static Routine Say(std::string text) {
        PrintLine("says " + text);
        co_return;
    }
};
