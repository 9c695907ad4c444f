// Objects of the story that a place doesn't have by itself: scenes put them there, and they stay.
#pragma once
#include "foundation/fibers/enumerator_result.h"
#include "foundation/fibers/routine.h"
#include "foundation/values/turn.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

class Node;

struct IStoryPrefabsController {
    virtual ~IStoryPrefabsController() = default;
    // Of each id there is one, which another placement leaves where it is. Without a template
    // nothing comes.
    virtual Routine PlaceStoryPrefab(std::string prefabId, Vector3 position, Turn rotation) = 0;
    virtual void MoveStoryPrefab(const std::string& prefabId, Vector3 position,
                                 const Turn& rotation) = 0;
    virtual void RemoveStoryPrefab(const std::string& prefabId) = 0;
    virtual void RemoveAllStoryPrefabs() = 0;
    virtual std::vector<std::pair<std::string, Node*>> IterateStoryPrefabs() const = 0;
};

struct IStoryPrefabsLoader {
    virtual ~IStoryPrefabsLoader() = default;
    virtual Routine LoadStoryPrefab(std::string prefabId, EnumeratorResult<Node*> result) = 0;
};
