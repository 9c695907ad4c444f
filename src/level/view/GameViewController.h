/*
 * Declares the controller for the view around the board, and the factory that makes both
 * controllers of an attempt. The factory holds four services for its whole life and receives the
 * rest with each CreateGameViewController call; together these match the fields of
 * GameViewControllerServices, which the controller copies. A copy only duplicates references, so
 * whatever they refer to has to outlive the controller.
 */
#pragma once
#include "GameView.h"
#include "IGameViewController.h"

#include <vector>

struct IBoosterModel;
struct IBoosterStateInfo;
struct IBoosterStateInfoFactory;
struct IIngameBoosterController;
struct IIngameBoosterControllerFactory;
struct IViewPresentation;

struct GameViewControllerServices {
    IViewPresentation& viewPresenter;
    IBoosterStateInfoFactory& boosterStateInfoFactory;
    IIngameBoosterControllerFactory& ingameBoosterControllerFactory;
    const IBoosterModel& boosters;
    IGameboardViewController& gameboardViewController;
    const ILevelSessionData& sessionData;
    IGameboardFacade& gameboard;  // its visuals already exist
    const ILumoraLevel& lumoraLevel;
    IGameViewContentAssets& assets;
};

// Shows its view at once, with the content for the kind of level.
class GameViewController : public ViewElementsController<IGameViewController> {
public:
    explicit GameViewController(const GameViewControllerServices& services);
    // Has to be defined where IBoosterStateInfo and IIngameBoosterController are complete types.
    // They're only declared above, and the unique_ptr members can't delete an incomplete type, so
    // defaulting it in this header wouldn't compile.
    ~GameViewController() override;

    GameView& GetView() override { return *view_; }
    GameboardAnchorPosition GameboardPosition() const override;
    Node* GameboardRect() override;
    std::optional<MinBoardSize> OverrideMinBoardSize() const override;
    void Initialize() override;
    void ShutDown(Animate animate) override;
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
    void SetupInGameBoosters();
    void SetupPreGameBoosters();
    void Pause();
    void* FindComponentByCast(Cast cast) override;

    // Members are built in this order and destroyed in reverse. services_ comes first so that the
    // initializers of view_ and contentInstance_ can use it, and the connections at the end go
    // before the objects above them.
    const GameViewControllerServices services_;
    const Ref<GameView> view_;
    const Ref<IGameViewContent> contentInstance_;
    std::vector<Ref<ILevelAttemptViewComponent>> cachedComponents_;  // each has been initialized
    bool pauseEnabled_ = true;
    std::unique_ptr<IBoosterStateInfo> boosterStateInfo_;
    std::unique_ptr<IIngameBoosterController> ingameBoosterController_;  // until the view is closed
    Connection pauseClicked_, boardPressed_;
};

class LevelAttempControllersFactory : public ILevelAttemptViewsControllersFactory {
public:
    LevelAttempControllersFactory(IViewPresentation& viewPresenter,
                                  IBoosterStateInfoFactory& boosterStateInfoFactory,
                                  IIngameBoosterControllerFactory& ingameBoosterControllerFactory,
                                  const IBoosterModel& boosters)
        : viewPresenter_(viewPresenter),
          boosterStateInfoFactory_(boosterStateInfoFactory),
          ingameBoosterControllerFactory_(ingameBoosterControllerFactory),
          boosters_(boosters) {}

    std::unique_ptr<IGameboardViewController> CreateGameboardViewController() override;
    std::unique_ptr<IGameViewController> CreateGameViewController(
        const ILevelSessionData& data, IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
        IGameViewContentAssets& assets, IGameboardViewController& gameboardViewController) override;

private:
    // These have to outlive the factory. It keeps no pointer to the controllers it hands out; the
    // caller owns them.
    IViewPresentation& viewPresenter_;
    IBoosterStateInfoFactory& boosterStateInfoFactory_;
    IIngameBoosterControllerFactory& ingameBoosterControllerFactory_;
    const IBoosterModel& boosters_;
};
