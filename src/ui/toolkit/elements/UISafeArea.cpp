#include "UISafeArea.h"

#include "SameValue.h"
#include "engine/draw/cameras/camera.h"
#include "engine/host/facts.h"

#include <utility>

Rect UISafeArea::GetSafeArea() { return hostFacts.SafeArea(); }

void UISafeArea::EmulateSafeArea(Rect& rect) {
    constexpr float phoneLength = 2436;  // in pixels, like all numbers below
    const Vector2 screen = screenSize;
    const bool isUpright = screen.x < screen.y;
    const float a = (isUpright ? screen.y : screen.x) / phoneLength;
    rect = isUpright ? Rect{0, 102 * a, screen.x, screen.y - 234 * a}
                     : Rect{132 * a, 63 * a, screen.x - 264 * a, screen.y - 63 * a};
}

void UISafeAreaElement::OnCreated() {
    UIElement::OnCreated();
    if (screenRect_ == Rect()) screenRect_ = safeAreaRect_ = {0, 0, screenSize.x, screenSize.y};
}

void UISafeAreaElement::OnEnabled() {
    UIElement::OnEnabled();
    if (const auto pending = std::exchange(pendingSizeChange_, {})) SetNewSize({}, *pending);
}

void UISafeAreaElement::SetScreenAndSafeAreaRects(const Rect& screenRect,
                                                  const Rect& safeAreaRect) {
    screenRect_ = screenRect;
    safeAreaRect_ = safeAreaRect;
}

void UISafeAreaElement::SetNewSize(Vector2, MarkForLayout mark) {
    const auto* const view = Owner().FindAbove<IUIViewSize>(Search::All);
    if (!view || screenRect_.width <= 0 || screenRect_.height <= 0) {
        pendingSizeChange_ = mark;
        return;
    }
    const Vector2 viewSize = view->CalculateViewSizeForScreen(screenRect_.Size());
    const Vector2 unit{viewSize.x / screenRect_.width, viewSize.y / screenRect_.height};
    Owner().position = Vector3((safeAreaRect_.Middle() - screenRect_.Middle()) * unit);
    const Vector2 size = safeAreaRect_.Size() * unit;
    if (IsSame(size, size_)) return;
    size_ = size;
    if (mark == MarkForLayout::Yes) MarkNeedsLayout();
    SizeChanged();
}
