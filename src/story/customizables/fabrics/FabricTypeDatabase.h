/*
 * Holds the fabric types together with a default texture, and offers them to others through
 * IFabricTypeDatabase.
 */
#pragma once
#include "IFabricTypeDatabase.h"

struct FabricTypeDatabase final : IFabricTypeDatabase {
    static constexpr const char* path = "Fabrics/FabricTypeDatabase";

    std::vector<FabricType> fabricTypes;
    /* Used when no type has the id that was asked for. */
    LayerPicture defaultLutTexture;

    void Members(MemberList& m);
    const std::vector<FabricType>& FabricTypes() const override { return fabricTypes; }
    SharedTexture GetFabricLutTexture(const std::string& id) const override;
    const FabricType* TryFindFabricType(const std::string& id) const override;
};
