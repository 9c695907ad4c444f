// Keeps copies of a template for what is shown again and again.
#pragma once
#include "engine/node/node.h"
#include "engine/node/template_path.h"

class GameObjectPool {
public:
    GameObjectPool(TemplatePath original, int batchSize);
    ~GameObjectPool() { Destroy(); }
    GameObjectPool(const GameObjectPool&) = delete;

    void Alloc(int amount);
    void SetLayer(int layer);  // of those that nobody has now
    // Switched on and at its own size, below this node. Makes a batch when there is none left.
    Node& Instantiate(Node& parent);
    void Destroy(Node* instance);  // takes it back. What is gone or here already is ignored
    void Destroy();                // all that are here
    int Count() const { return int(instances_.size()); }

private:
    const TemplatePath original_;
    const int batchSize_;
    std::vector<Ref<Node>> instances_;
};

// Gives its copy back at its end.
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
