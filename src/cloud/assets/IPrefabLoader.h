// Templates that lie in archives of their own, by the archives' ids.
#pragma once
#include "engine/node/node.h"
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"

#include <memory>
#include <string>

// Each keeps the archives that it has opened, and with them the originals, as long as it lives.
template <class T> struct IPrefabLoader {
    virtual ~IPrefabLoader() = default;
    // The component of the original: copy its node. None when it couldn't be fetched.
    virtual Routine LoadPrefab(std::string prefabId, EnumeratorResult<T*> result) = 0;
};

// Of any class: the original itself.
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
