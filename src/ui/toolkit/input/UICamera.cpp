#include "UICamera.h"

#include "engine/canvas/non_canvas_screens.h"
#include "engine/canvas/pointer_dispatcher.h"
#include "foundation/time/clock.h"
#include "ui/toolkit/elements/UIElement.h"

#include <algorithm>
#include <cmath>

namespace {
constexpr double doubleClickSeconds = 0.25;
constexpr int keyboardID = -100;
constexpr float slowTime = 0.9f;  // below this time scale, fixed steps are too rare for the pointer
constexpr float planesApart = 1.0f / 16;  // nodes that are about this close share a plane
// Fingers may move at least this part of the screen's height in a BasedOnDelta click.
constexpr float touchPartOfScreen = 0.1f;
}  // namespace

UICamera::MouseOrTouch UICamera::mMouse[3], UICamera::mController;

void UICamera::Members(MemberList& m) {
    m("useMouse", useMouse);
    m("useTouch", useTouch);
    m("useKeyboard", useKeyboard);
    m("eventReceiverMask", eventReceiverMask);
    m("tooltipDelay", tooltipDelay);
    m("mouseClickThreshold", mouseClickThreshold);
    m("touchClickThreshold", touchClickThreshold);
    m("rangeDistance", rangeDistance);
    m("blockOtherCameras", BlockOtherCameras);
}

// ---------------------------------------------------------------- what is hit
// Visits nodes in the order of drawing, and skips what a panel cuts off.
struct UICamera::Search {
    const Ray& ray;
    const std::uint32_t layers;
    const float near, far;
    std::vector<RayCastHit>& hits;

    static bool TakesTouches(const Node& node, const UIElement& element) {
        return element.boxCollider || node.Find<IUIInputHandler>();
    }

    // Where the ray meets the node's plane, in the node's coordinates. Empty if they are parallel.
    std::optional<Vector3> Meet(const Matrix& place) const {
        const Matrix toNode = place.Inverse();
        const Vector3 from = toNode(ray.origin), way = toNode.Direction(ray.direction);
        if (way.z == 0) return {};
        return from - way * (from.z / way.z);
    }

    void Add(Node& node, const UIElement& element, const Matrix& place, Vector3 met) {
        const Vector2 size = element.boxCollider ? Vector2(*element.boxCollider) : element.Size();
        if (std::fabs(met.x) > size.x / 2 || std::fabs(met.y) > size.y / 2) return;
        const Vector3 point = place(met);
        const float depth = element.boxCollider ? element.boxCollider->z : 0;
        const float distance = Dot(point - ray.origin, ray.direction);
        if (distance < near || distance > far) return;
        const float front = distance - (depth > 1 ? depth / 2 : 0);
        hits.push_back({node, std::round(front / planesApart) * planesApart, point});
    }

    void Walk(Node& node, const Matrix& above) {
        if (node.IsDestroyed() || !node.Active()) return;
        const Matrix place = above * node.LocalMatrix();
        const UIElement* const element = node.Find<UIElement>();
        const auto* const window = node.Find<IUITouchWindow>();
        const auto met = element || window ? Meet(place) : std::nullopt;
        if (met && element && layers >> (node.layer & 31) & 1 && TakesTouches(node, *element))
            Add(node, *element, place, *met);
        if (window && (!met || !window->AcceptsTouch(Vector2(*met)))) return;
        for (const auto& child : node.RawChildren()) Walk(*child, place);
    }
};

// Finds all hits, from front to back. In one plane, the node that is drawn last comes first.
bool UICamera::Cast(const Ray& ray, std::vector<RayCastHit>& hits) const {
    const Camera* const camera = cachedCamera();
    Node* const top = camera ? camera->RootNode() : nullptr;
    if (!top || !eventReceiverMask) return false;
    const float range = rangeDistance > 0 ? rangeDistance : camera->far - camera->near;
    Search search{ray, eventReceiverMask, camera->near, camera->near + range, hits};
    search.Walk(*top, top->Parent() ? top->Parent()->WorldMatrix() : Matrix());
    std::ranges::reverse(hits);
    RayCastHitExtensions::SortByDistance(hits);
    return !hits.empty();
}

