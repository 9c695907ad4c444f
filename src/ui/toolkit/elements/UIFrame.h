// What the toolkit does at the end of each frame: first all layouts, then all meshes, until nothing
// is left. Who isn't marked costs nothing.
#pragma once
#include "foundation/events/event.h"

class Component;
class UIElement;

// What draws itself at an element.
struct IUIWidget {
    virtual ~IUIWidget() = default;
    virtual void MarkAsChanged() = 0;
    virtual bool IsMarkedForChange() const = 0;
    virtual void TryUpdateGeometry() = 0;  // if it is marked
};

class UIFrame {
public:
    static void Mark(UIElement& element);
    // A widget that is switched off waits until it is on again.
    static void Mark(IUIWidget& widget);
    // … but not here: it is marked as changed at the end of the frame, and filled at once.
    static void MarkLate(IUIWidget& widget);
    static void ForgetLate(const IUIWidget& widget);

    static inline Event<> Starts;  // the last moment for changes
};
