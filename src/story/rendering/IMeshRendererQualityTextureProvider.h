// For components whose textures can be replaced, for example by smaller ones on weaker machines.
#pragma once
#include "engine/draw/material.h"

#include <map>

class Node;

struct IMeshRendererQualityTextureProvider {
    virtual ~IMeshRendererQualityTextureProvider() = default;
    virtual bool AllowRescaling() const = 0;
    virtual std::string GetTexturePropertyName() const = 0;
    virtual std::vector<SharedTexture> GetTextures() const = 0;
    // Replaces the component's textures. True if the component has any of the old ones.
    virtual bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) = 0;
    virtual Node& GetGameObject() = 0;
};
