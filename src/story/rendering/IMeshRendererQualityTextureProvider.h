// Components with textures that weaker machines get smaller.
#pragma once
#include "engine/draw/material.h"

#include <map>

class Node;

struct IMeshRendererQualityTextureProvider {
    virtual ~IMeshRendererQualityTextureProvider() = default;
    virtual bool AllowRescaling() const = 0;
    virtual std::string GetTexturePropertyName() const = 0;
    virtual std::vector<SharedTexture> GetTextures() const = 0;
    // Whether any of them was one of its own.
    virtual bool ApplyModifiedTextures(
        const std::map<SharedTexture, SharedTexture>& modifiedTextures) = 0;
    virtual Node& GetGameObject() = 0;
};
