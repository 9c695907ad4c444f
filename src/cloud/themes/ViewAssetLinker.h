// Prepares each template that a feature takes from its archive, and all templates that these create
// copies of, before anything else uses them.
#pragma once
#include <vector>

class Node;

struct IComponentLinker {
    virtual ~IComponentLinker() = default;
    virtual void LinkReferencesOnObject(Node& object) = 0;  // and everything below it
};

// Checks that components that copy a template can find it. Otherwise, a missing template would only
// be noticed when a player needs the copy.
struct InstantiatorPrefabLinker final : IComponentLinker {
    void LinkReferencesOnObject(Node& object) override;
};

class ViewAssetLinker {
public:
    ViewAssetLinker() : linkers_{&instantiators_} {}
    // Register linkers while modules are created, for components that need more than their members.
    void Register(IComponentLinker& linker) { linkers_.push_back(&linker); }
    void LinkAssets(Node& root) const;

private:
    InstantiatorPrefabLinker instantiators_;
    std::vector<IComponentLinker*> linkers_;
};
