#include "UIScrollablePanel.h"

#include "engine/canvas/pointer_dispatcher.h"
#include "engine/draw/cameras/camera.h"
#include "foundation/fibers/fiber_helper.h"
#include "foundation/flows/running_work.h"
#include "foundation/time/clock.h"
#include "ui/toolkit/elements/SameValue.h"
#include "ui/toolkit/input/UICamera.h"

#include <cmath>

namespace {
constexpr float shortestDrag = 15;     // pixels
constexpr float restingSpeed = 0.01f;  // below this speed, taps reach the content
constexpr float smoothing = 0.2f;      // how much of a slow-down is applied per 1/60 s
constexpr float panelDepth = 400;      // in front of its content, to get all touches
constexpr float endOfPull = 0.5f;      // units past an end; below this, it counts as idle
constexpr float endOfMotion = 0.1f;    // units; less than this can't be seen

// Distance covered with a starting speed of 1, if the speed is multiplied by damping every 1/60 s.
float DistanceCovered(float damping, float sixtieths) {
    return damping == 1 ? sixtieths : (1 - std::pow(damping, sixtieths)) / (1 - damping);
}

// Follows a higher speed immediately, and a lower one gradually.
float DragSpeedSmoothing(float old, float now, float sixtieths) {
    const bool accelerates = old > 0 ? now > old : now < old;
    return accelerates ? now : old + (now - old) * (1 - std::pow(1 - smoothing, sixtieths));
}
}  // namespace

void UIScrollablePanel::Members(MemberList& m) {
    m("scrollAxis", scrollAxis);
    m("edgeDamping", edgeDamping);
    m("edgeSeekSpeed", edgeSeekSpeed);
    m("damping", damping);
    m("edgeElasticity", edgeElasticity);
    m("startFromTop", startFromTop);
    m("limitAutoContentSize", limitAutoContentSize);
    m("autoContentSizeLimits", autoContentSizeLimits);
    m("autoDisableHiddenElements", autoDisableHiddenElements);
    m("disableCellVisibility", disableCellVisibility);
    m("isMouseScrollable", isMouseScrollable);
    m("mouseScrollSpeed", mouseScrollSpeed);
    m("pixelPerfectCamera", pixelPerfectCamera);
}

void UIScrollablePanel::Actions(ActionList& a) {
    a("UIElementSizeChanged", [this] {
        if (scrollRoot_) UpdateCellVisibility(false);
    });
}

// ---------------------------------------------------------------- life cycle
void UIScrollablePanel::OnCreated() {
    cachedElement_ = FindOrAddComponent<UIElement>(*this);
    cachedElement_->boxCollider = Vector3(Size(), panelDepth);
    scrollRoot_ = Owner().AddChild("ScrollRoot");
    scrollRoot_->SetLayerRecursively(Owner().layer);
    SetActualScrollOffset(-Size() / 2);
    UIElement& root = scrollRoot_->Add<UIElement>();
    root.layoutChildren = cachedElement_->layoutChildren;
    if (root.layoutChildren)
        root.SetSizeFlags(UIAutoSizing::LeftAnchor | UIAutoSizing::RightAnchor);
    work_ = RunningWork::Add("a list", [this] { return Running() && MovesByItself(); });
}

void UIScrollablePanel::OnEnabled() { UpdateCellVisibility(true); }

void UIScrollablePanel::OnDisabled() {
    scrollAnimationFiber_.Terminate();
    dragging_ = false;
    for (UIElement* const cell : Cells()) {
        if (!IsCellVisible(*cell)) continue;
        ShowCell(*cell, false);
        if (OnCellDisappear) OnCellDisappear(*cell);
    }
}

