// Copies of templates that come and go all the time. Who has gone waits here, switched off, until
// somebody needs the same again.
#pragma once
#include "GameDataAsset.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

#include <vector>

namespace tiles {
class ObjectPoolManager {
public:
    using Objects = std::vector<Ref<Node>>;

    // The pools hang below the root, and go with it.
    ObjectPoolManager(const GameDataAsset& gameAssets, Node& root)
        : gameAssets_(gameAssets), root_(root) {}

    // So many wait before the first is needed. A pool that is there stays as it is.
    void CreatePool(const std::string& templateName, int initialPoolSize);
    Node& Spawn(const std::string& templateName, Node& parent, Vector3 position = {});
    void Recycle(Node& object);
    Routine RecycleLater(Ref<Node> object, float delay);  // unless it has gone by then
    void RecycleAll(const std::string& templateName);
    void RecycleAll();

    int CountPooled(const std::string& name) const { return int(GetPooled(name).size()); }
    int CountSpawned(const std::string& name) const { return int(GetSpawned(name).size()); }
    int CountAllPooled() const;
    Objects GetPooled(const std::string& templateName) const;
    Objects GetSpawned(const std::string& templateName) const;
    std::vector<std::string> TemplateNames() const;  // of all pools

    void CleanUpPooled(const std::string& templateName);  // who waits is destroyed …
    void DestroyPool(const std::string& templateName);    // … and those who are out, too

private:
    struct Pool {
        const Node* original = nullptr;
        Ref<Node> place;
        Objects pooled, spawned;  // the last one is used first
    };
    Pool& PoolOf(const std::string& templateName);

    const GameDataAsset& gameAssets_;
    Ref<Node> root_;
    std::map<std::string, Pool> pools_;
};
}  // namespace tiles
