#include "pointer_dispatcher.h"

#include "canvas.h"
#include "engine/draw/cameras/camera.h"
#include "engine/input/input.h"
#include "engine/node/guard.h"
#include "engine/node/node.h"
#include "engine/node/rectangle.h"
#include "foundation/time/clock.h"
#include "graphic.h"
#include "groups.h"
#include "non_canvas_screens.h"
#include "scroll_view.h"

#include <algorithm>
#include <ranges>

namespace {
// The nearest handler that wants this action, starting at this node and going up.
Ref<IPointerHandler> FindHandler(Node* node, PointerAction action) {
    for (; node; node = node->Parent())
        for (const auto& component : node->Components()) {
            if (!component->Running()) continue;
            IPointerHandler* const handler = As<IPointerHandler>(*component);
            if (handler && handler->HandledActions() & int(action)) return handler;
        }
    return {};
}

Node& NodeOf(IPointerHandler& handler) { return dynamic_cast<Component&>(handler).Owner(); }

// The nearest handler that wants this action and can move this way. If none can, the nearest that
// wants it.
Ref<IPointerHandler> FindMovableHandler(Node* node, PointerAction action, Vector2 way) {
    const Ref<IPointerHandler> first = FindHandler(node, action);
    for (Ref<IPointerHandler> one = first; one; one = FindHandler(NodeOf(*one).Parent(), action))
        if (one->CanMoveAlong(way)) return one;
    return first;
}

// Players who keep tapping get this long to read what a button says.
constexpr double secondsToRead = 1;

// The limit for the distance grows with the window, as the distances between buttons do.
bool KeepsTapping(const Press& press) {
    constexpr double secondsBetweenTaps = 0.9;
    return press.secondsSinceLast < secondsBetweenTaps && press.away < 3 * DragDistance();
}

bool IgnoresTapping(const Node* node) {
    for (; node; node = node->Parent())
        if (const CanvasGroup* const group = node->Find<CanvasGroup>();
            group && group->ignoresTapping)
            return true;
    return false;
}

// How far the dragged element can follow this movement.
float DistanceAlongAxes(const IPointerHandler& dragged, Vector2 way) {
    return Length(Vector2{dragged.CanMoveAlong({way.x, 0}) ? way.x : 0,
                          dragged.CanMoveAlong({0, way.y}) ? way.y : 0});
}
}  // namespace

// A wide window is treated like an upright one of the same height, because the game is drawn no
// larger in it.
float DragDistance() { return 0.018f * std::min(screenSize.x, screenSize.y * 9 / 16); }

bool TakesTouches(const Node& node) {
    for (const Node* n = &node; n; n = n->Parent()) {
        const Canvas* const canvas = n->Find<Canvas>();
        const CanvasGroup* const group = n->Find<CanvasGroup>();
        if ((canvas && !canvas->touch) || (group && !group->touch)) return false;
    }
    return true;
}

Vector2 MovementOnNode(const Node& node, const PointerEvent& event) {
    return ScreenToNode(node, event.position) - ScreenToNode(node, event.position - event.moved);
}

Node* PointerDispatcher::FindTouched(Vector2 place) {
    for (Camera* const camera : Camera::AllInOrder() | std::views::reverse) {
        if (camera->target) continue;
        if (nonCanvasScreens && nonCanvasScreens->BlocksTouch(*camera, place)) return nullptr;
        visibleElements_.Collect(*camera);
        const Ray ray = camera->ScreenToRay(place);
        for (const VisibleList::Element* const element : visibleElements_.FromFrontToBack()) {
            const Graphic* const graphic = As<Graphic>(*element->component);
            if (!graphic || !graphic->touch) continue;
            const Matrix toNode = element->transform.Inverse();
            const Vector3 from = toNode(ray.origin), way = toNode.Direction(ray.direction);
            if (way.z == 0) continue;
            const Vector3 hit = from - way * (from.z / way.z);
            Node& node = graphic->Owner();
            if (node.GetRectangle().Local().Contains(Vector2(hit)) &&
                visibleElements_.Shows(*element, element->transform(hit)) && TakesTouches(node))
                return &node;
        }
    }
    return nullptr;
}

void PointerDispatcher::Update(const Input& input) {
    const ::Press& button = input[PointerButton::Left];
    if (input.pointer != last_) Move(input.pointer);
    const auto release = [&] { Release(last_, button.lost ? nullptr : FindTouched(last_)); };
    if (isDown_ && button.wentUp) release();
    if (button.wentDown) {
        const double now = frameClock.unscaledTime, since = ignoredSince_.value_or(now);
        const bool isIgnored = KeepsTapping(button) && now - since < secondsToRead &&
                               IgnoresTapping(FindTouched(last_));
        ignoredSince_ = isIgnored ? std::optional(since) : std::nullopt;
        if (!isIgnored) Press(last_, button.again);
        if (!button.held) release();  // pressed and released within one frame
    }
    if (input.wheel != Vector2()) TurnWheel(input.wheel);
    navigation.Update(input, [this](const Node& selected) { return CanBePressed(selected); });
}

Node* PointerDispatcher::FindTouchedInMiddleOf(const Node& node) {
    const Canvas* const canvas = FindTopCanvas(node);
    const Camera* const camera = canvas ? canvas->GetCamera() : nullptr;
    if (!camera) return nullptr;
    const Vector3 middle = node.WorldMatrix()(node.GetRectangle().Local().Middle());
    return FindTouched(Vector2(camera->WorldToScreen(middle)));
}

