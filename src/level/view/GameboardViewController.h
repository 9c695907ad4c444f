/*
 * Ties the life of the board's view to a controller and offers its layout to others. The presenter
 * is kept by reference and has to outlive the controller, whose destructor may still use it.
 */
#pragma once
#include "GameboardView.h"
#include "IGameViewController.h"

struct IViewPresentation;

// Shows its view at once.
class GameboardViewController : public ViewElementsController<IGameboardViewController> {
public:
    explicit GameboardViewController(IViewPresentation& viewPresenter);
    ~GameboardViewController() override;

    GameboardView& GetView() override { return *view_; }
    void OverrideGameboardRect(Node* rectangle, std::optional<MinBoardSize> minBoardSize) override;
    void SetupGameboard(IGameboardFacade& gameboardFacade,
                        GameboardAnchorPosition anchorPosition) override;
    void ClearAndDestory(Animate animate) override;
    // 0 until SetupGameboard has done the first layout.
    float GetPerTileSize() const override { return view_->PerTileSize(); }
    Vector2 GetTileOffset() const override { return view_->TileOffset(); }

private:
    IViewPresentation& viewPresenter_;
    const Ref<GameboardView> view_;
};
