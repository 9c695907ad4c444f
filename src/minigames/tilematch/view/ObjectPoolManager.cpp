#include "ObjectPoolManager.h"

#include <algorithm>

namespace tiles {
ObjectPoolManager::Pool& ObjectPoolManager::PoolOf(const std::string& templateName) {
    Pool& pool = pools_[templateName];
    if (pool.original) return pool;
    pool.original = gameAssets_.GetAssetData<Node>(templateName);
    pool.place = root_->AddChild("[Pool] " + templateName);
    return pool;
}

Node& ObjectPoolManager::Spawn(const std::string& templateName, Node& parent, Vector3 position) {
    Pool& pool = PoolOf(templateName);
    Ref<Node> object;
    while (!object && !pool.pooled.empty()) {  // its user may have destroyed it
        object = pool.pooled.back();
        pool.pooled.pop_back();
    }
    if (object)
        object->SetParent(parent);
    else
        object = parent.Add(pool.original->Copy());
    object->position = position;
    object->turn = pool.original->turn;
    object->scale = pool.original->scale;
    object->SetActive(true);
    pool.spawned.push_back(object);
    return *object;
}

void ObjectPoolManager::Recycle(Node& object) {
    for (auto& [name, pool] : pools_) {
        const auto found = std::ranges::find_if(
            pool.spawned, [&object](const Ref<Node>& one) { return one.Get() == &object; });
        if (found == pool.spawned.end()) continue;
        pool.spawned.erase(found);
        object.SetActive(false);
        object.SetParent(*pool.place);
        pool.pooled.emplace_back(object);
        return;
    }
    throw std::runtime_error("Can't recycle object " + object.name +
                             ", maybe you already recycled it!");
}

int ObjectPoolManager::CountPooled(const std::string& templateName) const {
    const auto found = pools_.find(templateName);
    return found == pools_.end() ? 0 : int(found->second.pooled.size());
}

int ObjectPoolManager::CountSpawned(const std::string& templateName) const {
    const auto found = pools_.find(templateName);
    return found == pools_.end() ? 0 : int(found->second.spawned.size());
}
}  // namespace tiles
