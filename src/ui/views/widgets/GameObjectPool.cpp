/*
 * Hands out copies of a template and takes them back. instances_ holds only the idle ones,
 * switched off below the persistent scene, and copies in use aren't tracked. New copies enter the
 * pool the same way as returned ones.
 */
#include "GameObjectPool.h"

#include "engine/node/node_tree.h"

#include <algorithm>

// A batch has at least one copy, even for a size of 0, so Instantiate() finds something after
// Alloc().
GameObjectPool::GameObjectPool(TemplatePath original, int batchSize)
    : original_(std::move(original)), batchSize_(std::max(batchSize, 1)) {
    Alloc(batchSize_);
}

void GameObjectPool::Alloc(int amount) {
    for (; amount > 0; --amount) Destroy(original_.Copy(NodeTree::Current().PersistentScene()));
}

void GameObjectPool::SetLayer(int layer) {
    for (const Ref<Node>& instance : instances_)
        if (instance) instance->SetLayerRecursively(layer);
}

Node& GameObjectPool::Instantiate(Node& parent) {
    // Idle copies may have been destroyed elsewhere. They have to go before the check for an empty
    // pool.
    std::erase_if(instances_, [](const Ref<Node>& instance) { return !instance; });
    if (instances_.empty()) Alloc(batchSize_);
    Node& instance = *instances_.back();
    instances_.pop_back();
    instance.SetParent(parent);
    instance.scale = {1, 1, 1};
    instance.SetActive(true);
    return instance;
}

void GameObjectPool::Destroy(Node* instance) {
    if (!instance || instance->IsDestroyed()) return;
    const auto isIt = [instance](const Ref<Node>& one) { return one.Get() == instance; };
    // A copy that was listed twice would be given to two users.
    if (std::ranges::any_of(instances_, isIt)) return;
    instance->SetActive(false);
    // Takes the copy away from its last parent, so it isn't destroyed along with it.
    instance->SetParent(NodeTree::Current().PersistentScene());
    instances_.emplace_back(*instance);
}

void GameObjectPool::Destroy() {
    for (const Ref<Node>& instance : instances_)
        if (instance) instance->Destroy();
    instances_.clear();
}
