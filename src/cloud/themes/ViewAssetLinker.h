// Goes over each template that a feature takes out of its archive, and those that it makes copies
// of itself, before anything else is done with them.
#pragma once
#include <vector>

class Node;

struct IComponentLinker {
    virtual ~IComponentLinker() = default;
    virtual void LinkReferencesOnObject(Node& object) = 0;  // with all below it
};

// A copy is only made when a player is there to see it: what it's made of is looked for before.
struct InstantiatorPrefabLinker final : IComponentLinker {
    void LinkReferencesOnObject(Node& object) override;
};

class ViewAssetLinker {
public:
    ViewAssetLinker() : linkers_{&instantiators_} {}
    // While modules are built, for components that need more than their members.
    void Register(IComponentLinker& linker) { linkers_.push_back(&linker); }
    void LinkAssets(Node& root) const;

private:
    InstantiatorPrefabLinker instantiators_;
    std::vector<IComponentLinker*> linkers_;
};
