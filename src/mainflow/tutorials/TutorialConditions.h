#pragma once
#include "ITutorialCondition.h"

struct IInventoryManager;
struct IMainProgressionModel;

// Before level 6. Asking gives the player the boosters that the tutorial needs.
class PreGameBoosterCondition : public ITutorialCondition {
public:
    PreGameBoosterCondition(IMainProgressionModel& progression, IInventoryManager& inventoryManager)
        : progression_(progression), inventoryManager_(inventoryManager) {}
    std::string_view Id() const override { return "PreGameBoosterLevelCondition"; }
    bool CanRun() override;

private:
    IMainProgressionModel& progression_;
    IInventoryManager& inventoryManager_;
};

// Switches a tutorial off.
struct TestCondition : ITutorialCondition {
    std::string_view Id() const override { return "FakeConditionWillDisable"; }
    bool CanRun() override { return false; }
};
