// Prints the dialogs of a tutorial on a board without a view.
#pragma once
#include "board/game/ITutorialVisuals.h"
#include "foundation/console/commands.h"

// Lets a tutorial run where nothing is drawn. Dialog texts are printed, and the other requests are
// dropped. Calls that must return a routine give one that ends without waiting, so the tutorial
// isn't held up.
struct HeadlessTutorialVisuals final : ITutorialVisuals {
    void Initialize(const TutorialStepData&) override {}
    void Clear() override {}
    void ShowInputAnimation(const std::vector<Coord>&, TutorialInputAnimation) override {}
    void HideInputAnimation() override {}
    Routine ShowDialog(std::string text, DialogPosition) override {
        return PrintText(std::move(text));
    }
    Routine HideDialog() override { return DoNothing(); }
    Routine ShowHighlightOverlay(std::vector<Coord>, std::vector<std::string>) override {
        return DoNothing();
    }
    Routine HideHighlightOverlay() override { return DoNothing(); }
    void ShowArrow(Coord, ArrowDirection) override {}
    void ShowArrow(const std::string&, ArrowDirection) override {}
    void HideArrow() override {}

private:
    static Routine DoNothing() { co_return; }
    // Takes the text by value so that the routine owns it after ShowDialog has returned.
    static Routine PrintText(std::string text) {
        PrintLine("says " + text);
        co_return;
    }
};