bool UICamera::Sees(Vector2 screenPos) const {
    const Camera* const camera = cachedCamera();
    return camera && !camera->target && camera->GetView().Pixels().Contains(screenPos);
}

bool UICamera::Raycast(Vector2 screenPos, RayCastHit& hit) {
    hit = {};
    if (PointerDispatcher().FindTouched(screenPos)) return false;  // a canvas is in front
    SortCamerasByDepth();
    for (const UICamera* const one : std::vector(mList)) {
        if (!one->Running()) continue;
        currentCamera = one->cachedCamera();
        std::vector<RayCastHit> hits;
        if (one->Sees(screenPos) && one->Cast(currentCamera->ScreenToRay(screenPos), hits)) {
            hit = hits.front();
            return true;
        }
        if (one->BlockOtherCameras) return false;
    }
    return false;
}

bool UICamera::RaycastPastObject(const Ray& ray, const Node& pastObject, RayCastHit& hit) const {
    hit = {};
    std::vector<RayCastHit> hits;
    Cast(ray, hits);
    const auto past = std::ranges::find(
        hits, &pastObject, [](const RayCastHit& one) -> const Node* { return one.object.Get(); });
    if (past == hits.end() || past + 1 == hits.end()) return false;
    hit = past[1];
    return true;
}

// ---------------------------------------------------------------- for canvases and commands
struct ToolkitTouches : INonCanvasScreens {
    static const UICamera* FindUICamera(const Camera& camera) {
        const UICamera* const one = camera.Owner().Find<UICamera>();
        return one && one->Running() ? one : nullptr;
    }

    bool BlocksTouch(const Camera& camera, Vector2 place) const override {
        const UICamera* const one = FindUICamera(camera);
        std::vector<RayCastHit> hits;
        return one && (one->BlockOtherCameras ||
                       (one->Sees(place) && one->Cast(camera.ScreenToRay(place), hits)));
    }

    static const Camera* CameraOf(const Node& node) {
        for (const UICamera* const one : UICamera::AllCameras()) {
            const Camera* const camera = one->Running() ? one->cachedCamera() : nullptr;
            if (camera && camera->RootNode() && node.IsBelow(*camera->RootNode()) &&
                camera->layers >> (node.layer & 31) & 1)
                return camera;
        }
        return nullptr;
    }

    bool Has(const Node& node) const override {
        return !node.FindRectangle() && node.FindAbove<UIElement>() && CameraOf(node);
    }

    // The press may also hit the panel in which the node scrolls, or a part of the node.
    bool WouldReceivePress(const Node& node) const override {
        if (UICamera::InputDisabled()) return false;
        RayCastHit hit;
        const Vector2 middle(CameraOf(node)->WorldToScreen(node.WorldPosition()));
        return UICamera::Raycast(middle, hit) &&
               (hit.object->IsBelow(node) || node.IsBelow(*hit.object));
    }

    void ClearSelection() const override { UICamera::SetSelectedObject(nullptr); }
};
static const ToolkitTouches toolkitTouches;

// ---------------------------------------------------------------- all cameras
void UICamera::OnCreated() {
    mMouse[0].pos = lastTouchPosition = input.pointer;
    mList.push_back(this);
    SortCamerasByDepth();
    if (const Camera* const camera = cachedCamera(); camera && eventReceiverMask == ~0u)
        eventReceiverMask = camera->layers;
    nonCanvasScreens = &toolkitTouches;
}

void UICamera::OnDestroyed() {
    std::erase(mList, this);
    if (mList.empty()) nonCanvasScreens = nullptr;
}

void UICamera::SortCamerasByDepth() {
    const auto depth = [](const UICamera* one) {
        const Camera* const camera = one->cachedCamera();
        return camera ? std::pair(-camera->order, -camera->placeAmongEquals) : std::pair(0, 0);
    };
    std::ranges::stable_sort(mList, {}, depth);
}

UICamera* UICamera::FindCameraForLayer(int layer) {
    const auto found = std::ranges::find_if(mList, [layer](const UICamera* one) {
        return !one->IsDestroyed() && one->eventReceiverMask >> (layer & 31) & 1;
    });
    return found == mList.end() ? nullptr : *found;
}

