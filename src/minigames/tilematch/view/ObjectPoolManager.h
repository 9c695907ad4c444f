// Copies of templates that come and go all the time. Who has gone waits here, switched off, until
// somebody needs the same again.
#pragma once
#include "GameDataAsset.h"
#include "engine/node/node.h"

namespace tiles {
class ObjectPoolManager {
public:
    // The pools hang below the root, and go with it.
    ObjectPoolManager(const GameDataAsset& gameAssets, Node& root)
        : gameAssets_(gameAssets), root_(root) {}

    Node& Spawn(const std::string& templateName, Node& parent, Vector3 position = {});
    void Recycle(Node& object);
    int CountPooled(const std::string& templateName) const;
    int CountSpawned(const std::string& templateName) const;

private:
    struct Pool {
        const Node* original = nullptr;
        Ref<Node> place;
        std::vector<Ref<Node>> pooled, spawned;  // the last one is used first
    };
    Pool& PoolOf(const std::string& templateName);

    const GameDataAsset& gameAssets_;
    Ref<Node> root_;
    std::map<std::string, Pool> pools_;
};
}  // namespace tiles
