#include "VisualWaterSystem.h"

#include "board/game/GameBoard.h"
#include "board/level/PhysicsLevelFeatureData.h"
#include "board/physics/PhysicsSystem.h"
#include "board/view/board/BoardEffect.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/time/clock.h"

#include <algorithm>

void VisualWaterSystem::Members(MemberList& m) {
    m("ballPopParticles", ballPopParticles_);
    m("ballCollectEffect", ballCollectEffect_);
    m("ballPipeCollectEffect", ballPipeCollectEffect_);
    m("ballsRenderer", ballsRenderer_);
    m("waterRenderer", waterRenderer_);
    m("foamRenderer", foamRenderer_);
    m("slimeRenderer", slimeRenderer_);
    m("ballSound", ballSound_);
    m("waterSound", waterSound_);
}

void VisualWaterSystem::Initialize(GameBoard& gameBoard, VisualBoard& visualBoard) {
    physicsSystem_ = gameBoard.GetSystem<PhysicsSystem>();
    visualBoard_ = &visualBoard;
    renderer_ = CreateRenderer();
    for (const auto& look : {ballsRenderer_, waterRenderer_, foamRenderer_, slimeRenderer_})
        if (look) look->Owner().SetActive(look.Get() == renderer_);
    SetEnabled(renderer_ != nullptr);
    if (!renderer_) return;
    water_.Tick(*physicsSystem_->WaterSimulation());
    connections_.push_back(physicsSystem_->OnSimulate.Connect([this] {
        water_.Tick(*physicsSystem_->WaterSimulation());
        if (renderer_ == waterRenderer_.Get()) water_.LevelPools(physicsSystem_->World());
    }));
    WaterSimulation& water = *physicsSystem_->WaterSimulation();
    const bool areBalls =
        physicsSystem_->PhysicsLevelSettings().theme == PhysicsTheme::ColouredBalls;
    connections_.push_back(water.OnWaterParticleCollected.Connect([this, areBalls](WaterParticle&) {
        visualBoard_->SoundPlayer().Play(areBalls ? ballSound_ : waterSound_);
    }));
    connections_.push_back(water.OnWaterParticleCompleteRemoval.Connect(
        [this](const WaterParticle& drop) { water_.StartShrinking(drop.number); }));
    if (areBalls) ShowBallEffects();
}

// A new theme also needs an icon, such as GameBoard/Goals/water-Slime, otherwise its goal isn't
// shown.
PhysicsSceneRenderer* VisualWaterSystem::CreateRenderer() const {
    if (!physicsSystem_ || !physicsSystem_->IsActive()) return nullptr;
    switch (physicsSystem_->PhysicsLevelSettings().theme) {
        case PhysicsTheme::Water: return waterRenderer_.Get();
        case PhysicsTheme::Slime: return slimeRenderer_.Get();
        case PhysicsTheme::Foam: return foamRenderer_.Get();
        case PhysicsTheme::ColouredBalls: break;
    }
    return ballsRenderer_.Get();
}

void VisualWaterSystem::ShowBallEffects() {
    WaterSimulation& water = *physicsSystem_->WaterSimulation();
    const auto show = [this](const TemplatePath& effect) {
        return [this, &effect](const WaterParticle& drop) { SpawnBallEffect(effect, drop); };
    };
    connections_.push_back(water.OnWaterParticleCompleteRemoval.Connect(show(ballPopParticles_)));
    connections_.push_back(water.OnWaterParticleCollected.Connect(show(ballCollectEffect_)));
    connections_.push_back(water.Pipes().OnWaterCollected.Connect(show(ballPipeCollectEffect_)));
}

// Hundreds of balls may disappear at once, so only some of them get an effect.
void VisualWaterSystem::SpawnBallEffect(const TemplatePath& effect, const WaterParticle& drop) {
    constexpr int mostInFrame = 12;
    if (!effect || ++effectsInFrame_ > mostInFrame) return;
    BoardEffect* const made =
        SpawnEffectInstance(*visualBoard_, effect, {drop.Position(), depthInFrontOfPieces});
    if (made) made->tint = renderer_->ColourOf({drop.number, drop.Position(), drop.size, {}, {}});
}

// ---------------------------------------------------------------- frames
// The part of the board that is on the screen.
Rect VisualWaterSystem::VisibleArea(float& pixelsPerCell) const {
    const Cells& cells = physicsSystem_->GameBoard().Cells();
    Vector2 low{-0.5f, -0.5f}, high{float(cells.Columns()) - 0.5f, float(cells.Rows()) - 0.5f};
    if (!visualBoard_->BoardCamera()) return {low.x, low.y, high.x - low.x, high.y - low.y};
    const Vector2 corner = visualBoard_->ScreenPosToBoardPos({}),
                  other = visualBoard_->ScreenPosToBoardPos(screenSize);
    pixelsPerCell = screenSize.x / std::max(other.x - corner.x, 0.01f);
    low = {std::max(low.x, corner.x), std::max(low.y, corner.y)};
    high = {std::min(high.x, other.x), std::min(high.y, other.y)};
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void VisualWaterSystem::OnEndOfFrame() {
    effectsInFrame_ = 0;
    if (!renderer_ || !physicsSystem_->IsActive()) return;
    water_.Frame(frameClock.stepFraction);
    solidCells_.clear();
    const Cells& cells = physicsSystem_->GameBoard().Cells();
    for (int y = -1; y <= cells.Rows(); ++y)
        for (int x = -1; x <= cells.Columns(); ++x)
            if (physicsSystem_->PhysicsCells()->CellIsOccupied({x, y}))
                solidCells_.push_back({x, y});
    float pixelsPerCell = 64;
    const Rect area = VisibleArea(pixelsPerCell);
    renderer_->ApplyBaseRender({water_.Drops(), solidCells_, area, pixelsPerCell});
}

// ---------------------------------------------------------------- reveal
void VisualWaterSystem::PreReveal() {
    if (physicsSystem_ && physicsSystem_->IsActive()) physicsSystem_->waterSpawningPaused.Set(true);
}

void VisualWaterSystem::PostReveal() {
    if (physicsSystem_) physicsSystem_->waterSpawningPaused.Set(false);
}

Routine VisualWaterSystem::AnimateReveal(BoardRevealParams revealParams) {
    if (!physicsSystem_ || !physicsSystem_->IsActive()) co_return;
    if (revealParams.speedModifier > 0 && physicsSystem_->CalculateWaterStats().current > 0)
        co_yield FiberHelper::Wait(revealParams.speedModifier * 0.5f);
    PostReveal();
}
