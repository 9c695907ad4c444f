// Provides minigames with the curtain of the main levels, and with a view of their own after a win.
#pragma once
#include "minigames/frame/ILevelCompleteView.h"
#include "minigames/frame/IMinigamesClientUIProvider.h"

struct ITransitionController;

class MinigameLevelCompleteView final : public ILevelCompleteView {
public:
    void Members(MemberList& m) override { m("buttons", buttons_); }
    void Initialize(int) override {}
    void ContinueAutomatically() override { buttons_->SetActive(false); }

private:
    Ref<Node> buttons_;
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
