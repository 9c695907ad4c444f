// What the toolkit's screens and dialogues are built on: a component on their topmost node, beside
// its UIElement. They are as large as the template on a screen of its shape, and larger on others.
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
    void Actions(ActionList& a) override;  // "Close", without a result of its own
    void OnCreated() override;
    void OnDestroyed() override;

    Node& Root() override { return Owner(); }

    bool useFixedWidth = false;   // also on a wider screen
    bool fillToAspect = false;    // as large as fits the screen's shape
    float maxAjustedWidth = 0;    // of what is widened; 0 or less: any
    bool blockOtherViews = true;  // those below are dimmed, and take no touches
    bool ignoreFocus = false;
    bool useDefaultViewAnimator = true;  // that of the toolkit's settings
    UIAsset<UIViewLayerAnimation> overrideLayerAnimation;
    bool useBottomViewZone = false, ignoreSafeArea = false, disableViewAnalytics = false;
    Colour backgroundColor{0, 0, 0, 0};  // what dims those below; else the toolkit's own

    void Close(std::any result) override;  // the first one counts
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

    // One view that several use at once, in front of the last of them.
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

// To which a game may add behaviour of its own: a component beside it.
template <class T> class ExtensibleView : public UIView {
public:
    T* Extension() const {
        if (!cachedInstance_) cachedInstance_ = Owner().template Find<T>();
        return cachedInstance_.Get();
    }

private:
    mutable Ref<T> cachedInstance_;
};
