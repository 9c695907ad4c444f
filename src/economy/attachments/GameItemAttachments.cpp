#include "GameItemAttachments.h"

#include "economy/grants/IGameItemConsumer.h"
#include "economy/grants/IGameItemInfoProvider.h"
#include "economy/grants/IGameItemsDistributor.h"
#include "economy/items/UnlimitedItemsProvider.h"
#include "foundation/flows/run_flow.h"
#include "rewards/core/IRewardFlowFactory.h"
#include "rewards/core/IVisualRewardFactory.h"

// ---------------------------------------------------------------- the catalogue
// Support staff know these two currencies by other names.
static std::string NameForSupport(const std::string& name) {
    if (name == "Coin") return "Ingame Currency (Gems)";
    return name == "star" ? "Story Currency (Coins)" : name;
}

static AttachmentData Describe(const GameItemIdInfo& info) {
    const std::string name = NameForSupport(info.name);
    const bool isTime = UnlimitedItemsProvider::IsUnlimitedType(std::string_view(info.id.item));
    using Kind = GameItemSupportedAttachments;
    return {.gameEnum = ToText(info.id),
            .name = name,
            .description = "Give a " + name + " item",
            .displayGroupName = info.id.domain,
            .maxAmount = info.ignoresAmount ? 1
                         : isTime           ? Kind::THIRTY_DAYS_IN_SECONDS
                                            : Kind::maxItems,
            .type = isTime ? AttachmentDisplayType::time : AttachmentDisplayType::number};
}

const std::vector<AttachmentData>& GameItemSupportedAttachments::Data() const {
    if (data_.empty())
        for (const GameItemIdInfo& info : GameItemIdInfoExtractor::Extract(registry_))
            data_.push_back(Describe(info));
    return data_;
}

std::vector<std::string> GameItemSupportedAttachments::GetSupportedAttachments() const {
    std::vector<std::string> ids;
    for (const AttachmentData& one : Data()) ids.push_back(one.gameEnum);
    return ids;
}

// ---------------------------------------------------------------- claims
void GameItemAttachmentsListener::AttachmentClaimed(
    const std::vector<ItemAmount>& attachments,
    std::function<void()> claimedCelebrationCompleteCallback) {
    if (attachments.empty()) return claimedCelebrationCompleteCallback();
    const auto present = std::make_shared<PresentsRewardPackage>();
    for (const ItemAmount& attachment : attachments) {
        GameItemAmount& item = present->gameItemsPackage.items.emplace_back();
        FromText(attachment.itemId, item.id);
        item.amount = attachment.amount;
    }
    const auto shown = visualRewardFactory_.CreateVisualReward(present);  // before the grant
    shown->viewSetup.blurBackground = true;  // otherwise the conversation would show through
    Grant(present->gameItemsPackage);
    flowStack_.Push(std::make_shared<AttachmentsReceivedFlow>(
        rewardFlowFactory_.CreateFlow(shown), std::move(claimedCelebrationCompleteCallback)));
}

// The player is also shown gifts that aren't game items, such as progress in the story. They have
// no consumer: AttachmentsListener passes them to other modules.
void GameItemAttachmentsListener::Grant(const GameItemsPackage& package) const {
    GameItemsPackage owned;
    for (const GameItemAmount& item : package.items)
        if (consumers_.TryGetConsumer(item.id.domain)) owned.items.push_back(item);
    gameItemsDistributor_.Distribute({std::move(owned), "UserSupport"});
}

void AttachmentsReceivedFlow::Enter(std::shared_ptr<IFlow> previousFlow) {
    if (auto* const notified = dynamic_cast<INotifiedFlow*>(rewardFlow_.get()))
        notified->Enter(std::move(previousFlow));
}

Routine AttachmentsReceivedFlow::Run() {
    co_yield OnExit(flowComplete_);
    co_yield RunFlow(rewardFlow_);
}
