// Stands in until won levels have a screen: the player goes home.
#pragma once
#include "level/session/ICompletedLevelFlow.h"
#include "level/session/ILevelAttemptViewController.h"
#include "level/session/LevelEndAction.h"

// Pays nothing and shows no screen of its own; it only picks the end action and hands back the
// level's closing animation.
class HomeAfterWonLevel : public ICompletedLevelFlow {
public:
    void GiveRewards(const LevelPlayingContext&) override {}
    Routine Run(LevelPlayingContext, ILevelSessionDataWriter& dataWriter,
                ILevelAttemptViewController& levelAttemptViewController) override {
        // This isn't a coroutine, so the action is already set when Run returns, before the
        // animation is run.
        SetEndAction(dataWriter, LevelEndAction::Home);
        return levelAttemptViewController.AnimateOut();
    }
};

class HomeAfterWonLevelFactory : public ILevelCompletedFlowFactory {
public:
    explicit HomeAfterWonLevelFactory(ILevelCompletedFlowFactoryRegistry& registry) {
        // The registry gets a reference, so this factory must outlive its use there.
        registry.Register(*this);
    }
    bool SupportsContext(const LevelPlayingContext&) const override { return true; }
    std::unique_ptr<ICompletedLevelFlow> Create(const LevelPlayingContext&) override {
        return std::make_unique<HomeAfterWonLevel>();
    }
};
