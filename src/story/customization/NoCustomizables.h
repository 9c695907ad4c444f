// Stand in until there is something to dress, and a view in which to do so.
#pragma once
#include "ICharacterCustomizablesFinder.h"
#include "IChooseCustomizationFlowFactory.h"
#include "foundation/flows/flow.h"

struct NoCustomizables : ICustomizableButtonVisibilityRegistry, ICharacterCustomizablesFinder {
    bool IsVisible(const std::string&, CustomizableType) const override { return false; }
    std::vector<ICustomizable*> FindCustomizablesWithType(CustomizableType) const override {
        return {};
    }
    bool IsAnyVisibleWithType(CustomizableType) const override { return false; }
};

// As if the player had cancelled at once.
struct NoChoosing : IChooseCustomizationFlowFactory {
    std::shared_ptr<IFlow> CreateFlow(ICustomizable&, ChooseCustomizationFlowParameters) override {
        struct Cancelled : IFlow {
            Routine Run() override { co_return; }
        };
        return std::make_shared<Cancelled>();
    }
};
