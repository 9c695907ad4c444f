#include "RewardPackageContentWidget.h"

#include "IRewardIconFactory.h"
#include "engine/assets/asset_loader.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "ui/flights/ViewCoordinates.h"

using Side = RewardPackageContentWidgetPlacement;

void RewardPackageContentWidget::Members(MemberList& m) {
    m("package", rewardPackage_);
    m("pivot", pivot_, "The bubble's tip points there");
    m("placement", placement_);
}

void RewardPackageContentWidget::Actions(ActionList& a) {
    a("InvokeClicked", [this] { Clicked.Raise(); });
}

// ---------------------------------------------------------------- the bubble
void RewardPackageContentWidgetPopup::Members(MemberList& m) {
    m("pivot", pivot_, "Is scaled and moved");
    m("arrowTop", arrowTop_);
    m("arrowBottom", arrowBottom_);
    m("items", itemAnchor_);
    m("itemSize", itemSize_);
    m("openCurve", openCurve_);
    m("closeCurve", closeCurve_, "Falls to 0");
}

void RewardPackageContentWidgetPopup::AddReward(std::unique_ptr<Node> icon) {
    icon->GetRectangle().SetSize(itemSize_);
    itemAnchor_->Add(std::move(icon));
}

void RewardPackageContentWidgetPopup::Attach(Side placement) {
    const float half = pivot_->GetRectangle().Size().y / 2;
    const auto offsetOn = [half](Side side) { return side == Side::Top ? half : -half; };
    placement = CheckAndReadjust(placement, offsetOn(placement));
    pivot_->position = {0, offsetOn(placement), 0};
    arrowTop_->SetActive(placement == Side::Bottom);
    arrowBottom_->SetActive(placement == Side::Top);
}

// Returns the side on which the bubble fits. offset is in units of its canvas.
Side RewardPackageContentWidgetPopup::CheckAndReadjust(Side placement, float offset) const {
    const Canvas* const canvas = FindTopCanvas(Owner());
    if (!canvas || !canvas->GetCamera()) return placement;
    const Rect screen = canvas->Owner().GetRectangle().Local();
    const Rect bubble = ViewCoordinates::AreaOn(canvas->Owner(), *pivot_);
    const float moved = offset + (placement == Side::Top ? 20.0f : -20.0f);
    const bool fitsBelow = bubble.Low().y + moved >= screen.Low().y;
    if (bubble.High().y + moved <= screen.High().y && fitsBelow) return placement;
    return fitsBelow ? Side::Bottom : Side::Top;
}

Routine RewardPackageContentWidgetPopup::Scale(const Curve& curve) const {
    return FiberAnimation::Animate(0, curve, [pivot = pivot_](float scale) {
        if (pivot) pivot->scale = {scale, scale, scale};
    });
}

Routine RewardPackageContentWidgetPopup::Open() { return Scale(openCurve_); }
Routine RewardPackageContentWidgetPopup::Close() { return Scale(closeCurve_); }

// ---------------------------------------------------------------- one widget
RewardPackageContentWidgetController::RewardPackageContentWidgetController(
    RewardPackageContentWidget& widget, IRewardIconFactory& rewardIconFactory)
    : widget_(widget),
      rewardIconFactory_(rewardIconFactory),
      clicked_(widget.Clicked.Connect([this] { wasClicked_ = true; })) {}

std::vector<GameItemAmount> RewardPackageContentWidgetController::Items() const {
    const RewardPackageWidget* const widget = widget_.Package();
    if (!widget || !widget->Package()) return {};
    return widget->Package()->gameItemsPackage.items;
}

// The click of a touch follows when the finger is lifted: in the same frame, much later, or never.
// It doesn't reopen what the touch has closed. The second press of a double click neither opens nor
// closes anything.
void RewardPackageContentWidgetController::Update(const Press& touch) {
    if (touch.wentDown && !touch.again) {
        wasClosedByTouch_ = isOpen_;
        Close();
    }
    if (isOpen_ && (input[Key::Escape].wentDown || Items() != shownItems_)) Close();
    if (std::exchange(wasClicked_, false) && !wasClosedByTouch_ && !touch.again) Open();
    if (!touch.held) wasClosedByTouch_ = false;
}

void RewardPackageContentWidgetController::Open() {
    if (isOpen_ || !animationFiber_.IsTerminated()) return;
    shownItems_ = Items();
    if (shownItems_.size() < 2) return;
    isOpen_ = true;
    animationFiber_.Start(AnimateOpen());
}

void RewardPackageContentWidgetController::Close() {
    if (std::exchange(isOpen_, false)) animationFiber_.Start(AnimateClose());
}

void RewardPackageContentWidgetController::Remove() {
    animationFiber_.Terminate();
    if (popup_) popup_->Owner().Destroy();
    popup_ = {};
}

Routine RewardPackageContentWidgetController::AnimateOpen() {
    popup_ = Assets::Create<RewardPackageContentWidgetPopup>(RewardPackageContentWidgetPopup::path,
                                                             widget_.Pivot());
    for (const GameItemAmount& item : shownItems_)
        if (auto icon = rewardIconFactory_.TryCreateIcon(RewardIconContext::Default, item))
            popup_->AddReward(std::move(icon));
    popup_->Attach(widget_.Placement());
    co_yield popup_->Open();
}

Routine RewardPackageContentWidgetController::AnimateClose() {
    const Ref<RewardPackageContentWidgetPopup> popup = popup_;
    if (!popup) co_return;
    co_yield OnExit([popup] {
        if (popup) popup->Owner().Destroy();
    });
    co_yield popup->Close();
}

// ---------------------------------------------------------------- all widgets
void RewardPackageContentWidgetHandler::InitializeComponent(RewardPackageContentWidget& widget) {
    controllers_.try_emplace(&widget, widget, rewardIconFactory_);
    if (touchDownDetectorFiber_.IsTerminated()) touchDownDetectorFiber_.Start(DetectTouches());
}

void RewardPackageContentWidgetHandler::TeardownComponent(RewardPackageContentWidget& widget) {
    controllers_.erase(&widget);
    if (controllers_.empty()) touchDownDetectorFiber_.Terminate();
}

Routine RewardPackageContentWidgetHandler::DetectTouches() {
    for (;;) {
        for (auto& [widget, controller] : controllers_)
            controller.Update(input[PointerButton::Left]);
        co_yield NextStep;
    }
}
