/*
 * Opens and closes views that cover the screen, with at most one routine at work on a view type at
 * a time. Showing and removing first wait until their type has left animating_, then enter it
 * themselves and take it out again on exit. A new view goes into transitionViews_ before it is
 * pushed on the view stack and leaves the map after it has been popped, so the map also covers
 * both animations. Removing several types runs one removal for each of them in parallel.
 */
#include "TransitionController.h"

#include "engine/draw/cameras/camera.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/text/format.h"
#include "ui/views/stack/IViewStack.h"

namespace {
// The enum's number is the index, so the names must stay in the order of the enumerators. Number
// 0, for instance, gives "Transitions/BlackSwipeTransitionView". A number past the last name would
// read beyond the array.
std::string TemplateOf(TransitionViewType viewType) {
    static constexpr const char* names[] = {
        "BlackSwipe", "BlackScreen", "LogoSwipe", "PatternSwipe", "Stripes",
        "Pivot",      "Circles",     "Arrow",     "Diamonds",     "QuickBlackScreen"};
    return Format("Transitions/{0}TransitionView", names[int(viewType)]);
}
}  // namespace

// ---------------------------------------------------------------- content
void TransitionsConfig::Members(MemberList& m) {
    m("BootFlow", BootFlow);
    m("EnterLevelFlow", EnterLevelFlow);
    m("BetweenLevels", BetweenLevels);
    m("LeaveLevelFlow", LeaveLevelFlow);
}

TransitionViewType TransitionsConfig::GetViewType(TransitionLocation location) const {
    switch (location) {
        case TransitionLocation::BootFlow: return BootFlow;
        case TransitionLocation::EnterLevelFlow: return EnterLevelFlow;
        case TransitionLocation::BetweenLevels: return BetweenLevels;
        case TransitionLocation::LeaveLevelFlow: return LeaveLevelFlow;
    }
    // Reached only by a location that has no case above.
    return TransitionViewType::Logo;
}

// ---------------------------------------------------------------- show
TransitionController::TransitionController(IViewStack& viewStack) : viewStack_(viewStack) {
    // Without the data, config_ keeps the defaults from its declaration.
    if (const auto* const config =
            Templates::Current().FindData<TransitionsConfig>(TransitionsConfig::path))
        config_ = *config;
}

Routine TransitionController::ShowTransitionView(TransitionLocation location,
                                                 std::string customText,
                                                 std::string customBackgroundId, Animate animate) {
    return ShowTransitionView(config_.GetViewType(location), std::move(customText),
                              std::move(customBackgroundId), animate);
}

Routine TransitionController::ShowTransitionView(TransitionViewType viewType,
                                                 std::string customText,
                                                 std::string customBackgroundId, Animate animate) {
    while (animating_.contains(viewType)) co_yield NextStep;
    // There is no yield between the end of the wait and this line, so two routines that wait for
    // the same type can't both go on.
    animating_.insert(viewType);
    // Comes before the early returns below. If the type stayed in the set, later calls for it
    // would wait forever.
    co_yield OnExit([this, viewType] { animating_.erase(viewType); });
    IView* const top = viewStack_.TopView();
    // A view on top can refuse transitions. The routine then ends without showing anything, and
    // the caller isn't told.
    if (top && top->Root().Find<IViewBlocksTransitions>()) co_return;
    // An entry whose view has been destroyed doesn't count as shown. It is overwritten below.
    if (const auto live = transitionViews_.find(viewType);
        live != transitionViews_.end() && live->second)
        co_return;
    TransitionView& view = CreateView<TransitionView>(TemplateOf(viewType));
    view.SetCustomText(customText);
    if (view.SupportsCustomBackground())
        view.SetCustomBackground(backgrounds_.GetBackground(customBackgroundId));
    // Stored before the push, so HasActiveTransitionView is already true while the view animates
    // in.
    transitionViews_[viewType] = view;
    co_yield viewStack_.PushView(Ref<IView>(view), animate);
}

// ---------------------------------------------------------------- remove
Routine TransitionController::RemoveTransitionView(TransitionViewType viewType, Animate animate,
                                                   MoveToFront moveToFront) {
    while (animating_.contains(viewType)) co_yield NextStep;
    animating_.insert(viewType);
    co_yield OnExit([this, viewType] { animating_.erase(viewType); });
    const auto live = transitionViews_.find(viewType);
    if (live == transitionViews_.end()) co_return;
    // A copy of the reference, because the routine pauses below and the map can change meanwhile.
    const Ref<TransitionView> view = live->second;
    if (view) {
        if (moveToFront == MoveToFront::Yes) viewStack_.MoveViewToTop(*view);
        const auto layer = viewStack_.FindLayer(*view);
        if (!layer) co_return;
        if (Camera* const camera =
                layer->GetCamera() ? layer->GetCamera()->VellumCamera() : nullptr)
            camera->SetEnabled(true);
        co_yield viewStack_.PopView(Ref<IView>(view), animate);
        // Checked again, since the view may have been destroyed during its closing animation.
        if (view) view->Root().Destroy();
    }
    // Erases by type and not through the iterator from before the pause. An entry whose view was
    // already gone is cleared here too.
    transitionViews_.erase(viewType);
}

// Returns a copy of the keys, because the removals erase entries from the map while the set is
// still in use.
std::set<TransitionViewType> TransitionController::ActiveTypes() const {
    std::set<TransitionViewType> types;
    for (const auto& [viewType, view] : transitionViews_) types.insert(viewType);
    return types;
}

Routine TransitionController::RemoveAllTransitionViews(Animate animate) {
    return RemoveAll(ActiveTypes(), animate, MoveToFront::Yes);
}

// The set is taken when this is called, not when the routine runs, so views shown afterwards stay.
// With Logo and Pattern open and Logo as the exception, only Pattern is removed.
Routine TransitionController::RemoveAllTransitionViewExcept(TransitionViewType viewType,
                                                            Animate animate) {
    std::set<TransitionViewType> types = ActiveTypes();
    types.erase(viewType);
    return RemoveAll(std::move(types), animate, MoveToFront::No);
}

// Takes the set by value, since the routine can outlive the caller's variables. The types differ,
// so the removals don't wait for one another.
Routine TransitionController::RemoveAll(std::set<TransitionViewType> viewTypes, Animate animate,
                                        MoveToFront moveToFront) {
    std::vector<Routine> removals;
    for (const TransitionViewType viewType : viewTypes)
        removals.push_back(RemoveTransitionView(viewType, animate, moveToFront));
    if (!removals.empty()) co_yield FiberHelper::RunParallel(std::move(removals));
}
