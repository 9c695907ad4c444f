// Animates the UIButton on its node: it pops when it's clicked. While it's enabled, it also
// wobbles a little, unless ConstantWobble is off.
#pragma once
#include "UIButton.h"
#include "foundation/fibers/fiber.h"

class UILabel;

class AnimatedButton : public Component, public IUIViewListener, public IHasProperties {
public:
    void Members(MemberList& m) override;
    void Properties(PropertyList& p) override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() final;
    void ViewWillAppear() override;

    ::UIButton* UIButton() const;
    bool ConstantWobble() const { return constantWobble_; }
    void SetConstantWobble(bool wobbles);
    bool Disabled() const;  // the button can't be pressed
    void SetDisabled(bool disabled);

    void PrepareAppearAnim();
    void PlayAppearAnim(float delay) { animFiber_.Start(WobbleAnim(delay)); }
    Routine AnimateClicked();
    Routine WobbleAnim(float delay);

protected:
    virtual void HandleButtonClicked(::UIButton& button);
    virtual void ReflectState();
    virtual void OnButtonUpdate() {}

private:
    void MarkWobbleAsOrnament();
    void Wobble() const;

    bool constantWobble_ = true;
    float animationOffset_ = 0;  // random, 0 to 1, so that no two move alike
    mutable Ref<::UIButton> cachedUiButton_;
    Connection clicked_;
    Fiber animFiber_{FiberBucket::Manual};
};

class ButtonWithTitle : public AnimatedButton {
public:
    void Members(MemberList& m) override;
    void Properties(PropertyList& p) override;
    void OnFirstRun() override;

    std::string Title() const;
    void SetTitle(std::string title);
    float TextSize() const;
    void SetTextSize(float size);

private:
    Ref<UILabel> title_;
    bool isTranslated_ = false;
};
