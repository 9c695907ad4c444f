#include "TutorialConditions.h"

#include "economy/items/IInventoryManager.h"
#include "economy/items/InventoryItem.h"
#include "level/next/IMainProgressionModel.h"

bool PreGameBoosterCondition::CanRun() {
    constexpr int levelsBefore = 5, needed = 3;
    if (progression_.GetProgress() != levelsBefore) return false;
    for (const std::string booster :
         {InventoryItem::BoosterRocket, InventoryItem::BoosterBomb, InventoryItem::BoosterMagic})
        if (const int has = inventoryManager_.GetAmount(booster); has < needed)
            inventoryManager_.Add(booster, needed - has, "preGameTutorial");
    return true;
}
