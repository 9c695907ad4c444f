// Things that scenes add to a place. They stay there after the scene.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/quaternion.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

class Node;

struct IStoryPrefabsController {
    virtual ~IStoryPrefabsController() = default;
    // Does nothing if there is already a thing with this id, wherever it is, or if there is no
    // template.
    virtual Routine PlaceStoryPrefab(std::string prefabId, Vector3 position,
                                     Quaternion rotation) = 0;
    virtual void MoveStoryPrefab(const std::string& prefabId, Vector3 position,
                                 const Quaternion& rotation) = 0;
    virtual void RemoveStoryPrefab(const std::string& prefabId) = 0;
    virtual void RemoveAllStoryPrefabs() = 0;
    virtual std::vector<std::pair<std::string, Node*>> IterateStoryPrefabs() const = 0;
};

struct IStoryPrefabsLoader {
    virtual ~IStoryPrefabsLoader() = default;
    virtual Routine LoadStoryPrefab(std::string prefabId, EnumeratorResult<Node*> result) = 0;
};
