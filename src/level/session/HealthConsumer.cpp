#include "HealthConsumer.h"

#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesFlowFactory.h"
#include "economy/lives/ILivesManager.h"

int HealthConsumer::Lives() const { return s_.inventory.GetAmount(InventoryItem::Life); }

bool HealthConsumer::RequiresRefillBeforePlaying() const {
    return !s_.livesManager.HasUnlimitedLives() && Lives() < 1;
}

// Succeeds wherever the life comes from, for example from a shop that the lives view has opened.
Routine HealthConsumer::Refill(EnumeratorResult<bool> succeeded) {
    const int before = Lives();
    const std::shared_ptr<ILivesFlow> livesFlow = s_.livesFlowFactory.Create();
    livesFlow->CloseViewAfterRefill();
    co_yield s_.flowStack.PushAndWait(livesFlow);
    succeeded.value = Lives() > before;
}

void HealthConsumer::Consume() {
    if (s_.livesManager.HasUnlimitedLives() || Lives() < 1) return;
    s_.inventory.Consume(InventoryItem::Life, 1, "levelStarted");
    consumedLife_ = true;
}

void HealthConsumer::ReturnConsumeItem() {
    if (s_.livesManager.HasUnlimitedLives() || !consumedLife_ ||
        Lives() >= s_.livesManager.LifeRegenerationMaxCount())
        return;
    s_.inventory.Add(InventoryItem::Life, 1, "levelCompleted");
    consumedLife_ = false;
}
