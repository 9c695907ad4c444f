// The view of the main screen, and its controller.
#pragma once
#include "IMainViewController.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

class Canvas;
class CanvasGroup;

// Put this on the root of a view that shows the place alone: the main view is hidden meanwhile.
class HidesMainView : public Component {};

class MainView : public GenericView {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;
    void OnUpdate() override {
        canvasFiber_.Step();
        fadeFiber_.Step();
    }
    void OnDestroyed() override {
        canvasFiber_.Terminate();
        fadeFiber_.Terminate();
    }

    // Off while another flow has the screen. Doesn't affect views above this one.
    void SetInputEnabled(bool enabled);
    // To show views one after another, yield this first: until your routine ends, the player can't
    // open anything in between.
    On BlockInputUntilExit();
    bool InputEnabled() const;

    // Focused means that no view is above this one, and no other flow has the screen. Each change
    // calls "InvokeFocused" or "InvokeUnfocused" on the view's components.
    void SetFocused(bool focused);

    // The canvas is only turned off a little later, when nobody sees it any more.
    void ActivateCanvas(bool activate);
    void HideOverlayFade();

    void SetHidden(bool hidden);  // fades in or out

private:
    void UpdateInput();
    Routine DisableCanvasWithDelay(float seconds);
    Routine Fade(float alpha, float delay);

    Ref<Canvas> mainCanvas_;
    Ref<CanvasGroup> input_;
    Ref<Node> fadeOverlay_;  // covers the view while it opens
    bool isFocused_ = false, isHidden_ = false, isInputEnabled_ = true;
    int inputBlockers_ = 0;
    Fiber canvasFiber_{FiberBucket::Manual}, fadeFiber_{FiberBucket::Manual};
};

class MainViewController : public IMainViewController {
public:
    MainView* GetMainView() const override { return mainView_.Get(); }
    bool IsMainView(const IView& view) const override { return &view == mainView_.Get(); }
    void CreateMainView() override { mainView_ = CreateView<MainView>("MainFlow/MainView"); }
    void DisableMainView() override { SetActive(false); }
    void EnableMainView() override { SetActive(true); }

private:
    void SetActive(bool active) {
        if (mainView_) mainView_->Root().SetActive(active);
    }
    Ref<MainView> mainView_;
};
