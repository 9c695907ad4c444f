#include "ShowUntil.h"

#include "IViewPresentation.h"
#include "IViewStack.h"
#include "foundation/fibers/fiber_helper.h"

using Condition = std::function<bool()>;

static Routine WaitWhile(Condition isShown, Condition isAnswered) {
    while (isShown() && !isAnswered()) co_yield NextStep;
}

Routine WaitUntilAnswered(Ref<IView> view, Condition isAnswered) {
    return WaitWhile([view = std::move(view)] { return bool(view); }, std::move(isAnswered));
}

// ---------------------------------------------------------------- on a stack
// Checks the stack too, because other code may take the view off it without destroying it.
static Condition IsOn(IViewStack* stack, const Ref<IView>& view) {
    return [stack, view] { return view && stack->FindLayer(*view); };
}

On CloseAtExit(IViewStack& stack, Ref<IView> view) {
    return OnExit([&stack, view = std::move(view)] {
        if (view) stack.RemoveView(*view);
        if (view) view->Root().Destroy();
    });
}

static Routine ShowOnStack(IViewStack* stack, Ref<IView> view, Routine stay, ViewMotion motion) {
    co_yield CloseAtExit(*stack, view);
    co_yield FiberHelper::RunWhile(stack->PushView(view, motion.in), [view] { return bool(view); });
    const Condition isShown = IsOn(stack, view);
    if (isShown()) co_yield std::move(stay);
    if (isShown()) co_yield stack->PopView(view, motion.out);
}

Routine ShowDuring(IViewStack& stack, Ref<IView> view, Routine stay, ViewMotion motion) {
    return ShowOnStack(&stack, std::move(view), std::move(stay), motion);
}

Routine ShowUntil(IViewStack& stack, Ref<IView> view, Condition isAnswered, ViewMotion motion) {
    return ShowDuring(stack, view, WaitWhile(IsOn(&stack, view), std::move(isAnswered)), motion);
}

// ---------------------------------------------------------------- through a presentation
On CloseAtExit(IViewPresentation& presentation, Ref<IView> view, Animate animate) {
    return OnExit([&presentation, view = std::move(view), animate] {
        if (view) presentation.CloseAndDestroyView(*view, animate);
    });
}

static Routine ShowWithPresentation(IViewPresentation* presentation, Ref<IView> view,
                                    Routine stay) {
    co_yield CloseAtExit(*presentation, view);
    if (view) presentation->ShowView(*view);
    if (view) co_yield std::move(stay);
}

Routine ShowDuring(IViewPresentation& presentation, Ref<IView> view, Routine stay) {
    return ShowWithPresentation(&presentation, std::move(view), std::move(stay));
}

Routine ShowUntil(IViewPresentation& presentation, Ref<IView> view, Condition isAnswered) {
    return ShowDuring(presentation, view, WaitUntilAnswered(view, std::move(isAnswered)));
}
