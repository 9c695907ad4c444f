// A booster's button below the board: shows how many the player has, and whether it can be
// used now.
#pragma once
#include "IBoosterStateInfo.h"
#include "economy/grants/GameItemId.h"
#include "engine/canvas/button.h"
#include "engine/canvas/groups.h"
#include "engine/canvas/image.h"
#include "foundation/fibers/fiber.h"
#include "foundation/values/curve.h"
#include "rewards/effects/IRewardTransactionTarget.h"

#include <optional>

class Particles;
class Text;
class TutorialHighlightElement;

// The small label on a button: the amount, a plus sign if there are none left, or nothing if the
// booster is free.
struct BoosterAmountLabel {
    Ref<Node> plusSign, amountPivot;
    Ref<Text> amountLabel;

    void Members(MemberList& m);
    void Show(int amount, bool isFree) const;
};

// ---------------------------------------------------------------- the states of a button
class DeactiveStateBoosterButton : public Component {
public:
    void Members(MemberList& m) override { amount_.Members(m); }
    void ShowAmount(int amount, bool isFree) const { amount_.Show(amount, isFree); }

private:
    BoosterAmountLabel amount_;
};

// Shown if the booster can be used. Fades in over the deactive state.
class ActiveStateBoosterButton : public Component {
public:
    void Members(MemberList& m) override;
    void OnUpdate() override { fiber_.Step(); }
    void OnDestroyed() override { fiber_.Terminate(); }

    void Show(Node& deactive);
    void Hide();
    void ShowAmount(int amount, bool isFree) const { amount_.Show(amount, isFree); }

private:
    static Routine FadeIn(Routine fade, Ref<Node> deactive);

    Ref<CanvasGroup> group_;
    BoosterAmountLabel amount_;
    Curve fadeAnimationCurve_;
    float fadeInDuration_ = 0;  // seconds
    Fiber fiber_{FiberBucket::Manual};
};

// Shown while the booster is selected, in front of everything that is dimmed meanwhile.
class SelectedStateBoosterButton : public Component {
public:
    void Members(MemberList& m) override;
    void OnDestroyed() override { fiber_.Terminate(); }

    void Show(Node& parent);
    void Hide(Node& parent);

private:
    void Animate(Node& parent, Vector3 from, Vector3 to, float duration);
    static Routine Scale(Ref<SelectedStateBoosterButton> button, Vector3 from, Vector3 to,
                         float duration);

    Curve animationCurve_;
    std::vector<Ref<Node>> particles_;
    Vector3 initialScale_{0.6f, 0.6f, 1};
    bool isActive_ = true;  // so that the first Hide hides what the template shows
    Fiber fiber_;
};

// ---------------------------------------------------------------- the button
class BoosterButton : public Component,
                      public IRewardTransactionTarget,
                      public IRewardTransactionTargetLifetime {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Setup(IBoosterDefinition& booster, Node& selectedBoosterButtonPivot);
    void Update(BoosterState state, bool isFree);
    const std::string& BoosterId() const;
    const IBoosterDefinition& Booster() const { return *booster_; }
    Event<const std::string&> OnClick;

    GameItemId GetGameItemId() const override { return {"Inventory", BoosterId()}; }
    Node& RectTransform() override { return Owner(); }
    // While new boosters are flying to the button, it shows the amount that their animation sets.
    void SetAmount(int amount) override { animatedAmount_ = amount; }
    void Started(int startAmount, int) override { animatedAmount_ = startAmount; }
    void Ended() override { animatedAmount_.reset(); }

private:
    void UpdateState(BoosterState state);

    Ref<Image> activeIcon_, deactiveIcon_, selectedIcon_;
    Ref<Node> freePivot_, lockedPivot_;
    Ref<Text> unlockLabel_;
    Ref<DeactiveStateBoosterButton> deactiveState_;
    Ref<ActiveStateBoosterButton> activeState_;
    Ref<SelectedStateBoosterButton> selectedState_;
    Ref<TutorialHighlightElement> tutorialHighlightElement_;
    Ref<Node> selectedContentPivot_;
    IBoosterDefinition* booster_ = nullptr;
    BoosterState currentState_ = BoosterState::None;
    std::optional<int> animatedAmount_;
};
