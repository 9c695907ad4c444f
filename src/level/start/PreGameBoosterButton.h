// The button for a booster that can be picked before a level. It has a node for each of its states.
#pragma once
#include "economy/grants/GameItemId.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/node/node.h"
#include "foundation/events/event.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "rewards/effects/IRewardTransactionTarget.h"

#include <optional>

class FloatAwayText;
struct IBoosterDefinition;

class PreGameBoosterButton : public Component,
                             public IRewardTransactionTarget,
                             public IRewardTransactionTargetLifetime {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const IBoosterDefinition& booster);
    const std::string& BoosterId() const;  // empty before Initialize

    void SetAsLocked() { SetPivots(ButtonState::Deactive); }
    void SetAsActive(int amountAvailable);
    void SetAsSelected(bool hasUnlimited, bool isFree);
    void UpdateUnlimitedTimer(int secondsLeft);

    void Hide() { hidePivot_->SetActive(false); }
    void Show() { hidePivot_->SetActive(true); }
    void SetToPreActiveStateAnimation();
    Routine AnimateActiveStateIn(float order);  // starts later for a higher `order`

    void InvokeClick();
    void ShowUnlockLevel() const;
    void TryShowUnlimitedSelectedFloatAwayText();
    Event<const std::string&> OnClick;

    GameItemId GetGameItemId() const override { return {"Inventory", BoosterId()}; }
    Node& RectTransform() override { return Owner(); }
    void SetAmount(int amount) override;
    // Bought boosters are added to the amount as they arrive.
    void Started(int startAmount, int endAmount) override;
    void Ended() override { animatedAmount_.reset(); }

private:
    enum class ButtonState { Active, Deactive, Selected };
    using Graphics = std::vector<Ref<Graphic>>;

    void SetPivots(ButtonState state);
    bool IsLocked() const { return deactivePivot_->Active(); }
    void ShowAmount(int amount);
    Graphics ShowAmountStatus();

    Routine FadeIn(Graphics graphics, float duration) const;
    Routine Pulse(Node& pivot) const;
    static Routine Enter(Ref<PreGameBoosterButton> button, float delay);
    static Routine FadeInAmountStatus(Ref<PreGameBoosterButton> button);

    Ref<Node> activePivot_, deactivePivot_, selectedPivot_, hidePivot_, checkmark_,
        selectedOrActiveBackground_;
    Ref<Image> activeIcon_, plusSign_, amountPivot_, activeBackground_, deactiveIcon_, lockImage_,
        lockImageBackground_, selectedIcon_, unlimited_, freeBoosterPivot_;
    Ref<Text> amountLabel_, freeBoosterText_, unlimitedTimer_;
    Ref<FloatAwayText> unlimitedActivatedText_;
    Curve fadeCurve_, scaleCurve_;
    float fadeInDuration_ = 0, fadeInAmountStatusDuration_ = 0, fadeInAmountStatusDelay_ = 0,
          delayPerOrder_ = 0;  // seconds
    float maxScaleMultiplier_ = 1;
    const IBoosterDefinition* booster_ = nullptr;
    bool isUnlimitedSelected_ = false;
    std::optional<int> animatedAmount_;  // the amount so far, while boosters are flying here
};