UICamera* UICamera::eventHandler() {
    const auto found = std::ranges::find_if(mList, &UICamera::Running);
    return found == mList.end() ? nullptr : *found;
}

Camera* UICamera::mainCamera() {
    const UICamera* const handler = eventHandler();
    return handler ? handler->cachedCamera() : nullptr;
}

void UICamera::DisableInput() {
    ++inputDisabled;
    SetSelectedObject(nullptr);
}

void UICamera::EnableInput() {
    if (inputDisabled > 0) --inputDisabled;
}

void UICamera::ResetState() {
    inputDisabled = 0;
    mList.clear();
    mHighlighted.clear();
    mSel = mHover = mTooltip = fallThrough = {};
    for (MouseOrTouch& button : mMouse) button = {};
    mController = {};
    lastTouchPosition = {};
    mTooltipTime = 0;
    lastHit = {};
    currentCamera = {};
    currentTouch = nullptr;
    currentTouchID = -1;
}

// ---------------------------------------------------------------- a frame
void UICamera::OnFixedStep() {
    if (!useMouse || !HandlesEvents()) return;
    for (const Ref<Node> under = FindNodeAt(input.pointer); MouseOrTouch & button : mMouse)
        button.current = under;
}

void UICamera::OnUpdate() {
    if (InputDisabled() || !HandlesEvents()) return;
    if (useMouse) ProcessMouse();
    if (useTouch) ProcessTouches();
    if (useKeyboard && mSel && input[Key::Escape].wentDown) SetSelectedObject(nullptr);
    if (mSel) {
        TypeIntoSelected();
        ProcessOthers();
    }
    if (useMouse && mHover) ScrollHovered();
}

Ref<Node> UICamera::FindNodeAt(Vector2 screenPos) {
    return Raycast(screenPos, lastHit) ? lastHit.object : fallThrough;
}

void UICamera::TypeIntoSelected() {
    std::string text = input.typed;
    if (useKeyboard && input[Key::Delete].wentDown) text += '\b';
    if (text.empty()) return;
    HideTooltip();
    UIMessages::Send(mSel, "OnInput", &IUIInputHandler::OnInput, text);
}

void UICamera::ScrollHovered() {
    if (input.wheel.y != 0)
        UIMessages::Send(mHover, "OnScroll", &IUIInputHandler::OnScroll, input.wheel.y);
    if (mTooltipTime == 0 || mTooltipTime >= frameClock.unscaledTime) return;
    mTooltip = mHover;
    ShowTooltip(true);
}

// ---------------------------------------------------------------- the mouse
void UICamera::LeaveHovered() {
    HideTooltip();
    Highlight(mHover, false);
    mHover = {};
}

void UICamera::ProcessMouse() {
    const auto any = [](bool ::Press::* what) {
        return std::ranges::any_of(input.buttons, [=](const ::Press& one) { return one.*what; });
    };
    const bool isHeld = any(&::Press::held);
    MouseOrTouch& first = mMouse[0];
    first.pos = input.pointer;
    first.delta = first.pos - std::exchange(lastTouchPosition, first.pos);
    if (frameClock.scale < slowTime || isHeld || any(&::Press::wentUp) || input.wheel.y != 0)
        first.current = FindNodeAt(first.pos);
    for (MouseOrTouch& other : mMouse) {
        other.pos = first.pos;
        other.delta = first.delta;
        other.current = first.current;
    }
    if (isHeld)
        mTooltipTime = 0;
    else if (first.delta != Vector2()) {
        if (mTooltipTime != 0)
            mTooltipTime = frameClock.unscaledTime + double(tooltipDelay);
        else
            HideTooltip();
    }
    if (!isHeld && mHover && mHover != first.current) LeaveHovered();
    for (int i = 0; i < 3; ++i) ProcessButton(i, input.buttons[std::size_t(i)]);
    currentTouch = nullptr;
    if (isHeld || mHover == first.current) return;
    mTooltipTime = frameClock.unscaledTime + double(tooltipDelay);
    mHover = first.current;
    Highlight(mHover, true);
}

