// Collects the cards of all registered factories.
#pragma once
#include "ITaskCardFactory.h"

#include <algorithm>

class TaskCardFactoryRegistry final : public ITaskCardFactoryRegistry, public ITaskCardFactory {
public:
    void Register(ITaskCardFactory& factory) override { factories_.push_back(&factory); }
    bool HasNewCards() const override {
        return std::ranges::any_of(factories_, &ITaskCardFactory::HasNewCards);
    }
    void CreateCards(TaskCardFactoryContext& context) override {
        for (ITaskCardFactory* const factory : factories_) factory->CreateCards(context);
    }

private:
    std::vector<ITaskCardFactory*> factories_;
};
