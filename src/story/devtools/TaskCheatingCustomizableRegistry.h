// The game's registry, but read-only. TryGetCustomizableFromId also finds things in places that
// aren't loaded.
#pragma once
#include "story/customization/core/ICustomizablesRegistry.h"

struct ICustomizableInfoGetter;

// Lookups are answered here or passed to the base registry, while the methods that register,
// remove, prefer or notify have empty bodies. Code written for the interface can therefore run
// against it without registering anything in the game.
class TaskCheatingCustomizableRegistry final : public ICustomizablesRegistry {
public:
    TaskCheatingCustomizableRegistry(ICustomizablesRegistry& baseRegistry,
                                     ICustomizableInfoGetter& customizableInfoGetter)
        : baseRegistry_(baseRegistry), customizableInfoGetter_(customizableInfoGetter) {}

    SharedCustomizable TryGetCustomizableFromId(const std::string& id) const override;
    void RegisterCustomizable(SharedCustomizable) override {}
    void RemoveCustomizable(const ICustomizable&) override {}
    // Lists only what the base registry returns; something that is found by id through the info
    // getter needn't be among it.
    std::vector<SharedCustomizable> IterateAllCustomizables() const override {
        return baseRegistry_.IterateAllCustomizables();
    }
    void AddPreferredVariationIds(const std::string&, const std::vector<std::string>&) override {}
    void RemovePreferredVariationIds(const std::string&, const std::vector<std::string>&) override {
    }
    const std::vector<std::string>* TryGetPreferredVariationIds(
        const std::string& id) const override {
        return baseRegistry_.TryGetPreferredVariationIds(id);
    }
    // Both lists are passed on by reference, not copied.
    ICustomizableIdList& Secondaries() override { return baseRegistry_.Secondaries(); }
    ICustomizableIdList& Connections() override { return baseRegistry_.Connections(); }
    // Swallowed, so the base registry isn't told of the change.
    void InvokeConnectionChanged() override {}

private:
    // Both are held by reference and must outlive this object.
    ICustomizablesRegistry& baseRegistry_;
    ICustomizableInfoGetter& customizableInfoGetter_;
};
