// The part of the screen that no notch and no rounded corner covers, for screens of the toolkit.
#pragma once
#include "UIElement.h"

struct UISafeArea {
    static Rect GetSafeArea();  // in pixels
    // That of a phone with a notch, for a screen of this size.
    static void EmulateSafeArea(Rect& rect);
};

// A view, as elements in it need to know it.
struct IUIViewSize {
    virtual ~IUIViewSize() = default;
    virtual Vector2 CalculateViewSizeForScreen(Vector2 screenSize) const = 0;  // in its own units
};

// Fills the safe area of its view, whatever size it is given. Outside of any view it waits until it
// is switched on inside of one.
class UISafeAreaElement : public UIElement {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void SetNewSize(Vector2 requested, MarkForLayout mark) override;

    // In pixels; the view says so when it adjusts itself to the screen.
    void SetScreenAndSafeAreaRects(const Rect& screenRect, const Rect& safeAreaRect);

private:
    Rect screenRect_, safeAreaRect_;
    std::optional<MarkForLayout> pendingSizeChange_;
};
