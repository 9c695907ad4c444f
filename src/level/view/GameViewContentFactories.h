// Picks for each level who makes its content: the first that serves the level's context and is
// ready, or the factory of main levels. That one also steps in when a load has failed,
// or has brought nothing.
#pragma once
#include "MainGameViewContent.h"

#include <vector>

class GameViewContentFactories : public IGameViewContentFactory,
                                 public IGameViewContentFactoryRegistry,
                                 public IGameViewContentAssetsFactory {
public:
    void Register(IGameViewContentFactory& gameViewContentFactory) override;
    void Unregister(IGameViewContentFactory& gameViewContentFactory) override;

    bool CanCreateValidContent(const LevelPlayingContext&) const override { return true; }
    bool IsContentLoaded(const LevelPlayingContext&) const override { return true; }
    bool IsContentReadyToBeLoaded(const LevelPlayingContext&) const override { return true; }
    void Unload(const LevelPlayingContext& context) override;
    // Only asks those that are registered.
    Routine WaitForContentToBeLoaded(LevelPlayingContext context,
                                     EnumeratorResult<bool> loadSucceded) override;
    Routine CreateViewContent(LevelPlayingContext context,
                              EnumeratorResult<Ref<IGameViewContent>> result) override;
    Routine CreateBackgroundContent(
        LevelPlayingContext context,
        EnumeratorResult<Ref<IGameViewBackgroundContent>> result) override;

    Routine CreateAssets(LevelPlayingContext context,
                         EnumeratorResult<std::shared_ptr<IGameViewContentAssets>> assets) override;

private:
    IGameViewContentFactory* Find(const LevelPlayingContext& context) const;
    Routine Choose(LevelPlayingContext context, EnumeratorResult<IGameViewContentFactory*> chosen);

    std::vector<IGameViewContentFactory*> registeredFactories_;
    MainGameViewContentFactory defaultFactory_;
};
