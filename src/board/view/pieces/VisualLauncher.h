// Shows how many hits a launcher still needs, and how its paint flies.
#pragma once
#include "VisualDropperContainer.h"
#include "board/view/board/ColourPictures.h"
#include "engine/draw/cameras/sprite.h"
#include "foundation/random/noise.h"

struct LauncherState;

class VisualLauncher : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override;
    void Exit() override { connections_.clear(); }

private:
    struct HealthTransitionAnimations {
        int health = 0;  // the hits that are still needed
        // All but loopAnimation are optional.
        std::string transitionAnimation, loopAnimation, alternativeLoopAnimation;
        float minSecondsForAlternativeLoop = 0, maxSecondsForAlternativeLoop = 0;
        void Members(MemberList& m);
    };

    void ReflectState();
    Routine AnimationLoop(HealthTransitionAnimations animations);
    Routine PlayLaunchAnimation();
    void SpawnFlyingPieces();

    Ref<Figure> skeletonAnimation_;
    TemplatePath flyingPiece_, flashEffect_;
    std::string disabledAnimation_;
    std::vector<HealthTransitionAnimations> healthTransitionAnimations_;

    const LauncherState* launcherState_ = nullptr;
    bool isLaunching_ = false;        // changes of the state are shown afterwards
    NoiseRNG random_{int(Number())};  // not the board's, so that effects don't change the game
    std::vector<Connection> connections_;
    Fiber launchFiber_{FiberBucket::Manual}, animationFiber_{FiberBucket::Manual};
};

// A flying blob of paint with a shadow. Its parameters are its colour and a BoardFlight.
class LauncherFlyingPiece : public BoardEffect {
public:
    void Members(MemberList& m) override;
    bool Flies() const override { return true; }

protected:
    Routine AnimationLogic(EffectParameters parameters) override;

private:
    void SetFlightProgress(BoardFlight& flight, float part);

    Ref<Sprite> spriteRenderer_, shadowSpriteRenderer_;
    ColourPictures pieceColors_;
    Curve scaleCurve_, shadowOffsetCurve_;
    Vector3 shadowLocalOffsetPosition_;
    Ref<FlyingCubicBezierGoal> bezierData_;
    TemplatePath splash_;
    float moveDuration_ = 0;  // seconds
};