bool UIScrollablePanel::MovesByItself() const {
    const Vector2 pulled = actualScrollOffset_ - Clamped(actualScrollOffset_);
    const float axis = scrollAxis == ScrollAxis::Vertical ? pulled.y : pulled.x;
    const bool comesBack = scrollAxis != ScrollAxis::Both && std::fabs(axis) > endOfPull;
    return comesBack || IsAnimating() || movesOfCells_ > 0 || Length(speed_) > endOfMotion ||
           std::fabs(scrollSpeed_) > endOfMotion;
}

Rect UIScrollablePanel::VisibleArea() const {
    const Vector2 size = Size();
    return {-size.x / 2, -size.y / 2, size.x, size.y};
}

void UIScrollablePanel::ApplyTo(DrawScope& scope) { scope.ClipBelow(VisibleArea()); }

// ---------------------------------------------------------------- touches
Camera* UIScrollablePanel::ViewCamera() const {
    const auto* const layer = Owner().FindAbove<IViewLayerCamera>(Search::All);
    return layer ? layer->GetViewCamera() : nullptr;
}

Vector2 UIScrollablePanel::PointerInPanel() const {
    const Camera* const camera = ViewCamera();
    return camera ? cachedElement_->ScreenToContainerCoords(input.pointer, *camera) : input.pointer;
}

void UIScrollablePanel::OnPress(bool isDown) {
    if (!isDown) return;
    pressedTouch_ = input.pointer;
    scrollSpeed_ = 0;
    if (!dragging_) ClearSpeed();
}

void UIScrollablePanel::OnDrag(Vector2) {
    if (dragging_ ||
        Length(input.pointer - pressedTouch_) <= std::max(shortestDrag, DragDistance()))
        return;
    dragging_ = true;
    scrollSpeed_ = 0;
    ClearSpeed();
    mLastPosition_ = mLastPositionGuarded_ = PointerInPanel();
    mLastOffsetGuarded_ = actualScrollOffset_;
}

// A touch that doesn't count as a click isn't a tap either, for example because its release was
// missed.
void UIScrollablePanel::OnReleaseAtPos(Vector2 onScreen) {
    const UICamera::MouseOrTouch* const touch = UICamera::currentTouch;
    const bool isTap = !touch || touch->clickNotification != UICamera::ClickNotification::None;
    if (isTap && !dragging_ && Length(speed_) < restingSpeed) ForwardTap(onScreen);
    dragging_ = false;
}

void UIScrollablePanel::ForwardTap(Vector2 onScreen) {
    const UICamera* const dispatcher = UICamera::FindCameraForLayer(Owner().layer);
    const Camera* const camera = dispatcher ? dispatcher->cachedCamera() : nullptr;
    RayCastHit hit;
    if (!camera || !dispatcher->RaycastPastObject(camera->ScreenToRay(onScreen), Owner(), hit))
        return;
    UIMessages::Send(hit.object, "OnClick", &IUIInputHandler::OnClick);
    if (OnContentClicked) OnContentClicked(*hit.object);
}

void UIScrollablePanel::OnScroll(float steps) {
    if (!isMouseScrollable) return;
    dragging_ = false;
    scrollSpeed_ = mouseScrollSpeed * steps;
}

// ---------------------------------------------------------------- a frame
void UIScrollablePanel::OnUpdate() {
    Vector2 offset = actualScrollOffset_;
    Edge vertical, horizontal;
    DetectAndAdjustForEdges(offset, vertical, horizontal);
    ScrollLogic(offset, vertical, horizontal);
    if (IsSame(offset, actualScrollOffset_)) return;
    SetActualScrollOffset(offset);
    UpdateCellVisibility(false);
    Scrolling();
}

UIScrollablePanel::Edge UIScrollablePanel::VerticalEdge(float offset) const {
    const float half = Size().y / 2, content = totalContentSize_.y;
    const float upper = startFromTop ? std::max(half - content, -half) : -half;
    const float lower = startFromTop ? half - content : std::min(-half, half - content);
    if (offset > upper) return upper;
    return offset < lower ? Edge(lower) : Edge();
}

