// One cloth: its state, and how it moves. Flights take the same time whether the cloth is shown or
// not, and the state changes at their end.
#pragma once
#include "TileData.h"
#include "ViewAnimation.h"

namespace tiles {
struct TileMatchGameConfig;

// view/Register.cpp names these layers for templates, in the same order.
enum class TileSortingLayer { Default, Top, Highlight };

// How the cloth looks now. Its view follows this in every frame.
struct TilePose {
    AnimatedValue<Vector3> position, scale{{1, 1, 1}};
    AnimatedValue<float> angle;          // degrees
    AnimatedValue<float> brightness{1};  // 0.5 for covered cloths
    TileSortingLayer layer = TileSortingLayer::Default;
    int order = 0;
    bool isVisible = true;
    bool isBlurred = false;  // part of a finished three
    bool showsFx = true;
};

// For single events, which a pose doesn't show.
struct ITileView {
    virtual ~ITileView() = default;
    virtual void PlayFx(TileAbility ability) = 0;
    virtual void Pop() = 0;
};

struct TileServices {
    const TileMatchGameConfig& config;
    TaskRunner& tasks;
    TileMatchViewAnimationHelper& viewAnimation;
    const TileList& topLayerTiles;
};

class TileController {
public:
    TileController(const TileServices& services, TileDataState data);

    TileDataState Data;
    TilePose Pose;
    ITileView* View = nullptr;
    // Call this after the cloth was copied into another game.
    void UseServices(const TileServices& services) { services_ = &services; }
    const TileMatchGameConfig& Config() const { return services_->config; }

    void UpdateTileState(TileState state);  // ignored once it has popped
    void DisableSelected();                 // marks it as taken
    bool IsTaken() const { return Data.HasCompleted(TileAbility::NormalAbility); }

    void UpdateImgSortingOrder(int delta);
    void UpdateTileCoverState(bool isCovered, float duration);
    void AddToTopLayer();
    void RemoveOutOfTopLayer();
    void HighlightLayer(bool isHighlight);
    void SetVisible(bool isVisible) { Pose.isVisible = isVisible; }

    void OnMouseDown(float offsetX);
    void OnMouseUp();
    Task MoveAnim(Vector3 to, float time);
    Task DoScale(float factor, float time, std::string_view easing = {});
    void CollectAnim(Vector3 to);  // into the tray
    void Pop();
    Task OnShuffle();
    void OnReturnBack(int row, int col);

    // Ends when the ability can go on. Its effect may be visible for longer.
    Routine TriggerAbilityFx(TileAbility ability);
    void RemoveAbilityAfterMagic();

private:
    Routine FlyIntoTray(Vector3 to);
    Routine AnimateShuffle();
    Routine MoveAwayFromPartner();
    void Tint(bool isCovered, float duration);

    const TileServices* services_;
};
}  // namespace tiles
