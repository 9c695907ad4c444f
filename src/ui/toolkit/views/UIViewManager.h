// Shows toolkit views. They are on the same stack as all other views. This class does what only
// they need: animations and results, fades from one view to another, and overlays that several
// views share.
#pragma once
#include "IViewPresenter.h"
#include "ScreenFill.h"
#include "UIViewLayer.h"
#include "engine/host/orientation.h"
#include "ui/toolkit/input/IToolkitViews.h"
#include "ui/views/stack/IViewStack.h"

#include <map>
#include <typeindex>

struct ZenthraUiInitializationData {
    std::string (*localizationFunction)(std::string_view) = nullptr;
    bool recordDebugData = false;
    int actionQueueSize = 10;
    float backQuadAlpha = 0.3f;
};

// The state of a view whose class is known.
template <class T> struct UIViewStateGeneric {
    SharedViewState state;
    T* View() const { return dynamic_cast<T*>(state->View()); }
    IUIViewState* operator->() const { return state.get(); }
};

class UIViewManager final : public IUIViewManager, public IToolkitViews {
public:
    UIViewManager(IViewStack& viewStack, const ZenthraUiInitializationData& data);
    ~UIViewManager() override;
    static std::unique_ptr<UIViewManager> CreateInstance(IViewStack& viewStack,
                                                         const ZenthraUiInitializationData& data) {
        return std::make_unique<UIViewManager>(viewStack, data);
    }
    static inline UIViewManager* Instance = nullptr;  // the newest one

    static std::string Localize(const std::string& key);

    Event<> OnScreenChanged, OnScreenOrientationChanged;
    Event<IUIView&> OnViewWillAppear;   // raised by ShowViewInstance
    Event<IUIView&> OnViewWillRelease;  // off the stack, about to be destroyed
    Event<IUIView&> OnViewStackPush, OnViewStackPop;

    // ---- showing
    SharedViewState ShowViewInstance(IUIView& view, ViewParameters initialParameters = {}) override;
    SharedViewState ShowViewFromPrefab(const std::string& viewPrefab,
                                       ViewParameters initialParameters = {}) override;
    SharedViewState ShowView(const std::type_info& viewType) override {
        return ShowLoaded(GetView(viewType));
    }
    SharedViewState ShowView(const std::string& viewName) override {
        return ShowLoaded(GetView(viewName));
    }
    template <class T> UIViewStateGeneric<T> ShowView(ViewParameters initialParameters = {}) {
        return {ShowViewInstance(GetView(typeid(T)), std::move(initialParameters))};
    }
    // Creates a view from the toolkit's settings, by class or by name.
    static IUIView& GetView(const std::type_info& viewType);
    static IUIView& GetView(const std::string& viewName);
    UIViewLayer* ObtainLayer(IUIView& view);
    void ReleaseView(IUIView& view);
    void ForgetView(IUIView& view);  // for views that were destroyed while open

    // ---- open views
    int StackCount() const { return viewStack_.Count(); }
    IUIView* GetAtIndex(int index) const;  // 0: lowest; null if there's no toolkit view
    int GetLayerIndexFromGameObjectLayer(const Node& gameObject) const;
    UIViewLayer* GetViewLayer(const IUIView& view) const;
    UIViewLayer* TopLayer() const;
    IUIView* TopLayerView() const override;
    Camera* GetCamera() const;
    bool AnyViewsAnimating() const override;
    std::vector<std::string> GetViewNameStack() const override;
    UICamera* FindTopMostCameraWithViews() const;
    bool IsEscapeKeyDownAndAvailable(int layer) const override;

    // ---- the screen
    float CurrentScreenWidth() const { return currentScreen_.x; }
    float CurrentScreenHeight() const { return currentScreen_.y; }  // without the bottom zone
    float CurrentAspectRatio() const { return currentScreen_.y / currentScreen_.x; }
    float AvailableScreenWidth() const { return AvailableScreen().x; }
    float AvailableScreenHeight() const { return AvailableScreen().y; }
    ScreenOrientation CurrentScreenOrientation() const { return currentScreenOrientation_; }
    float BottomViewZoneHeight() const { return bottomViewZoneHeight_; }
    void SetBottomViewZoneHeight(float height) { bottomViewZoneHeight_ = height; }
    Rect GetMainViewZoneRenderRect() const;

    // ---- switching views behind a full-screen fill
    ScreenFill fill;
    bool IsFading() const { return fill.IsFading() || fadingToNewView_; }
    template <class T> void FadeAndSwitchView() { FadeAndSwitchView(typeid(T)); }
    void FadeAndSwitchView(const std::type_info& viewType);
    void FadeAndSwitchView(const std::string& viewName);
    template <class T> void FadeAndSwitchViewWithAnimation() {
        fiber_.Start(FadeAndSwitch([] { return &GetView(typeid(T)); }, Animate::Yes));
    }
    Routine WaitForFadeUp();
    Routine WaitForFadeDown();
    Routine WaitForFadeAndSwitch();

    // ---- overlays: one of each class, in front of the last view that uses it
    IUIView* ObtainOverlay(const std::type_info& type, IUIView& layerView);
    void ReleaseOverlay(const std::type_info& type, const IUIView* viewToRemove);

    static void CloseAll();  // closes nothing: only recorded for debugging

    const float BackQuadAlpha;

private:
    struct UIOverlay {
        Ref<IUIView> View;
        std::vector<Ref<IUIView>> layers;  // the views that share it; the last one has it
    };
    using MakeNewView = std::function<IUIView*()>;

    SharedViewState ShowLoaded(IUIView& view);
    Vector2 AvailableScreen() const;
    Routine WatchScreen();
    void ApplyScreen();
    void AdjustOverlays();
    void AdjustOverlaySize(const UIOverlay& overlay) const;
    Routine FadeAndSwitch(MakeNewView makeView, Animate animate);
    Routine FadeOldScreen();
    UIViewLayer* ObtainLayerOfNew(const MakeNewView& makeView);

    IViewStack& viewStack_;
    std::string (*localizationFunction_)(std::string_view);
    Vector2 currentScreen_;
    ScreenOrientation currentScreenOrientation_{};
    float bottomViewZoneHeight_ = 0;
    bool fadingToNewView_ = false;
    std::map<std::type_index, UIOverlay> overlays_;
    unsigned changesAtFrameStart_ = 0;  // viewStack_.ChangeCount()
    Connection frameEnds_;
    std::shared_ptr<void> work_;
    Fiber fiber_, watch_;
};
