// What a toolkit view offers to its layer and the view manager. Toolkit views derive from UIView.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/colour.h"
#include "ui/views/stack/IView.h"

#include <any>
#include <vector>

class UIElement;
class UIViewLayerAnimation;

using ViewParameters = std::vector<std::any>;  // passed when a view is shown

struct IUIView : IView {
    virtual const ViewParameters& Parameters() const = 0;
    virtual void LoadedFromPool(ViewParameters parameters) = 0;
    virtual void ReleasedToPool() = 0;
    virtual bool IsClosing() const = 0;  // it has a closing result

    virtual bool UseBottomViewZone() const = 0;
    virtual bool IgnoreSafeArea() const = 0;
    virtual bool BlockOtherViews() const = 0;
    virtual bool IgnoreFocus() const = 0;
    virtual bool DisableViewAnalytics() const = 0;
    virtual bool ShowBackfillQuad() const = 0;
    virtual Colour BackgroundColor() const = 0;

    virtual UIElement* GetElement() const = 0;
    virtual Vector2 GetElementSize() const = 0;
    virtual Vector2 OriginalSize() const = 0;
    virtual Vector2 CalculateViewSizeForScreen(Vector2 screenSize) const = 0;  // in view units

    virtual Routine AnimateIn() = 0;
    virtual Routine AnimateOut() = 0;
    virtual UIViewLayerAnimation* GetViewLayerAnimation() const = 0;  // may be null

    template <class T> T* GetViewComponent() { return Root().Find<T>(); }

    Event<> OnClosed;
};
