// The main screen, and who holds it.
#pragma once
#include "IMainViewController.h"
#include "foundation/fibers/fiber.h"
#include "ui/views/stack/GenericView.h"

class Canvas;
class CanvasGroup;

// On the root of a view that shows the place alone: meanwhile the main view isn't seen.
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

    // Off while another flow has the screen. What stands above the view has its own say.
    void SetInputEnabled(bool enabled);
    // Whoever shows views one after another yields this first: until the routine ends, nothing can
    // be opened between them.
    On TakeNoInputUntilExit();
    bool InputEnabled() const;

    // Focused: nothing stands above it. Its components answer "InvokeFocused" and
    // "InvokeUnfocused".
    void SetFocused(bool focused);

    // It is switched off a little later, when nobody sees it any more.
    void ActivateCanvas(bool activate);
    void HideOverlayFade();

    void SetHidden(bool hidden);  // softly

private:
    void UpdateInput();
    Routine DisableCanvasWithDelay(float seconds);
    Routine Fade(float alpha, float delay);

    Ref<Canvas> mainCanvas_;
    Ref<CanvasGroup> input_;
    Ref<Node> fadeOverlay_;  // covers the view while it arrives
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
