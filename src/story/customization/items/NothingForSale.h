// Stands in until items and outfits are sold: whoever wants one that isn't his has "cancelled".
#pragma once
#include "IConfirmItemFlowFactory.h"
#include "foundation/flows/flow.h"
#include "story/customization/outfits/IOutfitsBuyConfirmationFlowFactory.h"

struct NothingForSale final : IApplyCustomizationItemFlowFactory,
                              INotEnoughCustomizationItemFlowFactory,
                              IOutfitsBuyConfirmationFlowFactory {
    struct Refusal final : IFlow {
        Routine Run() override { co_return; }
    };
    std::shared_ptr<IFlow> Create(
        SharedCustomizable, SharedVariation,
        EnumeratorResult<ConfirmCustomizationItemResult> result) override {
        result.value = ConfirmCustomizationItemResult::Cancelled;
        return std::make_shared<Refusal>();
    }
};
