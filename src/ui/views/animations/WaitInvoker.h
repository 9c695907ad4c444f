// Waits, then calls an action by name.
#pragma once
#include "engine/motion/animation_logic.h"
#include "engine/node/named_call.h"
#include "foundation/fibers/fiber_helper.h"

struct WaitInvoker : SceneObjectAnimation {
    void Members(MemberList& m) override {
        m("duration", duration);
        m("call", call);
    }
    float duration = 0;
    NamedCall call;
};

// The duration is read before the wait, the call after it, so a call that is changed meanwhile
// runs in its new form. If the routine is cut short during the wait, nothing is called.
struct WaitInvokerLogic : SceneObjectAnimationLogicBase<WaitInvoker> {
    Routine AnimateLogic(AnimationContext, Ref<WaitInvoker> animation) override {
        co_yield FiberHelper::Wait(animation->duration);
        animation->call.Run(animation->Owner());
    }
};
