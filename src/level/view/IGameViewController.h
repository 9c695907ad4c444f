// The views of one attempt: the board's own, and the one around it with goals, moves and buttons.
#pragma once
#include "IGameViewContent.h"
#include "foundation/values/vector.h"
#include "level/session/ILevelAttemptViewController.h"
#include "ui/views/elements/IViewElements.h"
#include "ui/views/stack/IView.h"

class GameView;
class GameboardView;
struct IGameboardFacade;
struct ILevelSessionData;
struct ILumoraLevel;

struct IGameboardViewController : IViewElementsController<GameboardView> {
    // Call this before SetupGameboard. Does nothing if `rectangle` is null.
    virtual void OverrideGameboardRect(Node* rectangle,
                                       std::optional<MinBoardSize> minBoardSize) = 0;
    virtual void SetupGameboard(IGameboardFacade& gameboardFacade,
                                GameboardAnchorPosition anchorPosition) = 0;
    virtual void ClearAndDestory(Animate animate) = 0;
    virtual float GetPerTileSize() const = 0;  // units of the canvas
    virtual Vector2 GetTileOffset() const = 0;
};

struct IGameViewController : IViewElementsController<GameView>, ILevelAttemptViewController {
    virtual GameboardAnchorPosition GameboardPosition() const = 0;
    virtual Node* GameboardRect() = 0;  // null: the board view uses its own
    virtual std::optional<MinBoardSize> OverrideMinBoardSize() const = 0;
    virtual void Initialize() = 0;  // call this once the board is in its place
    virtual void ShutDown(Animate animate) = 0;
    virtual void DisablePause() = 0;
    virtual void EnablePause() = 0;
};

// Create the board's controller first, so that its view is below the other one.
struct ILevelAttemptViewsControllersFactory {
    virtual ~ILevelAttemptViewsControllersFactory() = default;
    virtual std::unique_ptr<IGameboardViewController> CreateGameboardViewController() = 0;
    virtual std::unique_ptr<IGameViewController> CreateGameViewController(
        const ILevelSessionData& data, IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
        IGameViewContentAssets& assets, IGameboardViewController& gameboardViewController) = 0;
};
