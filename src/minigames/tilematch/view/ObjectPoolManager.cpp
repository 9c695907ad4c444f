/*
 * Keeps a pool for each template name, with one list of waiting copies and one of copies in use.
 * Spawn() takes a copy from the first list, or makes one if there is none, and Recycle() brings it
 * back. The lists hold Refs, because the nodes belong to the tree and others can destroy them
 * there; such empty Refs are skipped when copies are reused, listed or counted.
 */
#include "ObjectPoolManager.h"

#include "foundation/fibers/fiber_helper.h"

#include <algorithm>

namespace tiles {
// Finds the pool or makes an empty one. The template is looked up before anything is added, so an
// unknown name throws without leaving a pool behind. The reference stays valid when other pools
// are added, as a std::map doesn't move its entries.
ObjectPoolManager::Pool& ObjectPoolManager::PoolOf(const std::string& templateName) {
    const auto found = pools_.find(templateName);
    if (found != pools_.end()) return found->second;
    const Node* const original = gameAssets_.GetAssetData<Node>(templateName);
    return pools_[templateName] = {original, root_->AddChild("[Pool] " + templateName), {}, {}};
}

void ObjectPoolManager::CreatePool(const std::string& templateName, int initialPoolSize) {
    // A pool that Spawn() has made counts too, so call this before the first Spawn() or no copies
    // are made in advance.
    if (pools_.contains(templateName)) return;
    Pool& pool = PoolOf(templateName);
    for (int i = 0; i < initialPoolSize; ++i) {
        auto copy = pool.original->Copy();
        // Switched off before it joins the tree, so that it's never active there while it waits.
        copy->SetActive(false);
        pool.pooled.emplace_back(pool.parent->Add(std::move(copy)));
    }
}

// ---------------------------------------------------------------- spawning and recycling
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
    // The last user may have moved, turned or scaled the copy, so all three are set again before
    // it's switched on.
    object->position = position;
    object->rotation = pool.original->rotation;
    object->scale = pool.original->scale;
    object->SetActive(true);
    // Recycle() only accepts objects in this list. There is no upper limit: if 3 copies were made
    // in advance and 4 are needed at once, the fourth is made here, and later the pool keeps all
    // 4.
    pool.spawned.push_back(object);
    return *object;
}

// Only the object is given, so the lists of all pools are searched for it. Recycling it twice
// throws, because the first time took it off the list of copies in use.
void ObjectPoolManager::Recycle(Node& object) {
    for (auto& [name, pool] : pools_) {
        const auto found = std::ranges::find_if(
            pool.spawned, [&object](const Ref<Node>& one) { return one.Get() == &object; });
        if (found == pool.spawned.end()) continue;
        pool.spawned.erase(found);
        object.SetActive(false);
        object.SetParent(*pool.parent);
        pool.pooled.emplace_back(object);
        return;
    }
    throw std::runtime_error("Can't recycle object " + object.name +
                             ", maybe you already recycled it!");
}

// Nobody else should recycle the object during the delay: if it's waiting in the pool by then,
// Recycle() throws, and if it has been spawned again, its new user loses it.
Routine ObjectPoolManager::RecycleLater(Ref<Node> object, float delay) {
    co_yield FiberHelper::Wait(delay);
    if (object) Recycle(*object);
}

void ObjectPoolManager::RecycleAll(const std::string& templateName) {
    // GetSpawned() returns a list of its own, so Recycle() can erase from the pool's list during
    // the loop.
    for (const Ref<Node>& object : GetSpawned(templateName)) Recycle(*object);
}

void ObjectPoolManager::RecycleAll() {
    for (const std::string& name : TemplateNames()) RecycleAll(name);
}

// ---------------------------------------------------------------- lists and numbers
static ObjectPoolManager::Objects WithoutDestroyed(ObjectPoolManager::Objects objects) {
    std::erase_if(objects, [](const Ref<Node>& one) { return !one; });
    return objects;
}

ObjectPoolManager::Objects ObjectPoolManager::GetPooled(const std::string& templateName) const {
    const auto found = pools_.find(templateName);
    return found == pools_.end() ? Objects() : WithoutDestroyed(found->second.pooled);
}

ObjectPoolManager::Objects ObjectPoolManager::GetSpawned(const std::string& templateName) const {
    const auto found = pools_.find(templateName);
    return found == pools_.end() ? Objects() : WithoutDestroyed(found->second.spawned);
}

int ObjectPoolManager::CountAllPooled() const {
    int all = 0;
    for (const auto& [name, pool] : pools_) all += CountPooled(name);
    return all;
}

std::vector<std::string> ObjectPoolManager::TemplateNames() const {
    std::vector<std::string> names;
    for (const auto& [name, pool] : pools_) names.push_back(name);
    return names;
}

// ---------------------------------------------------------------- destroying copies
void ObjectPoolManager::CleanUpPooled(const std::string& templateName) {
    // Copies in use are left alone, and the pool stays. The next Spawn() makes a new copy from the
    // template.
    for (const Ref<Node>& object : GetPooled(templateName)) object->Destroy();
    if (const auto found = pools_.find(templateName); found != pools_.end())
        found->second.pooled.clear();
}

void ObjectPoolManager::DestroyPool(const std::string& templateName) {
    // Copies in use are below other nodes. Recycling moves them below the pool's parent first, so
    // that destroying this one node takes them along.
    RecycleAll(templateName);
    if (const auto pool = pools_.extract(templateName)) pool.mapped().parent->Destroy();
}
}  // namespace tiles
