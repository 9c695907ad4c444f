#include "CollectionEventsView.h"

#include "CollectionEventsProgress.h"
#include "CollectionsEventsRewardItem.h"
#include "engine/draw/picture.h"
#include "foundation/collections/contains.h"
#include "level/session/ILevelFlowStarter.h"
#include "liveops/events/ICollectionEvents.h"
#include "rewards/core/RewardPackageWidget.h"
#include "ui/languages/L.h"
#include "ui/views/effects/WidgetGradient.h"
#include "ui/views/stack/ShowUntil.h"
#include "ui/views/widgets/motion/AnimatedScrollRect.h"

#include <algorithm>

void CollectionEventsViewBackgroundStyle::Members(MemberList& m) {
    m("items", collectItemNames);
    m("top", topColor);
    m("bottom", bottomColor);
    m("picture", tilingBackground);
}

void CollectionEventsView::Members(MemberList& m) {
    m("title", title_);
    m("infoText", infoText_);
    m("progress", progress_);
    m("grandPrize", grandPrize_);
    m("rewardsContainer", rewardsContainer_);
    m("rewardsBackgroundGradient", rewardsBackgroundGradient_);
    m("rewardsBackground", rewardsBackground_);
    m("backgroundStyles", backgroundStyles_);
    m("list", list_);
}

void CollectionEventsView::Actions(ActionList& a) {
    a("OnDismissed", [this] { Dismissed.Raise(); });
    a("OnPlayPressed", [this] { PlayPressed.Raise(); });
}

void CollectionEventsView::Initialize(ICollectionEvents& collectionEvents,
                                      const CollectionEventsAssetModel& assets) {
    if (!collectionEvents.IsAnyRunning()) return;
    title_->Set(L::Get(collectionEvents.GetCurrentName()));
    infoText_->Set(L::Get(collectionEvents.GetCurrentInfoText()));
    const auto step = collectionEvents.GetCurrentStepState();
    progress_->Owner().SetActive(step.has_value());
    if (step) progress_->SetupStep(*step);
    ShowSteps(collectionEvents, assets);
    ShowBackground(collectionEvents.GetCurrentCollectItemType());
}

// The last step is at the top. The first time, the list scrolls down to the current step; after
// that, it starts there.
void CollectionEventsView::ShowSteps(ICollectionEvents& collectionEvents,
                                     const CollectionEventsAssetModel& assets) {
    const std::vector<CollectEventStep> steps = collectionEvents.GetAllSteps();
    if (steps.empty()) return;
    grandPrize_->SetPackage(steps.back().Rewards);
    const auto step = collectionEvents.GetCurrentStepState();
    const int highest = int(steps.size()) - 1, present = step ? step->stepIndex : highest + 1;
    for (int index = highest; index >= 0; --index)
        assets.CreateCollectionsEventRewardItem(*rewardsContainer_)
            .Initialize(steps[std::size_t(index)], {index, present, highest}, *list_);
    const int target = std::max(highest - present, 0);
    if (collectionEvents.GetHasScrolledToReward()) return list_->JumpTo(target);
    list_->ScrollTo(target);
    collectionEvents.HasScrolledToReward();
}

void CollectionEventsView::ShowBackground(std::string_view item) {
    if (backgroundStyles_.empty()) return;
    const auto found = std::ranges::find_if(backgroundStyles_, [item](const auto& style) {
        return Contains(style.collectItemNames, item);
    });
    const auto& style = found == backgroundStyles_.end() ? backgroundStyles_.front() : *found;
    rewardsBackgroundGradient_->SetColors(style.topColor, style.bottomColor);
    rewardsBackground_->picture = style.tilingBackground;
}

// ---------------------------------------------------------------- opening the view
void CollectionEventsViewController::InitializeComponent(CollectionEventsButton& button) {
    clicked_[&button] = button.Clicked.Connect([this] {
        if (fiber_.IsTerminated()) fiber_.Start(Run());
    });
}

Routine CollectionEventsViewController::Run() {
    if (!assets_.AreAssetsAvailable()) co_return;
    const CollectionEventsAssetModel& assets = assets_.GetAssetModel();
    const Ref<CollectionEventsView> view = assets.CreateCollectionEventsView();
    view->Initialize(collectionEvents_, assets);
    const ViewAnswer<bool> plays{{view->Dismissed, false}, {view->PlayPressed, true}};
    co_yield ShowUntil(viewPresentation_, view, plays);
    if (plays.ValueOr(false)) levelFlowStarter_.StartNextLevel();
}
