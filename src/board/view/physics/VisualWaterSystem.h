// Draws the water on a board. Its theme decides whether it looks like water, foam, slime or balls.
#pragma once
#include "PhysicsSceneRenderer.h"
#include "board/view/board/IVisualReveal.h"
#include "board/view/board/VisualBoard.h"
#include "engine/node/template_path.h"
#include "ui/sounds/SoundEffectAsset.h"

class PhysicsSystem;
class WaterParticle;

class VisualWaterSystem : public VisualSystem, public IVisualRevealSystem {
public:
    void Members(MemberList& m) override;
    void Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) override;
    void OnEndOfFrame() override;
    PhysicsSceneRenderer* Shown() const { return renderer_; }  // null if the board has no water

    // The taps stay closed until the board has been revealed. If it already has water, they then
    // stay closed for speedModifier / 2 more seconds.
    void Hide(float) override {}
    void PreReveal() override;
    Routine AnimateReveal(BoardRevealParams revealParams) override;
    void PostReveal() override;
    bool RevealsAfterPieces() const override { return true; }

private:
    PhysicsSceneRenderer* CreateRenderer() const;
    void ShowBallEffects();
    void SpawnBallEffect(const TemplatePath& effect, const WaterParticle& drop);
    Rect VisibleArea(float& pixelsPerCell) const;

    TemplatePath ballPopParticles_, ballCollectEffect_, ballPipeCollectEffect_;
    Ref<PhysicsSceneRenderer> ballsRenderer_, waterRenderer_, foamRenderer_, slimeRenderer_;
    SoundEffect ballSound_, waterSound_;

    PhysicsSystem* physicsSystem_ = nullptr;
    VisualBoard* visualBoard_ = nullptr;
    PhysicsSceneRenderer* renderer_ = nullptr;
    ShownWater water_;
    std::vector<Coord> solidCells_;
    int effectsInFrame_ = 0;
    std::vector<Connection> connections_;
};
