// Transition views that report when they open and close.
#pragma once
#include "foundation/call_log.h"
#include "story/transitions/ITransitionController.h"

inline Routine SayHere(std::string word) {
    AddToLog(word);
    co_return;
}

struct LoggingViews : ITransitionController {
    Routine ShowTransitionView(TransitionViewType, std::string, std::string, Animate) override {
        return {};
    }
    Routine ShowTransitionView(TransitionLocation, std::string, std::string, Animate) override {
        return SayHere("cover");
    }
    Routine RemoveTransitionView(TransitionViewType, Animate, MoveToFront) override { return {}; }
    Routine RemoveAllTransitionViewExcept(TransitionViewType, Animate) override { return {}; }
    Routine RemoveAllTransitionViews(Animate) override { return SayHere("uncover"); }
    bool HasActiveTransitionView() const override { return false; }
    bool IsAnimatingTransition() const override { return false; }
};
