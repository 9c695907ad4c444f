/*
 * Runs rewards and payments from the console. Rewards.Grid shows items in a RewardGridView, adds a
 * reminder for each, grants them and lets the flow animate the reminders. Rewards.Spend checks the
 * payment, consumes the item and lets its cost fly to the page's parcel. Both change what the
 * player holds, and both give up without a change if the page is gone before that step.
 */
#include "RewardGridCommands.h"

#include "ILayoutGridRewardFlowsFactory.h"
#include "IRewardEffectTransformInfo.h"
#include "economy/grants/IGameItemAmountGetter.h"
#include "economy/grants/ParsedItems.h"
#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryKey.h"
#include "economy/visuals/GameItemAmountBag.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "foundation/console/commands.h"
#include "foundation/text/format.h"
#include "rewards/core/IRewardIconFactory.h"
#include "ui/views/stack/IViewStack.h"

// ---------------------------------------------------------------- rewards
namespace {
// A type of its own keeps these apart from other reminders, since the flow claims by type. ItemId
// is the same KeyOf text that ShowItems gives to the icon, so that the two can be matched.
struct GridReminder : IVisualRewardReminder {
    explicit GridReminder(VisualRewardItem item) : item(std::move(item)) {}
    const VisualRewardItem& Item() const override { return item; }
    std::string ItemId() const override { return KeyOf(item.itemAmount.id); }
    VisualRewardItem item;
};
}  // namespace

RewardGridCommand::RewardGridCommand(Commands& commands, IViewStack& viewStack,
                                     const IGivableItems& givable,
                                     IGameItemsDistributor& distributor,
                                     const IGameItemAmountGetter& amounts,
                                     IRewardIconFactory& icons, IVisualReminders& reminders,
                                     ILayoutGridRewardFlowsFactory& flows)
    : commands_(commands),
      viewStack_(viewStack),
      distributor_(distributor),
      amounts_(amounts),
      icons_(icons),
      reminders_(reminders),
      flows_(flows) {
    commands.Add("Rewards.Grid",
                 "Lines items up, grants them and lets them fly: ID AMOUNT [ID AMOUNT …]",
                 {{"items"}}, [this, &givable](RestOfLine line) {
                     const ParsedItems items = ReadGivableItems(line.text, givable);
                     // Reports the error and returns an empty routine, since the command has to
                     // return one in any case.
                     if (!items) return commands_.Fail(items.error()), Routine();
                     GameItemAmountBag bag;  // a grid has one cell for each item
                     bag.AddRange(*items);
                     return Show(bag.Items());
                 });
}

Routine RewardGridCommand::Show(std::vector<GameItemAmount> items) {
    // Open gets a copy of this, and yet its result is read here: copies share one value.
    const EnumeratorResult<Ref<RewardGridView>> page;
    co_yield RewardGridView::Open(viewStack_, page);
    if (!page.value) co_return;
    co_yield page.value->ShowItems(icons_, items);
    if (!page.value) co_return;

    // The order matters: the reminders store the amounts held before the grant. Afterwards these
    // would already include the rewards.
    AddReminders(items);
    const std::string refused = GrantItems(distributor_, items);
    const auto flow = flows_.CreateFromGridToWidgetsFlow<GridReminder>();
    flow->SetRewardAmountsToPreRewards(*page.value);
    co_yield flow->AnimateVisualRewards(*page.value, 0.15f, 0, false);
    if (!refused.empty()) commands_.Fail(refused);
}

void RewardGridCommand::AddReminders(const std::vector<GameItemAmount>& items) {
    for (const GameItemAmount& item : items) {
        // With 20 held and 5 to be granted, the reminder goes from 20 to 25. An item without a
        // known amount starts at 0.
        const int held = amounts_.TryGetAmount(item.id).value_or(0);
        reminders_.AddReminder(
            std::make_shared<GridReminder>(VisualRewardItem{item, held, held + item.amount}));
    }
}

// ---------------------------------------------------------------- payments
SpendCommand::SpendCommand(Commands& commands, IViewStack& viewStack, IInventoryManager& inventory,
                           ISpendItemAnimationFlowFactory& flows)
    : viewStack_(viewStack), inventory_(inventory), flows_(flows) {
    commands.Add("Rewards.Spend", "Pays for a parcel with an item of the inventory",
                 {{"item"}, {"amount"}}, [this, &commands](std::string item, int amount) {
                     const std::string refusal = FindProblem(item, amount);
                     if (!refusal.empty()) return commands.Fail(refusal), Routine();
                     return Spend(std::move(item), amount);
                 });
}

std::string SpendCommand::FindProblem(const std::string& item, int amount) const {
    if (!inventory_.GetMetaData(item)) return Format("There is no item \"{0}\"", item);
    // Without this test a negative amount would pass the comparison below, as the player holds
    // more than that.
    if (amount < 1)
        return Format("The amount of \"{1}\" must be at least 1, not {0}", amount, item);
    const int held = inventory_.GetAmount(item);
    return held < amount ? Format("The player has only {0} of \"{1}\"", held, item) : "";
}

Routine SpendCommand::Spend(std::string item, int amount) {
    const EnumeratorResult<Ref<RewardGridView>> page;
    co_yield RewardGridView::Open(viewStack_, page);
    if (!page.value) co_return;
    // Consumed only once the page is open, so that a failed opening costs nothing.
    inventory_.Consume(item, amount, "Console");
    // Kept apart from the page, which may be closed during the flight.
    const Ref<Node> parcel = page.value->Parcel();
    // What Create returns is a temporary of this expression and lives in the coroutine until Run
    // has finished.
    co_yield flows_
        .Create({.targetTransform = parcel,
                 .targetView = Ref<IView>(*page.value),
                 .cost = amount,
                 .currencyId = item})
        ->Run();
    if (auto* const impact = parcel ? parcel->Find<IImpactEffect>() : nullptr)
        impact->TriggerImpactEffect();
}
