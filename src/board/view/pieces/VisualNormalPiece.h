// The view of a normal piece. Its picture shows its colour. Hints and magic pieces can mark it, and
// it bursts into shards.
#pragma once
#include "board/view/board/ColourPictures.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualPiece.h"
#include "engine/node/template_path.h"

class InvalidNormalPieceTapVisuals;
class Particles;
class Sprite;

// Shows the colour of a piece, or the colour that can hit it.
class VisualColour : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override { Show(); }
    void UpdateVisuals() override { Show(); }

private:
    void Show();

    Ref<Sprite> sprite_;
    ColourPictures pictures_;
    MatchColors shownColour_{};
};

// Marks a piece with copies of its picture: a light over it, or a glow around it.
class VisualNormalPiece : public VisualComponent,
                          public IVisualOutline,
                          public IVisualTutorialHighlight {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override;
    void OnUpdate() override { outlineFiber_.Step(); }
    void Exit() override;

    void BeginToShowFullEffect(float delay, float duration) override;
    void ShowOverlayOnly(const Curve& overlayAlphaCurve) override;
    void RemoveOutline() override { outlineFiber_.Terminate(); }

    void StartHighlight(const Curve& curve, float highlightMultiplier) override;
    void StopHighlight() override { outlineFiber_.Terminate(); }

private:
    Routine RunFullEffect(float delay, float duration);
    Routine ShowOverlay(Curve alpha, float multiplier);
    On HideOnExit(const Ref<Sprite>& mark) const;
    bool EndsWithoutEffect() const;

    Ref<Sprite> sprite_, outline_, overlay_;
    Ref<Particles> outlineParticles_;              // for full effects and tutorials
    Curve outlineScaleCurve_, outlineAlphaCurve_;  // time runs from 0 to 1 over the effect
    float outlinePercentageSize_ = 1;
    TemplatePath deathEffect_;
    bool ignoreDeathEffectOnPowerPieceMerge_ = false;
    InvalidNormalPieceTapVisuals* invalidShake_ = nullptr;
    Fiber outlineFiber_{FiberBucket::Manual};
};
