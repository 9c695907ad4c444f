#include "FindHiddenItemsTutorial.h"

#include "economy/items/IInventoryService.h"
#include "economy/items/InventoryItem.h"
#include "engine/canvas/button.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "ui/views/stack/IView.h"
#include "ui/views/tutorials/IHiddenItemsView.h"
#include "ui/views/tutorials/TutorialRegistries.h"

HiddenItemsFeatureCondition::HiddenItemsFeatureCondition(
    const IFindHiddenItemsActivator& activator, const IFindHiddenItemsProgression& progression,
    IInventoryService& inventory, TutorialConditionRegistry& registry)
    : activator_(activator), progression_(progression), inventory_(inventory) {
    registry.Add(*this);
}

bool HiddenItemsFeatureCondition::CanRun() {
    if (!activator_.IsActive() || progression_.CurrentTierIndex() > 0) return false;
    constexpr int needed = 2;  // TutorialCompleteStepOnHiddenItemFound lets players clear two heaps
    const char* const tool = InventoryItem::FindHiddenItemsObstacleRemover;
    if (inventory_.GetAmount(tool) < needed) inventory_.Set(tool, needed, "hidden-items");
    return true;
}

// ---------------------------------------------------------------- what the view shows
void FindHiddenItemsTutorialView::Members(MemberList& m) {
    m("GameboardOverlay", gameboardOverlay_);
    m("RewardsOverlay", rewardsOverlay_);
    m("HelpTooltip", helpTooltip_);
    m("UseToolTooltip", useToolTooltip_);
    m("BeatLevelsTooltip", beatLevelsTooltip_);
    m("GetInsideTooltip", getInsideTooltip_);
    m("ChestHighlight", chestHighlight_);
    m("OnTapButton", onTapButton_, "Covers everything while any tap is enough");
    m("animationCurve", animationCurve_);
}

void FindHiddenItemsTutorialView::Actions(ActionList& a) {
    const auto stage = [&](std::string_view name, Routine (FindHiddenItemsTutorialView::*run)(),
                           bool endsWithATap) {
        a(name, [=, this] {
            onTapButton_->SetActive(endsWithATap);
            onTapButton_->Find<Button>()->SetUsable(false);
            animationFiber_.Start(FiberHelper::RunSerial({(this->*run)(), EnableTaps()}));
        });
    };
    stage("StartTutorial", &FindHiddenItemsTutorialView::ShowStage1, true);
    stage("ShowTutorialStage2", &FindHiddenItemsTutorialView::ShowStage2, false);
    stage("ShowTutorialStage3", &FindHiddenItemsTutorialView::ShowStage3, true);
    stage("ShowTutorialStage4", &FindHiddenItemsTutorialView::ShowStage4, true);
    stage("EndTutorial", &FindHiddenItemsTutorialView::HideStage4, false);
}

void FindHiddenItemsTutorialView::ShowOverlays(bool overGameboard, bool overRewards) const {
    gameboardOverlay_->SetActive(overGameboard);
    rewardsOverlay_->SetActive(overRewards);
}

// Taps only count once the bubble is visible, otherwise players might never read it.
Routine FindHiddenItemsTutorialView::EnableTaps() const {
    onTapButton_->Find<Button>()->SetUsable(true);
    co_return;
}

Routine FindHiddenItemsTutorialView::ShowStage1() {
    ShowOverlays(true, true);
    co_yield FiberHelper::Wait(0.5f);
    co_yield ChangeTo(helpTooltip_);
}

Routine FindHiddenItemsTutorialView::ShowStage2() {
    ShowOverlays(false, true);
    co_yield ChangeTo(useToolTooltip_);
}

Routine FindHiddenItemsTutorialView::ShowStage3() {
    co_yield FiberHelper::Wait(1);
    ShowOverlays(true, true);
    co_yield ChangeTo(beatLevelsTooltip_);
}

Routine FindHiddenItemsTutorialView::ShowStage4() {
    ShowOverlays(true, false);
    chestHighlight_->SetActive(true);
    co_yield ChangeTo(getInsideTooltip_);
}

Routine FindHiddenItemsTutorialView::HideStage4() {
    ShowOverlays(false, false);
    chestHighlight_->SetActive(false);
    co_yield ChangeTo({});
}

static Routine ScaleTooltip(Ref<Node> tooltip, float from, float to, const Curve& curve) {
    constexpr float seconds = 0.2f;
    return FiberAnimation::Animate(seconds, curve, [=](float part) {
        const float now = from + (to - from) * part;
        if (tooltip) tooltip->scale = {now, now, 1};
    });
}

Routine FindHiddenItemsTutorialView::AnimateShow(Ref<Node> tooltip) const {
    constexpr float tooLarge = 1.2f;
    tooltip->scale = {};
    tooltip->SetActive(true);
    return FiberHelper::RunSerial({ScaleTooltip(tooltip, 0, tooLarge, animationCurve_),
                                   ScaleTooltip(tooltip, tooLarge, 1, animationCurve_)});
}

static Routine HideTooltip(Ref<Node> tooltip, Curve curve) {
    co_yield ScaleTooltip(tooltip, 1, 0, curve);
    if (tooltip) tooltip->SetActive(false);
}

Routine FindHiddenItemsTutorialView::AnimateHide(Ref<Node> tooltip) const {
    return HideTooltip(tooltip, animationCurve_);
}

// Also hides all other tooltips, because a quick tap may have cut a stage short and left one open.
Routine FindHiddenItemsTutorialView::ChangeTo(Ref<Node> next) const {
    std::vector<Routine> steps;
    for (const auto& tooltip :
         {helpTooltip_, useToolTooltip_, beatLevelsTooltip_, getInsideTooltip_})
        if (tooltip->ActiveSelf() && tooltip != next) steps.push_back(AnimateHide(tooltip));
    if (next) steps.push_back(AnimateShow(next));
    return steps.empty() ? Routine() : FiberHelper::RunSerial(std::move(steps));
}

// ---------------------------------------------------------------- a step
void HiddenItemsLessonStep::Members(MemberList& m) {
    m("begins", begins_);
    m("ends", ends_);
}

void HiddenItemsLessonStep::SetupElement(IView& stepView) {
    view_ = stepView.Root();
    if (!begins_.empty()) view_->Call(begins_);
}

void HiddenItemsLessonStep::Teardown() {
    if (view_ && !ends_.empty()) view_->Call(ends_);
}
