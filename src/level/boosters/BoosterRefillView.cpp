#include "BoosterRefillView.h"

#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/draw/picture.h"
#include "foundation/flows/run_flow.h"
#include "foundation/time/clock.h"
#include "level/start/IBoosterModel.h"
#include "ui/languages/L.h"

// ---------------------------------------------------------------- the offer
void BoosterRefillView::Members(MemberList& m) {
    m("icon", icon_);
    m("costLabel", costLabel_);
    m("costIcon", costIcon_);
    m("boosterNameLabel", boosterNameLabel_);
    m("descriptionLabel", descriptionLabel_);
    m("amountLabel", amountLabel_);
}

void BoosterRefillView::Actions(ActionList& a) {
    a("ClickedRefill", [this] { RefillClicked.Raise(); });
    a("ClickedExit", [this] { ExitClicked.Raise(); });
}

void BoosterRefillView::Initialize(const IBoosterDefinition& boosterDefinition, int amount,
                                   int cost, std::string currencyId,
                                   ISpendItemAnimationFlowFactory& animationFlowFactory) {
    cost_ = cost;
    currencyId_ = std::move(currencyId);
    animationFlowFactory_ = &animationFlowFactory;
    icon_->picture = FindPicture(boosterDefinition.MetaData().sprite);
    costLabel_->Set(std::to_string(cost));
    amountLabel_->Set("×" + std::to_string(amount));
    boosterNameLabel_->Set(L::Get(boosterDefinition.MetaData().name));
    descriptionLabel_->Set(L::Get(boosterDefinition.MetaData().inGameDescription));
}

Routine BoosterRefillView::ListenToRefillInput(EnumeratorResult<bool> refill) {
    return WaitForAnswer(*this, std::move(refill));
}

Routine BoosterRefillView::WaitForAnswer(Ref<BoosterRefillView> view,
                                         EnumeratorResult<bool> refill) {
    refill.value = false;
    if (!view) co_return;
    const auto answer = [view, refill](bool refills) {
        refill.value = refills;
        view->isPromptOpen_ = false;
    };
    const Connection refills = view->RefillClicked.Connect([answer] { answer(true); });
    const Connection exits = view->ExitClicked.Connect([answer] { answer(false); });
    view->isPromptOpen_ = true;
    while (view && view->isPromptOpen_) co_yield NextStep;
}

void BoosterRefillView::HideIcon() { icon_->Owner().SetActive(false); }

Routine BoosterRefillView::AnimatePayForBooster() {
    return RunFlow(animationFlowFactory_->Create({.targetTransform = costIcon_,
                                                  .targetView = *this,
                                                  .cost = cost_,
                                                  .currencyId = currencyId_}));
}

// ---------------------------------------------------------------- the purchase
void BoosterRefillRewardView::Members(MemberList& m) {
    m("icon", icon_);
    m("removeIconScaleCurve", removeIconScaleCurve_);
}

void BoosterRefillRewardView::Initialize(const IBoosterDefinition& boosterDefinition) {
    icon_->picture = FindPicture(boosterDefinition.MetaData().sprite);
}

Routine BoosterRefillRewardView::Remove(Ref<Image> icon, Curve scale) {
    if (!icon) co_return;
    const Vector3 full = icon->Owner().scale;
    for (float time = 0; icon && time < scale.Duration(); time += frameClock.step) {
        icon->Owner().scale = full * scale(time);
        co_yield NextStep;
    }
    if (icon) icon->Owner().scale = full * scale(scale.Duration());
}
