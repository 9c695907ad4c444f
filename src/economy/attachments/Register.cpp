#include "GameItemAttachments.h"
#include "boot/di/Container.h"

void RegisterGameItemAttachments(Container& c) {
    c.AddClass<GameItemSupportedAttachments, IGameItemInfoProviderRegistry>(
         "GameItemSupportedAttachments")
        .As<IGameItemSupportedAttachments>();
    c.AddClass<GameItemAttachmentsListener, IFlowStack, IVisualRewardFactory, IGameItemsDistributor,
               IGameItemConsumerRegistry, IRewardFlowFactory>("GameItemAttachmentsSystem")
        .As<IGameItemAttachmentsListener>();
}
