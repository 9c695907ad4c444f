// A plain piece: its picture tells its colour, and it bursts into pieces of that colour.
#pragma once
#include "board/view/board/ColourPictures.h"
#include "board/view/board/IVisualOutline.h"
#include "board/view/board/VisualPiece.h"

class Sprite;

class VisualColour : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override { Show(); }
    void UpdateVisuals() override { Show(); }

private:
    void Show();

    Ref<Sprite> sprite_;
    ColourPictures pictures_;
    MatchColors shown_{};
};

// Marks a plain piece with copies of its picture: a light over it, a glow around it.
class VisualNormalPiece : public VisualComponent, public IVisualOutline {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override {}
    void OnUpdate() override { outlineFiber_.Step(); }

    void BeginToShowFullEffect(float delay, float duration) override;
    void ShowOverlayOnly(const Curve& overlayAlphaCurve) override;
    void RemoveOutline() override { outlineFiber_.Terminate(); }

private:
    Routine FullEffect(float delay, float duration);
    Routine Overlay(Curve alpha);
    static Routine WhileShown(Ref<Sprite> sprite, Routine animation);

    Ref<Sprite> sprite_, outline_, overlay_;
    Curve outlineScaleCurve_, outlineAlphaCurve_;  // from 0 to 1, over the whole effect
    float outlinePercentageSize_ = 1;
    Fiber outlineFiber_{FiberBucket::Manual};
};

// The picture of each number of hits that are left; the last one for all above.
class VisualHealth : public VisualComponent {
public:
    void Members(MemberList& m) override;
    void OnInitialized() override { Show(); }
    void UpdateVisuals() override { Show(); }

private:
    void Show();

    Ref<Sprite> sprite_;
    std::vector<const Picture*> pictures_;
};
