// Gives access to a component's materials, including those that it isn't drawn with right now, such
// as clothes to choose from.
#pragma once
#include "engine/draw/material.h"

class Node;

struct IMaterialUsageExposer {
    virtual ~IMaterialUsageExposer() = default;
    virtual std::vector<SharedMaterial> GetMaterials() const = 0;
    virtual void SetMaterial(const SharedMaterial& oldMaterial, SharedMaterial newMaterial) = 0;
    virtual Node& GetGameObject() = 0;  // the node that they belong to
};
