// The sample page of flights: rewards are lined up and fly to its counters, and one can pay for a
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

    // The one that is open, or a new one.
    static Routine Open(IViewStack& viewStack, EnumeratorResult<Ref<RewardGridView>> view);

    // An item without an icon is left out.
    Routine LineUp(IRewardIconFactory& icons, std::vector<GameItemAmount> items);
    Node& Parcel() const { return *parcel_; }

    Node& GetNode() override { return Owner(); }
    Node* FindAndRemoveGridElementById(std::string_view id) override;
    std::vector<IRewardWidget*> FindRewardWidgets() override;

private:
    static Routine Close(IViewStack* viewStack, Ref<IView> view);

    std::vector<Ref<LayoutGrid>> grids_;  // filled one after another
    int perGrid_ = 4;
    Ref<Node> parcel_;
    IViewStack* viewStack_ = nullptr;  // on which it has been opened
};
