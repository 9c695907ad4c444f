// Marks where collected items of one kind fly to.
#pragma once
#include "foundation/records/members.h"
#include "ui/views/widgets/ExtensibleVisual.h"

struct IInventoryCollectTargetExtension {
    virtual ~IInventoryCollectTargetExtension() = default;
    virtual void HandleImpact() = 0;
};

struct InventoryCollectTarget : ExtensibleVisual<IInventoryCollectTargetExtension> {
    void Members(MemberList& m) override { m("typeToCollect", typeToCollect); }
    void HandleImpact() const {
        if (auto* const extension = Extension()) extension->HandleImpact();
    }

    std::string typeToCollect;  // its key: "Coin"
};
