/*
 * Builds the list of fabrics to choose from: first the choice of no fabric, then those from the
 * database whose tags match the given ones.
 */
#pragma once
#include "IFabricDatabase.h"
#include "IFabricVariationsGetter.h"

class FabricVariationsGetter final : public IFabricVariationsGetter {
public:
    explicit FabricVariationsGetter(const IFabricDatabase& database) : database_(database) {}
    std::vector<SharedVariation> GetVariations(
        bool defaultIsSelectable, const std::vector<std::string>& tags) const override {
        /* Has to stay in front, because FabricVisualizerController takes the first variation as
           the default. */
        std::vector<SharedVariation> variations{FabricVariation::None(defaultIsSelectable)};
        AddVariations(variations, database_,
                      [&](const Fabric& fabric) { return tagMatcher_.Match(fabric.tags, tags); });
        return variations;
    }

private:
    const IFabricDatabase& database_;
    const TagMatcher tagMatcher_;
};
