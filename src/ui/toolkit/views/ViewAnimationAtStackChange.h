// When a view opens, moves the views below out of its way, and back when it closes. Only views with
// a ViewStackAnimationTrigger do this.
#pragma once
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/fiber.h"
#include "foundation/records/members.h"

#include <map>

struct IView;
struct IViewPresentationEvents;
struct IViewStack;

// For a view that moves the views below out of its way.
struct ViewStackAnimationTrigger : Component {
    void Members(MemberList& m) override {
        m("ignoreOtherTriggers", ignoreOtherTriggers);
        m("disableOtherBackfillQuads", disableOtherBackfillQuads);
    }
    bool ignoreOtherTriggers = false;        // other triggers don't move it or views below it
    bool disableOtherBackfillQuads = false;  // also hides the veils of the views it moves
};

// After this view has closed, the views below wait before they move back.
struct ViewStackDelayNextAnimateIn : Component {
    void Members(MemberList& m) override { m("delayDuration", delayDuration); }
    float delayDuration = 0;  // seconds
};

struct IViewAnimateAtStackChange {
    virtual ~IViewAnimateAtStackChange() = default;
    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual bool SupportsMultiplePerView() const = 0;  // false: only the first of a class runs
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
    void ForEachViewBelow(const IView& changed,
                          const std::function<void(IView&, KnownView&)>& move);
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
