// Blockers whose look depends on their state.
#pragma once
#include "VisualInvalidInputs.h"
#include "board/elements/Mirror.h"
#include "board/view/board/VisualPiece.h"
#include "engine/motion/figure.h"
#include "engine/node/template_path.h"

struct HitByColourState;
struct ConsecutiveBlockerState;

// Shows which colour can hit the blocker.
class VisualColouredBlocker : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;

private:
    struct ColorPivot {
        Ref<Node> pivot;
        MatchColors color = MatchColors::None;
        void Members(MemberList& m);
    };

    void ReflectState();

    TemplatePath particleEffect_;  // shown when the blocker is removed, in its colour
    std::vector<ColorPivot> colorPivots_;
    const HitByColourState* colorState_ = nullptr;
    std::vector<Connection> connections_;
};

// Burns while one more hit would break it, and goes out when it heals.
class VisualConsecutiveBlocker : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void Exit() override { stateChanged_ = {}; }

private:
    void UpdateViewState(int hitPoints);
    void Animate(std::string_view transitionAnimation, std::string_view idleAnimation);

    Ref<Figure> skeletonAnimation_;
    Ref<Node> blockOnParticles_;
    TemplatePath destroyEffect_;
    Connection stateChanged_, dies_;
};

class VisualMirror : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void Exit() override { stateChanged_ = {}; }

private:
    int HitPoints() const;
    void ReflectState();
    void OnStateChanged(MirrorState::State state);
    void SpawnEffect(const TemplatePath& boardEffect);

    std::vector<Ref<Node>> hitStates_;  // the first one is shown when one hit is left
    // glowParticles_ covers the mirror until the rules replace it, so it must last as long as
    // Mirror::delayAfterNormalPieceAttack.
    TemplatePath glowParticles_, destroyParticles_, hitParticles_;
    Connection stateChanged_;
};

// A blocker that is destroyed by its first hit. When tapped, it plays an animation of its own.
class VisualOneHPBlockerWithGravity : public VisualComponent, public ICustomInvalidTapVisuals {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void VisualizeInvalidTap() override;

private:
    Ref<Figure> skelda_;
    std::string tapAnimation_;
    TemplatePath destroyEffect_;
    Connection wasHit_;
};
