#include "ViewAssetLinker.h"

#include "engine/assets/instantiator.h"
#include "foundation/collections/contains.h"
#include "foundation/text/format.h"

#include <stdexcept>

static Node* PrefabOf(const InstantiatorBase& instantiator) {
    const TemplatePath& path = instantiator.GetPrefab();
    return path ? Templates::Current().FindOriginal(path) : nullptr;
}

void InstantiatorPrefabLinker::LinkReferencesOnObject(Node& object) {
    for (const InstantiatorBase* const one : object.FindAllBelow<InstantiatorBase>(Search::All))
        if (one->GetPrefab() && !PrefabOf(*one))
            throw std::runtime_error(Format("\"{0}\" makes copies of \"{1}\", which doesn't exist",
                                            object.name, one->GetPrefab().Path()));
}

// Adds the object and all templates that it creates copies of. These may refer back to each other.
static void Collect(Node& object, std::vector<Node*>& all) {
    if (Contains(all, &object)) return;
    all.push_back(&object);
    for (const InstantiatorBase* const one : object.FindAllBelow<InstantiatorBase>(Search::All))
        if (Node* const prefab = PrefabOf(*one)) Collect(*prefab, all);
}

void ViewAssetLinker::LinkAssets(Node& root) const {
    std::vector<Node*> all;
    Collect(root, all);
    for (Node* const object : all)
        for (IComponentLinker* const linker : linkers_) linker->LinkReferencesOnObject(*object);
}
