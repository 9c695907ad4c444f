// The base class of the toolkit's screens and dialogues. It's on the top node, together with a
// UIElement. If the screen has the same shape as the template, a view has the template's size. On
// other screens it's wider or higher by default.
#pragma once
#include "IUIView.h"
#include "UIViewLayerAnimation.h"
#include "ui/toolkit/elements/UIAsset.h"
#include "ui/toolkit/elements/UISafeArea.h"
#include "ui/toolkit/input/IToolkitViews.h"
#include "ui/views/stack/IViewWithResult.h"

class UIViewAnimator;

class UIView : public Component,
               public IUIView,
               public IViewWithResult,
               public IUIViewSize,
               public IUIViewListener {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;  // "Close", with the result 0
    void OnCreated() override;
    void OnDestroyed() override;

    Node& Root() override { return Owner(); }

    bool useFixedWidth = false;   // even on wider screens
    bool fillToAspect = false;    // shrinks to get the screen's shape
    float maxAjustedWidth = 0;    // on wider screens; 0 or less: no limit
    bool blockOtherViews = true;  // dims views below, and blocks their touches
    bool ignoreFocus = false;
    bool useDefaultViewAnimator = true;  // from the toolkit's settings
    UIAsset<UIViewLayerAnimation> overrideLayerAnimation;
    bool useBottomViewZone = false, ignoreSafeArea = false, disableViewAnalytics = false;
    // Veil over views below. With alpha 0, it's the default veil. With alpha 1, there is none,
    // because Veil leaves opaque colours alone, so the view itself must cover the whole screen.
    Colour backgroundColor{0, 0, 0, 0};

    void Close(std::any result) override;  // later calls are ignored
    const std::any& ClosingResult() const override { return closingResult_; }
    bool IsClosing() const override { return closingResult_.has_value(); }

    const ViewParameters& Parameters() const override { return parameters_; }
    void LoadedFromPool(ViewParameters parameters) override;
    void ReleasedToPool() override { ViewUnload(); }

    bool UseBottomViewZone() const override { return useBottomViewZone; }
    bool IgnoreSafeArea() const override { return ignoreSafeArea; }
    bool BlockOtherViews() const override { return blockOtherViews; }
    bool IgnoreFocus() const override { return ignoreFocus; }
    bool DisableViewAnalytics() const override { return disableViewAnalytics; }
    bool ShowBackfillQuad() const override { return blockOtherViews; }
    Colour BackgroundColor() const override { return backgroundColor; }

    UIElement* GetElement() const override { return UIElementExtensions::GetElement(*this); }
    Vector2 GetElementSize() const override { return UIElementExtensions::GetElementSize(*this); }
    Vector2 OriginalSize() const override { return originalSize_; }
    Vector2 CalculateViewSizeForScreen(Vector2 screenSize) const override;

    Routine AnimateIn() override;
    Routine AnimateOut() override;
    UIViewLayerAnimation* GetViewLayerAnimation() const override;
    Camera* ViewCamera() const;

    // An overlay is a view that several others share. It's in front of the last one that obtained
    // it.
    template <class T> T* ObtainOverlay() { return dynamic_cast<T*>(ObtainOverlay(typeid(T))); }
    template <class T> void ReleaseOverlay() { ReleaseOverlay(typeid(T)); }

protected:
    virtual void ViewLoad(const ViewParameters&) {}
    virtual void ViewUnload() {}

private:
    using Animators = std::vector<UIViewAnimator*>;
    static Animators StripAnimators(const Animators& animators);
    Routine RunAnimators(Routine (UIViewAnimator::*way)()) const;
    IUIView* ObtainOverlay(const std::type_info& type);
    static void ReleaseOverlay(const std::type_info& type);

    std::any closingResult_;
    ViewParameters parameters_;
    Vector2 originalSize_;
};

// A view that a game can extend with a component on the same node.
template <class T> class ExtensibleView : public UIView {
public:
    T* Extension() const {
        if (!cachedInstance_) cachedInstance_ = Owner().template Find<T>();
        return cachedInstance_.Get();
    }

private:
    mutable Ref<T> cachedInstance_;
};
