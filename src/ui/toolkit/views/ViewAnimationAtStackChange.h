// Moves the views that another one covers out of its way, and back when it goes. Components on the
// views say which do.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"

#include <map>

struct IView;
struct IViewPresentationEvents;
struct IViewStack;

// On a view that moves those below it.
struct ViewStackAnimationTrigger : Component {
    void Members(MemberList& m) override {
        m("ignoreOtherTriggers", ignoreOtherTriggers);
        m("disableOtherBackfillQuads", disableOtherBackfillQuads);
    }
    bool ignoreOtherTriggers = false;        // neither it nor what lies below it ever moves
    bool disableOtherBackfillQuads = false;  // what has moved away doesn't dim the game either
};

// Once this view has gone, those below wait before they come back.
struct ViewStackDelayNextAnimateIn : Component {
    void Members(MemberList& m) override { m("delayDuration", delayDuration); }
    float delayDuration = 0;  // seconds
};

struct IViewAnimateAtStackChange {
    virtual ~IViewAnimateAtStackChange() = default;
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual bool SupportsMultiplePerView() const = 0;  // else the first of its class moves
};

class ViewAnimationAtStackChange {
public:
    ViewAnimationAtStackChange(const IViewStack& viewStack, IViewPresentationEvents& events);

private:
    enum class ViewState { Visible, Hidden, AnimatingOut, AnimatingIn };
    struct KnownView {
        ViewState state = ViewState::Visible;
        Fiber fiber;
    };

    void OnViewStackPush(IView& pushView);
    void OnViewStackPop(IView& popView);
    void EachBelow(const IView& changed, const std::function<void(IView&, KnownView&)>& move);
    Routine AnimateOutOnPush(Ref<IView> view, bool disableOtherBackfillQuads);
    Routine AnimateViewIn(Ref<IView> view, bool enableOtherBackfillQuads);
    Routine RunAnimators(const Ref<IView>& view, Routine (IViewAnimateAtStackChange::*way)()) const;
    float DelayOfNextAnimateIn();
    void ChangeViewState(const Ref<IView>& view, ViewState state);

    const IViewStack& viewStack_;
    std::map<const IView*, KnownView> views_;
    float animateViewInDelay_ = 0;
    double lastAnimateViewInDelayTime_ = 0;
    const Connection pushed_, popped_;
};
