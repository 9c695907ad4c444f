// Stand in until there is a view in which to choose.
#pragma once
#include "ICharacterCustomizablesFinder.h"
#include "IChooseCustomizationFlowFactory.h"
#include "foundation/flows/flow.h"

struct NoCustomizables : ICustomizableButtonVisibilityRegistry, ICharacterCustomizablesFinder {
    bool IsVisible(const std::string&, CustomizableType) const override { return false; }
    void Register(const ICustomizableButtonVisibilityHandler&) override {}
    std::vector<SharedCustomizable> FindCustomizablesWithSameTypeAsCustomizable(
        const ICustomizable&) const override {
        return {};
    }
    std::vector<SharedCustomizable> FindCustomizablesWithType(CustomizableType) const override {
        return {};
    }
    bool IsAnyVisibleWithType(CustomizableType) const override { return false; }
};

// As if the player had cancelled at once.
struct NoChoosing : IChooseCustomizationFlowFactory {
    std::shared_ptr<IFlow> CreateFlow(SharedCustomizable,
                                      ChooseCustomizationFlowParameters) override {
        struct Cancelled : IFlow {
            Routine Run() override { co_return; }
        };
        return std::make_shared<Cancelled>();
    }
};
