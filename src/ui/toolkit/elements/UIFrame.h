// Updates the toolkit at the end of each frame, and again before a camera draws: first all marked
// layouts, then all marked meshes, until nothing is marked any more.
#pragma once
#include "foundation/events/event.h"

class Component;
class UIElement;

// A component that draws something in the area of an element.
struct IUIWidget {
    virtual ~IUIWidget() = default;
    virtual void MarkAsChanged() = 0;
    virtual bool IsMarkedForChange() const = 0;
    virtual void TryUpdateGeometry() = 0;  // only if it's marked
};

class UIFrame {
public:
    static void Mark(UIElement& element);
    // Rebuilds the widget's mesh at the end of the frame. Inactive widgets are skipped.
    static void Mark(IUIWidget& widget);
    // Marks the widget as changed at the end of the frame, and rebuilds its mesh even if it's
    // inactive.
    static void MarkLate(IUIWidget& widget);
    static void ForgetLate(const IUIWidget& widget);

    static inline Event<>
        UpdateStarts;  // raised before anything is updated: the last chance for changes
};
