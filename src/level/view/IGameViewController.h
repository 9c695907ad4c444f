// The views of one attempt: the board's own, and the one around it with goals, moves and buttons.
#pragma once
#include "IGameViewContent.h"
#include "foundation/values/vector.h"
#include "level/session/ILevelAttemptViewController.h"
#include "ui/views/elements/IViewElements.h"

class GameView;
class GameboardView;
struct IGameboardFacade;
struct ILevelSessionData;
struct ILumoraLevel;

struct IGameboardViewController : IViewElementsController<GameboardView> {
    // Before SetupGameboard. Without a rectangle nothing changes.
    virtual void OverrideGameboardRect(Node* rectangle,
                                       std::optional<MinBoardSize> minBoardSize) = 0;
    virtual void SetupGameboard(IGameboardFacade& gameboardFacade,
                                GameboardAnchorPosition anchorPosition) = 0;
    virtual void ClearAndDestory() = 0;
    virtual float GetPerTileSize() const = 0;  // units of the canvas
    virtual Vector2 GetTileOffset() const = 0;
};

struct IGameViewController : IViewElementsController<GameView>, ILevelAttemptViewController {
    virtual GameboardAnchorPosition GameboardPosition() const = 0;
    virtual Node* GameboardRect() = 0;  // as the content says, also of the next one
    virtual std::optional<MinBoardSize> OverrideMinBoardSize() const = 0;
    virtual void Initialize() = 0;  // once the board has its place
    virtual void ShutDown() = 0;
    virtual void DisablePause() = 0;
    virtual void EnablePause() = 0;
};

// The board's view first, so that it lies below.
struct ILevelAttemptViewsControllersFactory {
    virtual ~ILevelAttemptViewsControllersFactory() = default;
    virtual std::unique_ptr<IGameboardViewController> CreateGameboardViewController() = 0;
    virtual std::unique_ptr<IGameViewController> CreateGameViewController(
        const ILevelSessionData& data, IGameboardFacade& gameboard, const ILumoraLevel& lumoraLevel,
        IGameViewContentAssets& assets, IGameboardViewController& gameboardViewController) = 0;
};
