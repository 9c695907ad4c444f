// The safe area for toolkit screens: the part that no notch and no rounded corner covers.
#pragma once
#include "UIElement.h"

struct UISafeArea {
    static Rect GetSafeArea();  // in pixels
    // The safe area of a phone with a notch, scaled to the size of this screen.
    static void EmulateSafeArea(Rect& rect);
};

// What elements need to know about their view.
struct IUIViewSize {
    virtual ~IUIViewSize() = default;
    virtual Vector2 CalculateViewSizeForScreen(Vector2 screenSize) const = 0;  // in view units
};

// Fills the safe area of its view, whatever size is set. Outside a view, it waits until it's
// enabled inside one.
class UISafeAreaElement : public UIElement {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void SetNewSize(Vector2 requested, MarkForLayout mark) override;

    // In pixels. The view's layer calls this when it adapts to the screen.
    void SetScreenAndSafeAreaRects(const Rect& screenRect, const Rect& safeAreaRect);

private:
    Rect screenRect_, safeAreaRect_;
    std::optional<MarkForLayout> pendingSizeChange_;
};
