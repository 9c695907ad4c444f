#include "economy/items/OwnedItems.h"
#include "economy/visuals/ISpendItemAnimationFlowFactory.h"
#include "story/episodes/model/TaskTreeData.h"
#include "story/tasks/flow/IChooseTaskEvents.h"
#include "story/tasks/flow/TaskPurchase.h"
#include "ui/views/canvas/canvas_views.h"

namespace {
struct TaskPaymentTest : CanvasViewsTest, OwnedItems, ISpendItemAnimationFlowFactory {
    std::shared_ptr<IFlow> Create(SpendItemAnimation) override { return nullptr; }

    const StoryTaskData lamp{.id = "lamp"};
    IChooseTaskEvents events;
    PurchaseTaskController payment{
        {stack, inventory, events, *this, document}, "A", lamp, {{"", "star"}, 3}};
};
}  // namespace

// Another device may have spent the stars by the time the task is done.
TEST_F(TaskPaymentTest, NotesOnlyWhatWasPaid) {
    inventory.Set("star", 2, {});
    payment.PayForTask();
    EXPECT_EQ(inventory.GetAmount("star"), 2);
    EXPECT_TRUE(state.Get()->commonPresents.empty());
    inventory.Set("star", 4, {});
    payment.PayForTask();
    EXPECT_EQ(inventory.GetAmount("star"), 1);
    ASSERT_EQ(state.Get()->commonPresents.size(), 1u);
    EXPECT_EQ(state.Get()->commonPresents[0].items, (Inventory::Amounts{{"star", -3}}));
}