// A release isn't a click if it was missed, or if it happened because the window lost focus.
void UICamera::ProcessButton(int index, const ::Press& press) {
    MouseOrTouch& button = mMouse[index];
    currentTouch = &button;
    currentTouchID = -1 - index;
    if (press.wentDown)
        button.pressedCam = currentCamera;
    else if (button.pressed)
        currentCamera = button.pressedCam;
    const bool wasMissed = button.pressed && !press.held && !press.wentUp;
    if (press.lost || wasMissed) {
        button.clickNotification = ClickNotification::None;
        button.current = {};
        return ProcessTouch(false, true);
    }
    if (!press.wentDown) return ProcessTouch(false, press.wentUp);
    if (press.wentUp && button.pressed) ProcessTouch(false, true);  // released and pressed again
    ProcessTouch(true, !press.held);
}

// ---------------------------------------------------------------- fingers
void UICamera::ProcessTouches() {
    for (const Touch& touch : std::vector(input.touches)) ProcessFinger(touch);
}

void UICamera::ProcessFinger(const Touch& touch) {
    const bool pressed = touch.phase == TouchPhase::Began;
    const bool unpressed = touch.phase >= TouchPhase::Ended;
    MouseOrTouch& finger = mTouches[touch.finger];
    currentTouchID = touch.finger;
    currentTouch = &finger;
    finger.delta = pressed ? Vector2() : touch.position - finger.pos;
    finger.pos = lastTouchPosition = touch.position;
    finger.current = FindNodeAt(finger.pos);
    if (pressed)
        finger.pressedCam = currentCamera;
    else if (finger.pressed)
        currentCamera = finger.pressedCam;
    if (touch.phase == TouchPhase::Lost) finger.clickNotification = ClickNotification::None;
    ProcessTouch(pressed, unpressed);
    if (unpressed) mTouches.erase(touch.finger);
    currentTouch = nullptr;
}

// ---------------------------------------------------------------- keys
void UICamera::ProcessOthers() {
    if (!useKeyboard) return;
    currentTouchID = keyboardID;
    currentTouch = &mController;
    const ::Press &enter = input[Key::Return], &space = input[Key::Space];
    const bool down = enter.wentDown || space.wentDown, up = enter.wentUp || space.wentUp;
    if (down || up) {
        // Like fingers, keys don't reach nodes that are covered by another screen.
        const bool isReached =
            mSel && toolkitTouches.Has(*mSel) && toolkitTouches.WouldReceivePress(*mSel);
        mController.current = isReached ? mSel : Ref<Node>();
        ProcessTouch(down, up);
    }
    const auto tell = [](std::initializer_list<Key> keys, Key means) {
        const bool wentDown =
            std::ranges::any_of(keys, [](Key key) { return input[key].wentDown; });
        if (wentDown) UIMessages::Send(mSel, "OnKey", &IUIInputHandler::OnKey, means);
        return wentDown;
    };
    std::ignore = tell({Key::W, Key::Up}, Key::Up) || tell({Key::S, Key::Down}, Key::Down);
    std::ignore = tell({Key::D, Key::Right}, Key::Right) || tell({Key::A, Key::Left}, Key::Left);
    tell({Key::Tab}, Key::Tab);
    currentTouch = nullptr;
}

// ---------------------------------------------------------------- one pointer
void UICamera::ProcessTouch(bool pressed, bool unpressed) {
    if (pressed)
        Press();
    else if (currentTouch->pressed && currentTouch->delta != Vector2())
        Drag();
    if (unpressed) Release();
}

void UICamera::Press() {
    HideTooltip();
    MouseOrTouch& touch = *currentTouch;
    touch.pressed = touch.current;
    touch.clickNotification = ClickNotification::Always;
    touch.totalDelta = {};
    UIMessages::Send(touch.pressed, "OnPress", &IUIInputHandler::OnPress, true);
    if (touch.pressed == mSel) return;
    HideTooltip();
    SetSelectedObject(nullptr);
}

