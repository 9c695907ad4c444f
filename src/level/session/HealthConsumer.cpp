/*
 * Takes a life when a level starts and can return it later. consumedLife_ links the two, so a life
 * is only returned if one was taken.
 */
#include "HealthConsumer.h"

#include "economy/items/InventoryItem.h"
#include "economy/lives/ILivesFlowFactory.h"
#include "economy/lives/ILivesManager.h"

int HealthConsumer::Lives() const { return services_.inventory.GetAmount(InventoryItem::Life); }

bool HealthConsumer::RequiresRefillBeforePlaying() const {
    return !services_.livesManager.HasUnlimitedLives() && Lives() < 1;
}

// Succeeds wherever the life comes from, for example from a shop that the lives view has opened.
Routine HealthConsumer::Refill(EnumeratorResult<bool> succeeded) {
    const int before = Lives();
    const std::shared_ptr<ILivesFlow> livesFlow = services_.livesFlowFactory.Create();
    livesFlow->CloseViewAfterRefill();
    co_yield services_.flowStack.PushAndWait(livesFlow);
    // Compares amounts instead of asking the flow, so closing the view without gaining a life
    // counts as failure.
    succeeded.value = Lives() > before;
}

void HealthConsumer::Consume() {
    if (services_.livesManager.HasUnlimitedLives() || Lives() < 1) return;
    services_.inventory.Consume(InventoryItem::Life, 1, "levelStarted");
    consumedLife_ = true;
}

void HealthConsumer::ReturnConsumeItem() {
    // With a regeneration maximum of 5, a player who has 5 lives again gets nothing back.
    if (services_.livesManager.HasUnlimitedLives() || !consumedLife_ ||
        Lives() >= services_.livesManager.LifeRegenerationMaxCount())
        return;
    services_.inventory.Add(InventoryItem::Life, 1, "levelCompleted");
    // Keeps a second call from adding another life.
    consumedLife_ = false;
}
