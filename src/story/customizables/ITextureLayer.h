// Layers on the texture of a material: make-up, patterns of cloth.
#pragma once
#include "engine/draw/material.h"

struct ITextureLayer {
    virtual ~ITextureLayer() = default;
    virtual SharedTexture Texture() const = 0;
    virtual void SetTexture(SharedTexture texture) = 0;
    virtual int DrawOrder() const = 0;  // higher ones are on top
    // If true, the other layer isn't drawn while this one is there.
    virtual bool Replaces(const ITextureLayer&) const { return false; }
};

// Covers a part of the texture. Position and size are fractions of the whole, from the bottom left
// corner.
struct ITrimableTextureLayer : ITextureLayer {
    virtual Vector2 TargetBL() const = 0;
    virtual void SetTargetBL(Vector2 corner) = 0;
    virtual Vector2 TargetSize() const = 0;
    virtual void SetTargetSize(Vector2 size) = 0;
};

// Is repeated all over the texture. TileRate: how many times along each side.
struct ITiledDetailTextureLayer : ITextureLayer {
    virtual Vector2 TileRate() const = 0;
    virtual void SetTileRate(Vector2 rate) = 0;
};

// For tiled layers with a base texture of their own.
struct IBaseMapTextureLayer {
    virtual ~IBaseMapTextureLayer() = default;
    virtual SharedTexture BaseTexture() const = 0;
};

// For components that can keep the LayeredTexture on their node from being rebuilt.
struct ILayerTextureIgnored {
    virtual ~ILayerTextureIgnored() = default;
    virtual bool ShouldBeIgnoredByLayeredTexture() const = 0;
};

// For components on the same node as an OverrideMaterialVisualCharacterElement. OnMaterialRestored
// is called when the old material has been restored, exactly as it was.
struct IMaterialRestoredListener {
    virtual ~IMaterialRestoredListener() = default;
    virtual void OnMaterialRestored() = 0;
};