UIScrollablePanel::Edge UIScrollablePanel::HorizontalEdge(float offset) const {
    const Rect bounds = GetOffsetBoundaries();
    const float lower = bounds.x - std::max(totalContentSize_.x - bounds.width, 0.0f);
    if (offset < lower) return lower;
    return offset > bounds.x ? Edge(bounds.x) : Edge();
}

void UIScrollablePanel::DetectAndAdjustForEdges(Vector2& offset, Edge& vertical, Edge& horizontal) {
    const float part = std::min(frameClock.step * edgeSeekSpeed, 1.0f);
    const float slower = std::pow(edgeDamping, frameClock.step * 60);
    const auto comeBack = [&](int axis, Edge edge) {
        if (edge) {
            const float left = *edge - offset[axis];
            offset[axis] = std::fabs(left) < 0.1f ? *edge : offset[axis] + left * part;
            speed_[axis] *= slower;
        }
        return edge;
    };
    if (scrollAxis != ScrollAxis::Horizontal) vertical = comeBack(1, VerticalEdge(offset.y));
    if (scrollAxis != ScrollAxis::Vertical) horizontal = comeBack(0, HorizontalEdge(offset.x));
}

void UIScrollablePanel::ScrollLogic(Vector2& offset, Edge vertical, Edge horizontal) {
    const float sixtieths = frameClock.step * 60;
    if (sixtieths <= 0) return;
    if (dragging_) return FollowPointer(offset, vertical, horizontal, sixtieths);
    if (std::fabs(scrollSpeed_) > 0.001f) return FollowWheel(offset, sixtieths);
    offset += speed_ * DistanceCovered(damping, sixtieths);
    speed_ = speed_ * std::pow(damping, sixtieths);
}

void UIScrollablePanel::SmoothSpeed(Vector2 wanted, float sixtieths) {
    speed_ = {DragSpeedSmoothing(speed_.x, wanted.x, sixtieths),
              DragSpeedSmoothing(speed_.y, wanted.y, sixtieths)};
}

// Beyond an end, the content moves less than the pointer. A single frame without movement doesn't
// reduce the speed, because it may be the one in which the finger is lifted.
void UIScrollablePanel::FollowPointer(Vector2& offset, Edge vertical, Edge horizontal,
                                      float sixtieths) {
    const Vector2 pointer = PointerInPanel();
    Vector2 moved = pointer - std::exchange(mLastPosition_, pointer);
    if (scrollAxis == ScrollAxis::Vertical) moved.x = 0;
    if (scrollAxis == ScrollAxis::Horizontal) moved.y = 0;
    const bool rested = std::exchange(pointerRested_, moved == Vector2());
    if (!pointerRested_ || rested) SmoothSpeed(moved / sixtieths, sixtieths);
    offset += moved;
    const Vector2 pulled = mLastOffsetGuarded_ + (pointer - mLastPositionGuarded_) * edgeElasticity;
    if (vertical) offset.y = pulled.y;
    if (horizontal) offset.x = pulled.x;
    if (vertical || horizontal) return;
    mLastOffsetGuarded_ = offset;
    mLastPositionGuarded_ = pointer;
}

void UIScrollablePanel::FollowWheel(Vector2& offset, float sixtieths) {
    const Vector2 axes{scrollAxis == ScrollAxis::Vertical ? 0.0f : 1.0f,
                       scrollAxis == ScrollAxis::Horizontal ? 0.0f : 1.0f};
    SmoothSpeed(axes * scrollSpeed_, sixtieths);
    offset += axes * (scrollSpeed_ * DistanceCovered(damping, sixtieths));
    scrollSpeed_ *= std::pow(damping, sixtieths);
}

// ---------------------------------------------------------------- position
float UIScrollablePanel::PixelSize() const {
    return pixelPerfectCamera && screenSize.y > 0 ? pixelPerfectCamera->height / screenSize.y : 0;
}

