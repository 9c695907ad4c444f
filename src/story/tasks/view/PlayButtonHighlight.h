// Highlights the play button when the player has been told that a task costs too much, until the
// next touch on the screen.
#pragma once
#include "boot/lifecycle/ComponentLifecycleHandler.h"
#include "engine/node/template_path.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "ui/views/masks/LiftedElement.h"

class Particles;
struct IChooseTaskEvents;
struct IViewStack;

// An effect that flies across the screen to the button.
class PlayButtonHighlightEffect : public Component {
public:
    void Members(MemberList& m) override;
    Routine Play() const;

private:
    Ref<Node> movementPivot_, sourcePosition_, destPosition_;
    Curve movementCurve_;
    Ref<Particles> particleSystem_;
};

class PlayButtonHighlight : public ComponentLifecycleBroadcaster {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override;
    void SetActive(bool active);
    void ShowInFrontOf(Node& view);  // lifts the button above this view, which would dim it
    bool IsTouchedInFront() const;

private:
    Routine Bounce();
    Routine ShowEffect();
    PlayButtonHighlightEffect& MakeEffect() const;

    Ref<Node> pivot_;  // visible while the highlight is on
    Ref<Node> bouncePivot_;
    Curve bounceCurve_;  // repeats; 0 is the normal size, 1 the largest one
    float scaleAmount_ = 1;
    float scaleOffset_ = 0;         // seconds into the curve at which it starts
    TemplatePath highlightEffect_;  // may be missing
    Ref<PlayButtonHighlightEffect> effect_;
    Ref<Node> viewBehind_;
    std::vector<LiftedElement> lifted_;
    Fiber spawnEffectFiber_{FiberBucket::Manual}, animateFiber_;
};

class PlayButtonHighlightController : ComponentLifecycleHandler<PlayButtonHighlight> {
public:
    PlayButtonHighlightController(IChooseTaskEvents& chooseTaskEvents, const IViewStack& viewStack);

private:
    void InitializeComponent(PlayButtonHighlight& highlight) override;
    void TeardownComponent(PlayButtonHighlight& highlight) override;
    void SetActive(bool active) const;
    Routine HighlightUntilTouch() const;

    const IViewStack& viewStack_;
    std::vector<PlayButtonHighlight*> indicators_;
    const Connection notEnoughCurrency_;
    Fiber touchFiber_;
};
