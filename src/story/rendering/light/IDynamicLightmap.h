// A lightmap with all its current changes. It's only drawn again if something has changed.
#pragma once
#include "engine/draw/material.h"

class LightmappedRenderer;

struct IDynamicLightmap {
    virtual ~IDynamicLightmap() = default;
    // The change must keep its address until RemoveChange, because the lightmap refers to it.
    virtual void AddChange(LightmappedRenderer& dynamicRenderer) = 0;
    virtual void RemoveChange(LightmappedRenderer& dynamicRenderer) = 0;
    virtual void Render() = 0;
    // May be another texture after each Render, so sprites must be given it again.
    virtual SharedTexture RenderTexture() const = 0;
    // The lightmap without changes, by which the controller recognises the surfaces that belong to
    // it.
    virtual const SharedTexture& BaseTexture() const = 0;
    virtual std::size_t CountChanges() const = 0;
    virtual int TimesDrawn() const = 0;
    virtual void RecreateAssets() = 0;
    virtual void Destroy() = 0;
};

struct IDynamicLightmapFactory {
    virtual ~IDynamicLightmapFactory() = default;
    virtual std::unique_ptr<IDynamicLightmap> Create(
        SharedTexture baseTexture, const std::vector<LightmappedRenderer>& staticRenderers) = 0;
};
