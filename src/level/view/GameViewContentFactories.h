// Chooses the factory that creates a level's content: the first one that supports the level's
// context and is ready, otherwise the one for main levels. The one for main levels is also used if
// another one fails to load or creates nothing.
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
    // Only asks factories that are registered.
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
