// Reuses copies of templates that are needed again and again. While a copy isn't in use, it waits
// here, switched off.
#pragma once
#include "GameDataAsset.h"
#include "engine/node/node.h"
#include "foundation/fibers/routine.h"

#include <vector>

namespace tiles {
class ObjectPoolManager {
public:
    using Objects = std::vector<Ref<Node>>;

    // The pools are below the root, and are destroyed with it.
    ObjectPoolManager(const GameDataAsset& gameAssets, Node& root)
        : gameAssets_(gameAssets), root_(root) {}

    // Creates this many copies in advance. Does nothing if there already is a pool.
    void CreatePool(const std::string& templateName, int initialPoolSize);
    Node& Spawn(const std::string& templateName, Node& parent, Vector3 position = {});
    void Recycle(Node& object);
    Routine RecycleLater(Ref<Node> object, float delay);  // unless it's destroyed by then
    void RecycleAll(const std::string& templateName);
    void RecycleAll();

    int CountPooled(const std::string& name) const { return int(GetPooled(name).size()); }
    int CountSpawned(const std::string& name) const { return int(GetSpawned(name).size()); }
    int CountAllPooled() const;
    Objects GetPooled(const std::string& templateName) const;
    Objects GetSpawned(const std::string& templateName) const;
    std::vector<std::string> TemplateNames() const;  // of all pools

    void CleanUpPooled(const std::string& templateName);  // destroys copies that aren't in use
    void DestroyPool(const std::string& templateName);    // also destroys those in use

private:
    struct Pool {
        const Node* original = nullptr;
        Ref<Node> parent;
        Objects pooled, spawned;  // the last pooled one is reused first
    };
    Pool& PoolOf(const std::string& templateName);

    const GameDataAsset& gameAssets_;
    Ref<Node> root_;
    std::map<std::string, Pool> pools_;
};
}  // namespace tiles
