// Keeps copies of a template ready, for things that are shown again and again.
#pragma once
#include "engine/node/node.h"
#include "engine/node/template_path.h"

class GameObjectPool {
public:
    GameObjectPool(TemplatePath original, int batchSize);
    ~GameObjectPool() { Destroy(); }
    GameObjectPool(const GameObjectPool&) = delete;

    void Alloc(int amount);
    void SetLayer(int layer);  // only of the copies that aren't in use
    // Returns a copy that is switched on, at scale 1 and below `parent`. If the pool is empty,
    // makes a new batch.
    Node& Instantiate(Node& parent);
    // Puts the copy back into the pool, unless it's destroyed or already there.
    void Destroy(Node* instance);
    void Destroy();  // destroys the copies that aren't in use
    int Count() const { return int(instances_.size()); }

private:
    const TemplatePath original_;
    const int batchSize_;
    std::vector<Ref<Node>> instances_;
};

// Puts its copy back into the pool when it's destroyed.
class ScopedPoolInstance {
public:
    ScopedPoolInstance(GameObjectPool& pool, Node& parent)
        : pool_(pool), instance_(pool.Instantiate(parent)) {}
    ~ScopedPoolInstance() { pool_.Destroy(instance_.Get()); }
    ScopedPoolInstance(const ScopedPoolInstance&) = delete;
    Node& Instance() const { return *instance_; }

private:
    GameObjectPool& pool_;
    const Ref<Node> instance_;
};
