// Snoffle sits on a box of fireworks, and the fuse burns further with each move.
#pragma once
#include "NightmareBackgroundContent.h"
#include "NightmareGameViewContent.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"

class Figure;
class Particles;

class SnofflesDynamiteNightmareBackgroundContent final : public NightmareBackgroundContent {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override;
    Routine AnimateEndState() override;
    void OnRescue() override { putOutFiber_.Start(ExtinguishFuse()); }

    // The fuse burns until it has caught up with the moves used. It never gets longer again.
    struct Fuse {
        float burnt = 0;  // from 0 to 1
        int movesLeft = 0, maxMoves = 0;
        float Speed(float speedOfFuse) const;
    };

private:
    void Prepare(const ILevelPlayStateReader& playStateReader) override;
    void OnSceneBegins() override;
    void OnSceneVisible() override;
    Routine ExtinguishFuse() const;

    Ref<Figure> fuseSkelda_;
    std::string fuseAnimationName_;
    float fuseSpeed_ = 1;
    Ref<Particles> fuseParticles_;
    Curve fadeOutCurve_;
    int maxMoves_ = 0;
    Fiber putOutFiber_;
};

class SnofflesDynamiteNightmareGameViewContent final : public NightmareGameViewContent {
public:
    void Members(MemberList& m) override;

private:
    Routine PrepareRescue() override;

    Ref<Figure> skelda_;
    std::string dynamiteAppearAnimationName_;
};
