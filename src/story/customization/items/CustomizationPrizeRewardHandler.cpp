/*
 * Runs the whole scene in which a player opens a present for a choice. ShowPrize decides whether
 * there is a present to give, puts up the view and leaves the rest to OpenReward. That waits for a
 * click, plays the opening, grants the contents and lets a controller show and claim them. The
 * counters in the choice's view stay hidden until their items arrive, through a list that two
 * callbacks share. After nearly every wait the view is tested again, because it can disappear
 * meanwhile.
 */
#include "CustomizationPrizeRewardHandler.h"

#include "CustomizationRewards.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "engine/motion/clip_player.h"
#include "engine/node/rectangle.h"
#include "foundation/fibers/fiber_animation.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/core/IRewardWidgetController.h"
#include "rewards/core/IVisualReward.h"
#include "rewards/core/IVisualRewardFactory.h"
#include "rewards/core/RewardPackage.h"
#include "rewards/core/RewardPackageWidget.h"
#include "rewards/effects/IRewardTransactionTarget.h"
#include "story/customization/choosing/IChooseCustomizationView.h"
#include "story/customization/core/ICustomizable.h"
#include "ui/views/stack/ShowUntil.h"

#include <algorithm>

// ---------------------------------------------------------------- the view
void CustomizationRewardView::Members(MemberList& m) {
    m("packageWidget", packageWidget);
    m("rewardAnimation", rewardAnimation_);
    m("movementCurve", movementCurve_);
    m("targetFrame", targetFrame_);
    m("rewardAnchor", rewardAnchor_);
    m("rewardWidgetPivot", rewardWidgetPivot);
    m("claimPivot", claimPivot);
    m("backgroundAnimation", backgroundAnimation_);
}

void CustomizationRewardView::Actions(ActionList& a) {
    a("InvokeClicked", [this] { RewardClicked.Raise(); });
    a("InvokeClaimClicked", [this] { ClaimClicked.Raise(); });
}

void CustomizationRewardView::StartBackgroundFadeOut() { backgroundAnimation_->Play("Play"); }

// Moves and resizes the anchor towards the target frame. The start is read once, but the target is
// read at each step, so a target that moves is still reached. With a width of 100 at the start and
// a target 300 wide, a part of 0.25 gives 100 + 200 * 0.25 = 150.
Routine CustomizationRewardView::MoveAnchor(Ref<CustomizationRewardView> view) {
    const Ref<Node> anchor = view->rewardAnchor_, target = view->targetFrame_;
    const Vector3 start = anchor->WorldPosition();
    const Vector2 size = anchor->GetRectangle().Size();
    co_yield FiberAnimation::Animate(0, view->movementCurve_, [=](float part) {
        // The lambda holds both nodes without the view, and either may be gone by a later step.
        if (!anchor || !target) return;
        anchor->GetRectangle().SetSize(size + (target->GetRectangle().Size() - size) * part);
        anchor->SetWorldPosition(start + (target->WorldPosition() - start) * part);
    });
}

// Checks the player before each step, so it also ends when the player is destroyed in the middle
// of the clip.
static Routine PlayToItsEnd(Ref<ClipPlayer> player) {
    player->Play("Play");
    while (player && player->IsPlaying()) co_yield NextStep;
}

Routine CustomizationRewardView::AnimateReward(Ref<CustomizationRewardView> view) {
    co_yield FiberHelper::RunParallel({PlayToItsEnd(view->rewardAnimation_), MoveAnchor(view)});
}

// ---------------------------------------------------------------- the present
// Creates the display first, because it begins with what the player had before, and opens mystery
// boxes with the same seeds as the grant.
std::shared_ptr<VisualReward> CustomizationPrizeRewardHandler::Grant(
    const GameItemsPackage& package, const std::string& id) {
    const auto shown = std::make_shared<PresentsRewardPackage>();
    shown->gameItemsPackage = package;
    auto reward = services_.visualRewardFactory.CreateVisualReward(shown);
    services_.gameItemsDistributor.Distribute({package, "CustomizationRewards", "choice " + id});
    // Follows the distribution without a wait in between, so nothing else in this routine can come
    // between getting the items and being marked as served.
    services_.givenRewardsModel.SetRewardAsGiven(id);
    return reward;
}

using Targets = std::vector<Ref<IRewardTransactionTarget>>;

