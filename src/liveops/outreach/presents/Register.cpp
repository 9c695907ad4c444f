/*
 * Registers PaidPresents with the container, together with the interfaces its constructor takes.
 */
#include "PaidPresents.h"
#include "boot/di/Container.h"

void RegisterPaidPresents(Container& c) {
    c.AddClass<PaidPresents, IVisualRewardFactory, IGameItemsDistributor, IRewardFlowFactory,
               ILocalDataCache>("PaidPresents");
}
