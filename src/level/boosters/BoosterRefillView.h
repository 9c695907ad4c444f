// Offers more of a booster that the player has run out of, and then shows what was bought.
#pragma once
#include "foundation/events/event.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/curve.h"
#include "ui/views/stack/GenericView.h"

class Image;
class Text;
struct IBoosterDefinition;
struct ISpendItemAnimationFlowFactory;

class BoosterRefillView : public GenericView {
public:
    static constexpr auto path = "LevelPlaying/BoosterRefillView";

    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    void Initialize(const IBoosterDefinition& boosterDefinition, int amount, int cost,
                    std::string currencyId, ISpendItemAnimationFlowFactory& animationFlowFactory);
    // False if the player declines or the view is closed.
    Routine ListenToRefillInput(EnumeratorResult<bool> refill);
    bool AwaitsAnswer() const override { return isPromptOpen_; }
    void HideIcon();
    Routine AnimatePayForBooster();  // call this after the payment

private:
    static Routine WaitForAnswer(Ref<BoosterRefillView> view, EnumeratorResult<bool> refill);

    Ref<Image> icon_;
    Ref<Text> costLabel_, boosterNameLabel_, descriptionLabel_, amountLabel_;
    Ref<Node> costIcon_;
    Event<> RefillClicked, ExitClicked;
    bool isPromptOpen_ = false;
    int cost_ = 0;
    std::string currencyId_;
    ISpendItemAnimationFlowFactory* animationFlowFactory_ = nullptr;
};

// Shows only the booster, in the middle of the screen. The bought boosters then fly to their button
// from there.
class BoosterRefillRewardView : public GenericView {
public:
    static constexpr auto path = "LevelPlaying/BoosterRefillRewardView";

    void Members(MemberList& m) override;
    void Initialize(const IBoosterDefinition& boosterDefinition);
    bool AwaitsAnswer() const override { return false; }
    Routine RemoveIcon() { return Remove(icon_, removeIconScaleCurve_); }

private:
    static Routine Remove(Ref<Image> icon, Curve scale);

    Ref<Image> icon_;
    Curve removeIconScaleCurve_;
};
