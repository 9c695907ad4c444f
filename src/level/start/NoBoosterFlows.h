// Stand in until boosters can be put on a board, and tutorials shown.
#pragma once
#include "IAddBoosterFlows.h"
#include "ITutorialVisualsFactory.h"

struct NoBoosterFlow : IAddPreGameBoosterFlow, IAddContinueBoostersFlow {
    Routine Run(const PreAttemptData&, IGameboardFacade&, Ref<Node>, bool) override {
        return Nothing();
    }
    Routine Run(std::map<std::string, int>, IGameboardFacade&, Ref<Node>) override {
        return Nothing();
    }
    static Routine Nothing() { co_return; }
};

struct NoPreGameBoosterFlowFactory : IAddPreGameBoosterFlowFactory {
    std::unique_ptr<IAddPreGameBoosterFlow> Create() override {
        return std::make_unique<NoBoosterFlow>();
    }
};

struct NoContinueBoostersFlowFactory : IAddContinueBoostersFlowFactory {
    std::unique_ptr<IAddContinueBoostersFlow> Create() override {
        return std::make_unique<NoBoosterFlow>();
    }
};

struct NoTutorialVisuals : ITutorialVisuals {
    void Initialize(const TutorialStepData&) override {}
    void Clear() override {}
    void ShowInputAnimation(const std::vector<Coord>&, TutorialInputAnimation) override {}
    void HideInputAnimation() override {}
    Routine ShowDialog(std::string, DialogPosition) override { return Nothing(); }
    Routine HideDialog() override { return Nothing(); }
    Routine ShowHighlightOverlay(std::vector<Coord>, std::vector<std::string>) override {
        return Nothing();
    }
    Routine HideHighlightOverlay() override { return Nothing(); }
    void ShowArrow(Coord, ArrowDirection) override {}
    void ShowArrow(const std::string&, ArrowDirection) override {}
    void HideArrow() override {}
    static Routine Nothing() { co_return; }
};

struct NoTutorialVisualsFactory : ITutorialVisualsFactory {
    std::unique_ptr<ITutorialVisuals> Create(IGameboardFacade&,
                                             IGameboardViewController&) override {
        return std::make_unique<NoTutorialVisuals>();
    }
};
