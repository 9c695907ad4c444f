// Sample page for flights: rewards are lined up and fly to its counters, and payments fly to its
// parcel.
#pragma once
#include "VisualReward.h"
#include "foundation/fibers/enumerator_result.h"
#include "mainflow/IViewWithLayoutGrids.h"
#include "ui/views/grids/LayoutGrid.h"
#include "ui/views/stack/GenericView.h"

struct IRewardIconFactory;
struct IViewStack;

class RewardGridView : public GenericView, public IViewWithLayoutGrids {
public:
    void Members(MemberList& m) override;
    void Actions(ActionList& a) override;

    // Returns the page that is open, or opens it.
    static Routine Open(IViewStack& viewStack, EnumeratorResult<Ref<RewardGridView>> view);

    // Leaves out items without an icon.
    Routine ShowItems(IRewardIconFactory& icons, std::vector<GameItemAmount> items);
    Node& Parcel() const { return *parcel_; }

    Node& GetNode() override { return Owner(); }
    Node* FindAndRemoveGridElementById(std::string_view id) override;
    std::vector<IRewardWidget*> FindRewardWidgets() override;

private:
    static Routine Close(IViewStack* viewStack, Ref<IView> view);

    std::vector<Ref<LayoutGrid>> grids_;  // filled one after another
    int iconsPerGrid_ = 4;
    Ref<Node> parcel_;
    IViewStack* viewStack_ = nullptr;  // set while the page is open
};
