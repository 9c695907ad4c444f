// Items that customer support can give: the list of them, and how the player receives them.
// content/Service/Gifts.json has a copy of this list, which Support.Catalogue prints.
#pragma once
#include "economy/grants/GameItemId.h"
#include "foundation/flows/flow.h"
#include "support/ISupportedAttachments.h"

#include <functional>

struct IGameItemConsumerRegistry;
struct IGameItemInfoProviderRegistry;
struct IGameItemsDistributor;
struct IRewardFlowFactory;
struct IVisualRewardFactory;

struct IGameItemSupportedAttachments : ISupportedAttachments {};

// Lists everything that any module can give. Built on first use, when all modules are registered.
class GameItemSupportedAttachments final : public IGameItemSupportedAttachments {
public:
    static constexpr int THIRTY_DAYS_IN_SECONDS = 2'592'000, maxItems = 10'000;

    explicit GameItemSupportedAttachments(const IGameItemInfoProviderRegistry& registry)
        : registry_(registry) {}
    std::vector<std::string> GetSupportedAttachments() const override;
    std::vector<AttachmentData> GetAttachmentData() const override { return Data(); }

private:
    const std::vector<AttachmentData>& Data() const;

    const IGameItemInfoProviderRegistry& registry_;
    mutable std::vector<AttachmentData> data_;
};

struct IGameItemAttachmentsListener {
    virtual ~IGameItemAttachmentsListener() = default;
    // Grants all game items before it returns. The callback runs once the player has seen the
    // gifts, or at once if there are none.
    virtual void AttachmentClaimed(const std::vector<ItemAmount>& attachments,
                                   std::function<void()> claimedCelebrationCompleteCallback) = 0;
};

class GameItemAttachmentsListener final : public IGameItemAttachmentsListener {
public:
    GameItemAttachmentsListener(IFlowStack& flowStack, IVisualRewardFactory& visualRewardFactory,
                                IGameItemsDistributor& gameItemsDistributor,
                                const IGameItemConsumerRegistry& consumers,
                                IRewardFlowFactory& rewardFlowFactory)
        : flowStack_(flowStack),
          visualRewardFactory_(visualRewardFactory),
          gameItemsDistributor_(gameItemsDistributor),
          consumers_(consumers),
          rewardFlowFactory_(rewardFlowFactory) {}
    void AttachmentClaimed(const std::vector<ItemAmount>& attachments,
                           std::function<void()> claimedCelebrationCompleteCallback) override;

private:
    void Grant(const GameItemsPackage& package) const;

    IFlowStack& flowStack_;
    IVisualRewardFactory& visualRewardFactory_;
    IGameItemsDistributor& gameItemsDistributor_;
    const IGameItemConsumerRegistry& consumers_;
    IRewardFlowFactory& rewardFlowFactory_;
};

// Shows the gifts, then calls flowComplete.
class AttachmentsReceivedFlow final : public INotifiedFlow {
public:
    AttachmentsReceivedFlow(std::shared_ptr<IFlow> rewardFlow, std::function<void()> flowComplete)
        : rewardFlow_(std::move(rewardFlow)), flowComplete_(std::move(flowComplete)) {}
    Routine Run() override;
    // Runs in the frame of the grant, otherwise counters would show the items before they fly in.
    void Enter(std::shared_ptr<IFlow> previousFlow) override;
    void Leave(std::shared_ptr<IFlow>) override {}

private:
    const std::shared_ptr<IFlow> rewardFlow_;
    const std::function<void()> flowComplete_;
};
