/*
 * Carries a view from loading to closing: it takes the parameters, keeps the closing result, runs
 * the animators below its node, and works out its size for a screen. Close only stores the result
 * and raises an event, and the layer that listens does the animation and the removal. Sizes are
 * worked out from the one measured at creation, not from the current one, so repeated changes of
 * the screen don't add up.
 */
#include "UIView.h"

#include "UIViewAnimator.h"
#include "UIViewManager.h"
#include "engine/node/find_original.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/toolkit/elements/UIProjectSettings.h"
#include "ui/toolkit/elements/UIUtility.h"

#include <algorithm>

void UIView::Members(MemberList& m) {
    m("useFixedWidth", useFixedWidth);
    m("fillToAspect", fillToAspect);
    m("maxAjustedWidth", maxAjustedWidth);
    m("blockOtherViews", blockOtherViews);
    m("ignoreFocus", ignoreFocus);
    m("useDefaultViewAnimator", useDefaultViewAnimator);
    m("overrideLayerAnimation", overrideLayerAnimation);
    m("useBottomViewZone", useBottomViewZone);
    m("ignoreSafeArea", ignoreSafeArea);
    m("backgroundColor", backgroundColor);
    m("disableViewAnalytics", disableViewAnalytics);
}

void UIView::Actions(ActionList& a) {
    a("Close", [this] { Close(0); });
}

// This has to be read before the first layout, because the layer then gives the element another
// size.
void UIView::OnCreated() { originalSize_ = GetElementSize(); }

// Removes the layer if the view was destroyed while open. Otherwise, the layer would keep blocking
// touches.
void UIView::OnDestroyed() {
    const Node* const layer = Owner().Parent();
    if (layer && !layer->IsDestroyed() && UIViewManager::Instance)
        UIViewManager::Instance->ForgetView(*this);
}

// ---------------------------------------------------------------- opening and closing
void UIView::LoadedFromPool(ViewParameters parameters) {
    parameters_ = std::move(parameters);
    // A reused view may still hold its last result, which would make IsClosing true and Close do
    // nothing. The reset comes before ViewLoad, so a view can already close itself there.
    closingResult_.reset();
    ViewLoad(parameters_);
}

void UIView::Close(std::any result) {
    // The stored result is also the closing flag. It's set before the event, so a handler that
    // calls Close again returns here. An empty std::any wouldn't count as closing, so callers pass
    // a value, such as 0.
    if (IsClosing()) return;
    closingResult_ = std::move(result);
    OnClosed.Raise();
}

// ---------------------------------------------------------------- animations
Routine UIView::AnimateIn() { return RunAnimators(&UIViewAnimator::AnimateIn); }
Routine UIView::AnimateOut() { return RunAnimators(&UIViewAnimator::AnimateOut); }

UIView::Animators UIView::StripAnimators(const Animators& animators) {
    Animators kept;
    for (UIViewAnimator* const one : animators) {
        const auto isOfSameType = [one](const UIViewAnimator* other) {
            return typeid(*other) == typeid(*one);
        };
        // Of a class that doesn't support several, the first in the list stays. typeid compares
        // exact classes, so a derived animator isn't a duplicate of its base.
        if (one->SupportsMultiplePerView() || std::ranges::none_of(kept, isOfSameType))
            kept.push_back(one);
    }
    return kept;
}

Routine UIView::RunAnimators(Routine (UIViewAnimator::*way)()) const {
    std::vector<Routine> movements;
    for (UIViewAnimator* const one : StripAnimators(Owner().FindAllBelow<UIViewAnimator>()))
        movements.push_back((one->*way)());
    if (!movements.empty()) co_yield FiberHelper::RunParallel(std::move(movements));
}

// Null means that the layer leaves out its own movement, while the animators inside the view still
// run.
UIViewLayerAnimation* UIView::GetViewLayerAnimation() const {
    if (!useDefaultViewAnimator) return overrideLayerAnimation.Get();
    const auto* const settings = UIProjectSettings::Get();
    if (!settings || !settings->defaultLayerAnimation) return nullptr;
    const Node* const asset = FindOriginal(settings->defaultLayerAnimation);
    return asset ? asset->Find<UIViewLayerAnimation>() : nullptr;
}

// ---------------------------------------------------------------- size
Vector2 UIView::CalculateViewSizeForScreen(Vector2 screen) const {
    const float aspect = Aspect(screen);
    const Vector2 own = originalSize_;
    if (aspect <= 0) return own;
    if (fillToAspect) return UIUtility::CorrectSizeToAspect(own, aspect, AspectCorrection::Fit);
    // A template of 1000 x 500 becomes 1000 x 625 at a screen aspect of 1.6, and 1250 x 500 at
    // 2.5. If maxAjustedWidth is 1100, the latter becomes 1100 x 440. Each result has the screen's
    // shape.
    if (useFixedWidth || aspect <= Aspect(own)) return {own.x, own.x / aspect};
    const float width = aspect * own.y;
    if (maxAjustedWidth <= 0 || width <= maxAjustedWidth) return {width, own.y};
    return {maxAjustedWidth, maxAjustedWidth / aspect};
}

Camera* UIView::ViewCamera() const {
    const auto* const layer = Owner().FindAbove<IViewLayerCamera>(Search::All);
    return layer ? layer->GetViewCamera() : nullptr;
}

IUIView* UIView::ObtainOverlay(const std::type_info& type) {
    return UIViewManager::Instance->ObtainOverlay(type, *this);
}

void UIView::ReleaseOverlay(const std::type_info& type) {
    UIViewManager::Instance->ReleaseOverlay(type, nullptr);
}
