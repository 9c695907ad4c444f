// Gives minigames the curtain of the levels and a view of their own after a win.
#pragma once
#include "minigames/frame/ILevelCompleteView.h"
#include "minigames/frame/IMinigamesClientUIProvider.h"

struct ITransitionController;

struct MinigameLevelCompleteView final : ILevelCompleteView {
    void Initialize(int) override {}
};

class MinigamesUIProvider final : public IMinigamesClientUIProvider {
public:
    explicit MinigamesUIProvider(ITransitionController& transitionController)
        : transitionController_(transitionController) {}
    ILevelCompleteView& CreateLevelCompleteView() override;
    Routine ShowTransition() override;
    Routine RemoveAllTransition() override;

private:
    ITransitionController& transitionController_;
};
