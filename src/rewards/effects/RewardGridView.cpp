/*
 * Shows a page with icons lined up in grids and finds them again for the flights. Open returns the
 * page that's already on the stack or pushes a new one, ShowItems spreads the icons over the grids
 * under their item's key, and FindAndRemoveGridElementById takes them out by that key. Close pops
 * the page and destroys it.
 */
#include "RewardGridView.h"

#include "LayoutGridCellAnimations.h"
#include "economy/items/InventoryKey.h"
#include "foundation/fibers/fiber_ctrl.h"
#include "foundation/fibers/fiber_helper.h"
#include "rewards/core/IRewardIconFactory.h"
#include "ui/views/stack/IViewStack.h"

#include <algorithm>

void RewardGridView::Members(MemberList& m) {
    m("grids", grids_);
    m("perGrid", iconsPerGrid_, AtLeast(1));
    m("parcel", parcel_);
}

void RewardGridView::Actions(ActionList& a) {
    a("Close", [this] {
        // Taking the pointer out of viewStack_ makes a second call do nothing while the page
        // closes.
        if (viewStack_)
            FiberCtrl::Pool().Run(Close(std::exchange(viewStack_, nullptr), Ref<IView>(*this)));
    });
}

Routine RewardGridView::Open(IViewStack& viewStack, EnumeratorResult<Ref<RewardGridView>> view) {
    for (const Ref<IView>& open : viewStack.ViewsFromTop())
        if (auto* const page = dynamic_cast<RewardGridView*>(open.Get())) {
            view.value = *page;
            // The page is already there, so the caller has nothing to wait for.
            return {};
        }
    view.value = CreateView<RewardGridView>("Gallery/RewardGrid");
    view.value->viewStack_ = &viewStack;
    return viewStack.PushView(Ref<IView>(*view.value), Animate::Yes);
}

Routine RewardGridView::Close(IViewStack* viewStack, Ref<IView> view) {
    co_yield viewStack->PopView(view, Animate::Yes);
    if (view) view->Root().Destroy();
}

// ---------------------------------------------------------------- rewards
Routine RewardGridView::ShowItems(IRewardIconFactory& icons, std::vector<GameItemAmount> items) {
    std::vector<std::vector<ElementWithAnimation>> lines(grids_.size());
    std::size_t count = 0;
    for (const GameItemAmount& item : items) {
        auto icon = icons.TryCreateIcon(RewardIconContext::Collect, item);
        if (!icon) continue;
        // With 4 per grid and two grids, icons 0 to 3 go to the first and all later ones to the
        // second. An item without an icon isn't counted and leaves no gap. At least one grid is
        // needed, or the last index would wrap around.
        const std::size_t line = std::min(count++ / std::size_t(iconsPerGrid_), lines.size() - 1);
        lines[line].push_back({grids_[line]->Owner().Add(std::move(icon)), KeyOf(item.id),
                               std::make_shared<ScaleIntoGridAnimation>()});
    }
    std::vector<Routine> arriving;
    for (std::size_t i = 0; i < lines.size(); ++i)
        if (!lines[i].empty())
            arriving.push_back(grids_[i]->AddAndWaitForAnimate(std::move(lines[i]),
                                                               AddToLayoutGridDirection::End));
    return FiberHelper::RunParallel(std::move(arriving));
}

Node* RewardGridView::FindAndRemoveGridElementById(std::string_view id) {
    for (const Ref<LayoutGrid>& grid : grids_)
        if (Node* const element = grid->RemoveInstantly(id, false)) return element;
    return nullptr;
}

std::vector<IRewardWidget*> RewardGridView::FindRewardWidgets() {
    return Owner().FindAllBelow<IRewardWidget>(Search::All);
}