void UICamera::Drag() {
    HideTooltip();
    MouseOrTouch& touch = *currentTouch;
    touch.totalDelta += touch.delta;
    const bool hadNoClick = touch.clickNotification == ClickNotification::None;
    UIMessages::Send(touch.pressed, "OnDrag", &IUIInputHandler::OnDrag, touch.delta);
    const float mostDelta = &touch == &mMouse[0]
                                ? mouseClickThreshold
                                : std::max(touchClickThreshold, touchPartOfScreen * screenSize.y);
    const bool hasLeft = touch.clickNotification == ClickNotification::BasedOnDelta &&
                         Length(touch.totalDelta) > mostDelta;
    if (hadNoClick || hasLeft) touch.clickNotification = ClickNotification::None;
}

void UICamera::Release() {
    HideTooltip();
    MouseOrTouch& touch = *currentTouch;
    const Ref<Node> pressed = touch.pressed;
    if (!pressed) {
        touch.pressed = {};
        return;
    }
    UIMessages::Send(pressed, "OnPress", &IUIInputHandler::OnPress, false);
    UIMessages::Send(pressed, "OnReleaseAtPos", &IUIInputHandler::OnReleaseAtPos, touch.pos);
    if (pressed == mHover) UIMessages::Send(pressed, "OnHover", &IUIInputHandler::OnHover, true);
    if (pressed && pressed == touch.current)
        Click();
    else if (touch.current && pressed)
        UIMessages::Send(touch.current, "OnDrop", &IUIInputHandler::OnDrop, *pressed);
    touch.pressed = {};
}

void UICamera::Click() {
    MouseOrTouch& touch = *currentTouch;
    const Ref<Node> pressed = touch.pressed;
    if (std::exchange(mSel, pressed) != pressed)
        UIMessages::Send(pressed, "OnSelect", &IUIInputHandler::OnSelect, true);
    if (touch.clickNotification == ClickNotification::None) return;
    const double now = frameClock.unscaledTime;
    UIMessages::Send(pressed, "OnClick", &IUIInputHandler::OnClick);
    if (touch.clickTime + doubleClickSeconds > now)
        UIMessages::Send(pressed, "OnDoubleClick", &IUIInputHandler::OnDoubleClick);
    touch.clickTime = now;
}

// ---------------------------------------------------------------- selected and highlighted
void UICamera::NotifySelected(const Ref<Node>& object, bool isSelected) {
    const UICamera* const camera = object ? FindCameraForLayer(object->layer) : nullptr;
    if (!camera) return;
    currentCamera = camera->cachedCamera();
    if (isSelected && camera->useKeyboard) Highlight(object, true);
    UIMessages::Send(object, "OnSelect", &IUIInputHandler::OnSelect, isSelected);
    if (!isSelected && camera->useKeyboard) Highlight(object, false);
}

void UICamera::SetSelectedObject(Node* object) {
    const Ref<Node> chosen = object;
    if (chosen == mSel) return;
    NotifySelected(mSel, false);
    mSel = chosen;
    NotifySelected(chosen, true);
}

bool UICamera::IsHighlighted(const Node& object) {
    return std::ranges::any_of(mHighlighted,
                               [&](const Highlighted& one) { return one.go.Get() == &object; });
}

void UICamera::Highlight(const Ref<Node>& object, bool on) {
    std::erase_if(mHighlighted, [](const Highlighted& one) { return !one.go; });
    if (!object) return;
    const auto known = std::ranges::find(mHighlighted, object, &Highlighted::go);
    if (known == mHighlighted.end()) {
        if (!on) return;
        mHighlighted.push_back({object, 1});
        return UIMessages::Send(object, "OnHover", &IUIInputHandler::OnHover, true);
    }
    known->counter += on ? 1 : -1;
    if (known->counter > 0) return;
    mHighlighted.erase(known);
    UIMessages::Send(object, "OnHover", &IUIInputHandler::OnHover, false);
}

void UICamera::ShowTooltip(bool show) {
    mTooltipTime = 0;
    UIMessages::Send(mTooltip, "OnTooltip", &IUIInputHandler::OnTooltip, show);
    if (!show) mTooltip = {};
}

void UICamera::HideTooltip() {
    if (mTooltip) ShowTooltip(false);
}
