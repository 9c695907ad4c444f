// Actions that cover the screen during a scene, and uncover it again.
#pragma once
#include "ITransitionController.h"
#include "story/actions/ActionLogic.h"

struct TransitionActionData : ParallelActionData {};

struct ShowTransitionViewActionData : TransitionActionData {
    TransitionViewType Type = TransitionViewType::Logo;
    bool Animated = true;
    std::string CustomText, Background;

    void Members(MemberList& m) override;
};

// Hides all transitions. The type only matters for a scene's first and last transition: see
// SceneCurtains.h.
struct HideTransitionViewActionData : TransitionActionData {
    TransitionViewType Type = TransitionViewType::Logo;
    bool Animated = true;
    float Delay = 0;  // seconds

    void Members(MemberList& m) override;
};

struct EmptyTransitionActionData : TransitionActionData {};

// Skipping stops at actions that show or hide a transition, because players must never see what a
// transition hides.
class ShowTransitionViewActionLogic final : public ActionLogic<ShowTransitionViewActionData> {
public:
    explicit ShowTransitionViewActionLogic(ITransitionController& transitionController)
        : transitionController_(transitionController) {}
    Routine Run(const ShowTransitionViewActionData& data, ActionRun& run) override;
    bool IsUserSkippable() const override { return false; }

private:
    ITransitionController& transitionController_;
};

class HideTransitionViewActionLogic final : public ActionLogic<HideTransitionViewActionData> {
public:
    explicit HideTransitionViewActionLogic(ITransitionController& transitionController)
        : transitionController_(transitionController) {}
    Routine Run(const HideTransitionViewActionData& data, ActionRun& run) override;
    bool IsUserSkippable() const override { return false; }

private:
    ITransitionController& transitionController_;
};

struct EmptyTransitionActionLogic final : ActionLogic<EmptyTransitionActionData> {
    Routine Run(const EmptyTransitionActionData&, ActionRun&) override { co_return; }
};