void UIScrollablePanel::SetActualScrollOffset(Vector2 offset) {
    if (!scrollRoot_) return;
    actualScrollOffset_ = offset;
    if (CustomScrollChecker) offset = CustomScrollChecker(offset);
    if (const float pixel = PixelSize(); pixel > 0)
        offset = {pixel * std::floor(offset.x / pixel), pixel * std::floor(offset.y / pixel)};
    scrollRoot_->position = Vector3(offset);
}

// Keeps the offset between the ends. An axis that the panel doesn't scroll is centred. If it
// scrolls both axes, both are centred.
Vector2 UIScrollablePanel::Clamped(Vector2 target) const {
    const Vector2 middle = -totalContentSize_ / 2;
    if (scrollAxis == ScrollAxis::Vertical)
        return {middle.x, VerticalEdge(target.y).value_or(target.y)};
    if (scrollAxis == ScrollAxis::Horizontal)
        return {HorizontalEdge(target.x).value_or(target.x), middle.y};
    return middle;
}

void UIScrollablePanel::SetScroll(Vector2 target) {
    ClearSpeed();
    SetActualScrollOffset(Clamped(target));
    UpdateCellVisibility(false);
}

void UIScrollablePanel::JumpToTarget(Vector2 target) {
    if (!optimizedChecker_) return SetScroll(target);
    ClearSpeed();
    SetActualScrollOffset(Clamped(target));
    optimizedChecker_->StartJump();
    UpdateCellVisibility(false);
    optimizedChecker_->EndJump([this](const Ref<UIElement>& cell, bool isInside) {
        if (cell && IsCellVisible(*cell) != isInside) ShowCell(*cell, isInside);
    });
}

void UIScrollablePanel::SetScrollAnimated(Vector2 target, float duration, Curve curve) {
    const auto move = [](UIScrollablePanel* panel, Vector2 from, Vector2 to, float seconds,
                         Curve progress) -> Routine {
        for (float elapsed = 0; elapsed < seconds; elapsed += frameClock.step) {
            const float part = std::clamp(progress.EasedAt(elapsed / seconds), 0.0f, 1.0f);
            panel->SetScroll(from + (to - from) * part);
            co_yield NextStep;
        }
        panel->SetScroll(to);
    };
    scrollAnimationFiber_.Start(
        move(this, actualScrollOffset_, target, duration, std::move(curve)));
}

Routine UIScrollablePanel::WaitForScrollAnimation() {
    for (const Ref<UIScrollablePanel> panel = *this; panel && panel->IsAnimating();)
        co_yield NextStep;
}

void UIScrollablePanel::SetContentOffset(Vector2 offset) {
    ClearSpeed();
    SetActualScrollOffset(-Size() / 2 - offset);
    UpdateCellVisibility(false);
}

void UIScrollablePanel::ScrollRectToVisible(const Rect& rect) {
    Vector2 offset = actualScrollOffset_;
    const float half = Size().x / 2;
    if (rect.x + offset.x < -half)
        offset.x = -half - rect.x;
    else if (rect.High().x + offset.x > half)
        offset.x = half - rect.High().x;
    SetActualScrollOffset(offset);
    UpdateCellVisibility(false);
}

// ---------------------------------------------------------------- content
std::vector<UIElement*> UIScrollablePanel::Cells() const {
    std::vector<UIElement*> cells;
    if (!scrollRoot_) return cells;
    for (const Node* const child : scrollRoot_->Children())
        if (UIElement* const cell = child->Find<UIElement>()) cells.push_back(cell);
    return cells;
}

void UIScrollablePanel::MoveChildrenToScrollRoot() {
    for (Node* const child : Owner().Children()) {
        if (child == scrollRoot_.Get()) continue;
        child->SetParent(*scrollRoot_);
        if (UIElement* const cell = child->Find<UIElement>()) ShowCell(*cell, false);
    }
    CalculateContentSize();
}

void UIScrollablePanel::SetTotalContentSize(float width, float height) {
    totalContentSize_ = {width, height};
    UpdateCellVisibility(true);
}

