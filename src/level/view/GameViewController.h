#pragma once
#include "GameView.h"
#include "IGameViewController.h"

#include <vector>

struct IViewPresentation;

struct GameViewControllerServices {
    IViewPresentation& viewPresenter;
    IGameboardViewController& gameboardViewController;
    const ILevelSessionData& sessionData;
    IGameboardFacade& gameboard;  // its visuals are there
    const ILumoraLevel& lumoraLevel;
    IGameViewContentAssets& assets;
};

// Its view is shown from the start, with the content of the level's kind in it.
class GameViewController : public ViewElementsController<IGameViewController> {
public:
    explicit GameViewController(const GameViewControllerServices& services);

    GameView& GetView() override { return *view_; }
    GameboardAnchorPosition GameboardPosition() const override;
    Node* GameboardRect() override;
    std::optional<MinBoardSize> OverrideMinBoardSize() const override;
    void Initialize() override;
    void ShutDown() override;
    void DisablePause() override;
    void EnablePause() override { pauseEnabled_ = true; }

    Node& ViewTransform() override { return view_->Root(); }
    Routine AnimateIn() override;
    Routine AnimateOut() override;
    Routine CleanUp() override;

private:
    void MountContent();
    void InitializeComponents();
    void SetupGoalPanel();
    void Pause();
    void* FindPart(Cast cast) override;

    const GameViewControllerServices s_;
    const Ref<GameView> view_;
    const Ref<IGameViewContent> contentInstance_;
    std::vector<Ref<ILevelAttemptViewComponent>> cachedComponents_;  // each has its data
    bool pauseEnabled_ = true;
    Connection pauseClicked_, boardPressed_;
};

class LevelAttempControllersFactory : public ILevelAttemptViewsControllersFactory {
public:
    explicit LevelAttempControllersFactory(IViewPresentation& viewPresenter)
        : viewPresenter_(viewPresenter) {}

    std::unique_ptr<IGameboardViewController> CreateGameboardViewController() override;
    std::unique_ptr<IGameViewController> CreateGameViewController(
        const ILevelSessionData& data, IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
        IGameViewContentAssets& assets, IGameboardViewController& gameboardViewController) override;

private:
    IViewPresentation& viewPresenter_;
};