// The counters in the choice's view for these items. They are hidden until the items arrive.
static Targets FindAndHideTargets(const Ref<IChooseCustomizationView>& choice,
                                  const VisualReward& reward) {
    Targets targets;
    // The choice is known only by its own interface, which doesn't give access to nodes. If it is
    // null or isn't an IView, there are no counters to hide and the list stays empty.
    auto* const view = dynamic_cast<IView*>(choice.Get());
    if (!view) return targets;
    for (auto* const target : view->Root().FindAllBelow<IRewardTransactionTarget>(Search::All)) {
        const auto isMeant = [id = target->GetGameItemId()](const VisualRewardItem& item) {
            return item.itemAmount.id == id;
        };
        // Counters of items that aren't in this present are left alone and stay visible.
        if (std::ranges::none_of(reward.items, isMeant)) continue;
        targets.emplace_back(target);
        // Hides only the children. The counter's own node stays active, so it can still serve as a
        // target.
        for (Node* const child : target->RectTransform().Children()) child->SetActive(false);
    }
    return targets;
}

// Without `only`, shows all counters, otherwise those of that one item. Showing a counter twice
// does no harm, so the call at exit can follow those for single items.
static void ShowTargets(const Targets& targets, const GameItemId* only = nullptr) {
    for (const Ref<IRewardTransactionTarget>& target : targets)
        if (target && (!only || target->GetGameItemId() == *only))
            for (Node* const child : target->RectTransform().Children()) child->SetActive(true);
}

// Takes a pointer to a member, so that one routine serves both clicks. Callers test the view
// afterwards, since it may have gone without a click.
static Routine WaitForEvent(Ref<CustomizationRewardView> view,
                            Event<> CustomizationRewardView::* event) {
    co_yield WaitUntilAnswered(view, ViewAnswer<bool>{{(*view).*event, true}});
}

Routine CustomizationPrizeRewardHandler::ShowPrize(CustomizationPrizeContext context) {
    // The name, not an id, is the key both for finding the present and for recording that it was
    // given.
    const std::string id = context.customizable->Name();
    const auto package = services_.rewardGetter.TryGetReward(id);
    // Ends before `started` is called, so the caller hears of a start only if a present will
    // really be shown.
    if (!package || services_.givenRewardsModel.HasRewardBeenGiven(id)) co_return;
    if (context.started) context.started();

    const Ref<CustomizationRewardView> view =
        CreateView<CustomizationRewardView>(CustomizationRewardView::path);
    co_yield CloseAtExit(services_.viewStack, view);
    // Hidden until OpenReward has shown the contents.
    view->claimPivot->SetActive(false);
    const auto shown = std::make_shared<PresentsRewardPackage>();
    shown->gameItemsPackage = *package;
    view->packageWidget->SetPackage(shown);
    co_yield VisualRewardRunner::RunRewardsFromTransform(view->packageWidget->Owner(),
                                                         &IVisualReward::ReadyToOpen);
    // `context` is moved away here, so it must not be used below this line.
    co_yield ShowDuring(services_.viewStack, view, OpenReward(view, std::move(context), *package));
}

// Takes its arguments by value, because they must survive each wait inside the routine.
Routine CustomizationPrizeRewardHandler::OpenReward(Ref<CustomizationRewardView> view,
                                                    CustomizationPrizeContext context,
                                                    GameItemsPackage package) {
    // Shared, because the exit handler below is set up while the list is still empty, and must see
    // the counters that are filled in later.
    const auto targets = std::make_shared<Targets>();
    // Brings back any counters still hidden, whichever way the routine ends.
    co_yield OnExit([targets] { ShowTargets(*targets); });
    co_yield WaitForEvent(view, &CustomizationRewardView::RewardClicked);
    // Leaving here grants nothing, so the same present can be shown another time.
    if (!view) co_return;
    co_yield CustomizationRewardView::AnimateReward(view);

    // From here on the present counts as given. Each return below only cuts the show short and
    // takes nothing from the player.
    const auto reward = Grant(package, context.customizable->Name());
    if (!view) co_return;
    view->packageWidget->Owner().SetActive(false);
    context.showSecondaryCustomizables();
    const auto controller =
        services_.rewardWidgetControllerFactory.CreateRewardWidgetController(reward);
    *targets = FindAndHideTargets(context.view, *reward);
    // Needs the filled list, so the search for counters has to come first.
    controller->Initialize(*view->rewardWidgetPivot, *targets);
    controller->HidePackage();
    co_yield controller->RunOpen();

    if (!view) co_return;
    view->claimPivot->SetActive(true);
    co_yield WaitForEvent(view, &CustomizationRewardView::ClaimClicked);
    if (!view) co_return;
    view->claimPivot->SetActive(false);
    // Connected before the claim starts, so that no arrival is missed. If the present holds items
    // A and B, the arrival of A shows only A's counters, and B's stay hidden until B arrives.
    const Connection arrives = controller->RewardIconEffectEnded.Connect(
        [targets](const GameItemId& item) { ShowTargets(*targets, &item); });
    // Only starts the clip, so the background fades while the items fly.
    view->StartBackgroundFadeOut();
    co_yield controller->RunClaimFlow();
}
