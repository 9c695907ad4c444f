// Stands in until levels have a pause: the board goes on.
#pragma once
#include "IPauseLevelViewController.h"
#include "board/play/IVisualGameboardFacade.h"

struct NoPauseLevelView : IPauseLevelViewController {
    Routine Run(LevelPlayState&, IVisualGameboardFacade& visualGameboard) override {
        return GoOn(&visualGameboard);
    }
    static Routine GoOn(IVisualGameboardFacade* visualGameboard) {
        visualGameboard->Unpause();
        co_return;
    }
};

struct NoPauseLevelViewFactory : IPauseLevelViewControllerFactory {
    std::unique_ptr<IPauseLevelViewController> Create() override {
        return std::make_unique<NoPauseLevelView>();
    }
};