void UIScrollablePanel::DestroyAllContent() {
    InvalidateOptimization();
    for (Node* const child : scrollRoot_->Children()) child->Destroy();
    totalContentSize_ = {};
}

void UIScrollablePanel::CalculateContentSize() {
    constexpr float nothing = 9999;
    const bool isVertical = scrollAxis == ScrollAxis::Vertical;
    Vector2 low{isVertical ? 0 : nothing, nothing}, high{isVertical ? 0 : -nothing, -nothing};
    const auto widen = [&](Vector2 lower, Vector2 upper) {
        low = {std::min(low.x, lower.x), std::min(low.y, lower.y)};
        high = {std::max(high.x, upper.x), std::max(high.y, upper.y)};
    };
    const std::vector<UIElement*> cells = Cells();
    if (limitAutoContentSize)
        widen(autoContentSizeLimits.Low(), autoContentSizeLimits.Size());
    else
        for (const UIElement* const cell : cells)
            if (cell->Enabled())
                widen(cell->GetRectInLocalPos().Low(), cell->GetRectInLocalPos().High());
    if (low.x > high.x || low.y > high.y) low = high = {};
    const Margins& margins = AutoContentSizePadding;
    const Vector2 shift = Vector2{margins.left, margins.bottom} - low;
    for (Node* const child : scrollRoot_->Children()) child->position += Vector3(shift);
    totalContentSize_ =
        high - low + Vector2{margins.left + margins.right, margins.bottom + margins.top};
    InvalidateOptimization();
    SetActualScrollOffset(-Size() / 2);
    UpdateCellVisibility(false);
}

// ---------------------------------------------------------------- visible cells
void UIScrollablePanel::PrepareOptimization() {
    std::vector<Ref<UIElement>> cells;
    for (UIElement* const cell : Cells()) cells.emplace_back(cell);
    optimizedChecker_.emplace(cells, [](const Ref<UIElement>& cell) {
        return cell ? cell->GetRectInLocalPos() : Rect();
    });
}

bool UIScrollablePanel::IsCellVisible(const UIElement& cell) const {
    if (const auto* const itself = cell.Owner().Find<IScrollVisibility>())
        return itself->ElementIsVisible();
    return !autoDisableHiddenElements || cell.Owner().ActiveSelf();
}

void UIScrollablePanel::ShowCell(UIElement& cell, bool isVisible) {
    if (auto* const itself = cell.Owner().Find<IScrollVisibility>())
        itself->SetElementIsVisible(isVisible);
    else if (autoDisableHiddenElements)
        cell.Owner().SetActive(isVisible);
    if (OnCellVisibilityChanged) OnCellVisibilityChanged(cell, isVisible);
}

// Calculates in the panel's own units, because the view may be scaled to 0 while it opens.
bool UIScrollablePanel::Overlaps(const UIElement& cell) const {
    const Rect area = cell.GetRectInLocalPos();
    const Vector2 root(scrollRoot_->position);
    return VisibleArea().Intersects({area.x + root.x, area.y + root.y, area.width, area.height});
}

void UIScrollablePanel::CheckIndex() {
    const Vector2 low = -Vector2(scrollRoot_->position) - Size() / 2;
    const float pixel = PixelSize();
    optimizedChecker_->Check({low.x, low.y, Size().x - pixel, Size().y - pixel},
                             [this](const Ref<UIElement>& cell, bool isInside) {
                                 if (cell && IsCellVisible(*cell) != isInside)
                                     ShowCell(*cell, isInside);
                             });
}

void UIScrollablePanel::UpdateCellVisibility(bool forceAll) {
    if (disableCellVisibility || !scrollRoot_) return;
    if (optimizedChecker_ && !forceAll) return CheckIndex();
    for (UIElement* const cell : Cells())
        if (const bool isInside = Overlaps(*cell); forceAll || IsCellVisible(*cell) != isInside)
            ShowCell(*cell, isInside);
}