bool PointerDispatcher::IsElement(const Node& node) {
    return (node.FindRectangle() && FindTopCanvas(node)) ||
           (nonCanvasScreens && nonCanvasScreens->Has(node));
}

bool PointerDispatcher::CanBePressed(const Node& node) {
    if (nonCanvasScreens && nonCanvasScreens->Has(node))
        return nonCanvasScreens->WouldReceivePress(node);
    const Node* const touched = FindTouchedInMiddleOf(node);
    return touched && touched->IsBelow(node);
}

bool PointerDispatcher::WouldReceivePress(const Node& node) {
    if (nonCanvasScreens && nonCanvasScreens->Has(node))
        return nonCanvasScreens->WouldReceivePress(node);
    Node* const touched = FindTouchedInMiddleOf(node);
    for (const PointerAction action : {PointerAction::Click, PointerAction::Down})
        if (const Ref<IPointerHandler> handler = FindHandler(touched, action)) {
            const Node& hears = NodeOf(*handler);
            if (hears.IsBelow(node) || node.IsBelow(hears)) return true;
        }
    return false;
}

// Calls all handlers on the node that want the action. The given one gets it even if it has been
// disabled in the meantime, so that it can end what it began.
void PointerDispatcher::Send(const Ref<IPointerHandler>& handler, PointerAction action,
                             Vector2 place, Vector2 moved) {
    if (!handler) return;
    const PointerEvent event{action, place, moved, pressed_.Get(), clicks_, isSecondClick_};
    const auto& all = NodeOf(*handler).Components();
    for (std::size_t i = 0; i < all.size(); ++i) {
        Component& component = *all[i];
        IPointerHandler* const one = As<IPointerHandler>(component);
        if (one && one->HandledActions() & int(action) &&
            (component.Running() || handler == Ref(one)))
            Guard("OnPointer", component, [&] { one->OnPointer(event); });
    }
}

void PointerDispatcher::Hover(Node* touched, Vector2 place) {
    const Ref<IPointerHandler> now = FindHandler(touched, PointerAction::Enter);
    if (now == hoverHandler_) return;
    Send(std::exchange(hoverHandler_, now), PointerAction::Exit, place);
    Send(now, PointerAction::Enter, place);
}

void PointerDispatcher::Move(Vector2 place) {
    const Vector2 moved = place - std::exchange(last_, place);
    Hover(FindTouched(place), place);
    if (isDown_) Drag(place, moved);
}

// Most wheels only turn up and down, so they scroll sideways if nothing can move up and down.
void PointerDispatcher::TurnWheel(Vector2 steps) {
    Node* const touched = FindTouched(last_);
    const Vector2 sideways{-steps.y, 0};
    Ref<IPointerHandler> list = FindMovableHandler(touched, PointerAction::Scroll, steps);
    if (list && !list->CanMoveAlong(steps))
        if (const auto other = FindMovableHandler(touched, PointerAction::Scroll, sideways);
            other->CanMoveAlong(sideways)) {
            list = other;
            steps = sideways;
        }
    Send(list, PointerAction::Scroll, last_, steps);
}

void PointerDispatcher::Press(Vector2 place, bool again) {
    Node* const touched = FindTouched(place);
    Hover(touched, place);
    isDown_ = true;
    start_ = place;
    pressed_ = touched;
    downHandler_ = FindHandler(touched, PointerAction::Down);
    clickHandler_ = FindHandler(touched, PointerAction::Click);
    isSecondClick_ = again;
    CountClicks();
    navigation.SelectFrom(touched);
    for (const Node* n = touched; n; n = n->Parent())
        if (ScrollView* const list = n->Find<ScrollView>()) list->Stop();
    Send(downHandler_, PointerAction::Down, place);
}

void PointerDispatcher::CountClicks() {
    const double now = frameClock.unscaledTime;
    const bool follows = clickHandler_ && clickHandler_ == lastClicked_ &&
                         now - lastClickTime_ < secondsOfDoubleClick;
    clicks_ = follows ? clicks_ + 1 : 1;
    lastClicked_ = clickHandler_;
    lastClickTime_ = now;
}

// A drag cancels the click if the dragged element can follow it. On a list that can't move that
// way, a small movement still counts as a click, but a swipe doesn't.
void PointerDispatcher::Drag(Vector2 place, Vector2 moved) {
    const Vector2 way = place - start_;
    if (!isDragging_) {
        if (Length(way) < DragDistance()) return;
        isDragging_ = true;
        dragHandler_ = FindMovableHandler(pressed_.Get(), PointerAction::Drag, way);
        Send(dragHandler_, PointerAction::DragBegin, place);
        moved = way;
    }
    constexpr float swipe = 3;  // times the drag distance: no hand trembles that much
    if (dragHandler_ &&
        std::max(DistanceAlongAxes(*dragHandler_, way), Length(way) / swipe) >= DragDistance())
        clickHandler_ = {};
    Send(dragHandler_, PointerAction::Drag, place, moved);
}

// If nothing is touched, there is neither a click nor a drop.
void PointerDispatcher::Release(Vector2 place, Node* touched) {
    Send(downHandler_, PointerAction::Up, place);
    if (clickHandler_ && FindHandler(touched, PointerAction::Click) == clickHandler_)
        Send(clickHandler_, PointerAction::Click, place);
    if (dragHandler_) {
        Send(FindHandler(touched, PointerAction::Drop), PointerAction::Drop, place);
        Send(dragHandler_, PointerAction::DragEnd, place);
    }
    isDown_ = isDragging_ = false;
    pressed_ = {};
    downHandler_ = clickHandler_ = dragHandler_ = {};
}
