// Loads templates that have archives of their own, by the archives' ids.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

// A loader keeps its archives open for as long as it lives. After that, don't use the originals
// that it has loaded.
template <class T> struct IPrefabLoader {
    virtual ~IPrefabLoader() = default;
    // The result is a component of the original, so copy its node. Null if it couldn't be loaded.
    virtual Routine LoadPrefab(std::string prefabId, EnumeratorResult<T*> result) = 0;
};

// The same for templates of any class: the result is the original node.
struct INodeLoader {
    virtual ~INodeLoader() = default;
    virtual Routine LoadNode(std::string prefabId, EnumeratorResult<Node*> result) = 0;
};

struct IPrefabLoaderFactory {
    virtual ~IPrefabLoaderFactory() = default;
    virtual std::unique_ptr<INodeLoader> CreateNodeLoader() = 0;

    template <class T> std::unique_ptr<IPrefabLoader<T>> CreateLoader() {
        struct Loader final : IPrefabLoader<T> {
            explicit Loader(std::unique_ptr<INodeLoader> nodes) : nodes(std::move(nodes)) {}
            Routine LoadPrefab(std::string prefabId, EnumeratorResult<T*> result) override {
                result.value = nullptr;
                EnumeratorResult<Node*> node;
                co_yield nodes->LoadNode(std::move(prefabId), node);
                if (node.value) result.value = node.value->template Find<T>();
            }
            const std::unique_ptr<INodeLoader> nodes;
        };
        return std::make_unique<Loader>(CreateNodeLoader());
    }
};
