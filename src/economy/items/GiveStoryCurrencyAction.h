// Scene action that gives the player stars.
#pragma once
#include "story/actions/ActionLogic.h"

struct IInventoryService;

struct GiveStoryCurrencyActionData : ActionData {
    int NumCoins = 0;
    void Members(MemberList& m) override;
};

// Gives the stars even if the scene is skipped.
class GiveStoryCurrencyActionLogic final : public ActionLogic<GiveStoryCurrencyActionData> {
public:
    explicit GiveStoryCurrencyActionLogic(IInventoryService& inventoryService)
        : inventoryService_(inventoryService) {}
    Routine Run(const GiveStoryCurrencyActionData& data, ActionRun& run) override;

private:
    IInventoryService& inventoryService_;
};
