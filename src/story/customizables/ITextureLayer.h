// What can be laid over the picture of a material: make-up, patterns of cloth.
#pragma once
#include "engine/draw/material.h"

struct ITextureLayer {
    virtual ~ITextureLayer() = default;
    virtual SharedTexture Texture() const = 0;
    virtual void SetTexture(SharedTexture texture) = 0;
    virtual int DrawOrder() const = 0;  // greater ones lie on top
};

// Covers a part of it. Shares of the whole, from the bottom left corner.
struct ITrimableTextureLayer : ITextureLayer {
    virtual Vector2 TargetBL() const = 0;
    virtual void SetTargetBL(Vector2 corner) = 0;
    virtual Vector2 TargetSize() const = 0;
    virtual void SetTargetSize(Vector2 size) = 0;
};

// Repeated all over it, so many times along each side.
struct ITiledDetailTextureLayer : ITextureLayer {
    virtual Vector2 TileRate() const = 0;
    virtual void SetTileRate(Vector2 rate) = 0;
};

// A tiled one that brings what it lies on.
struct IBaseMapTextureLayer {
    virtual ~IBaseMapTextureLayer() = default;
    virtual SharedTexture BaseTexture() const = 0;
};

// Beside a layered texture: as long as this is true it isn't put together anew.
struct ILayerTextureIgnored {
    virtual ~ILayerTextureIgnored() = default;
    virtual bool ShouldBeIgnoredByLayeredTexture() const = 0;
};

// Beside what puts another material in the place of its own for a while: the old one is back, as it
// was left.
struct IMaterialDresser {
    virtual ~IMaterialDresser() = default;
    virtual void MaterialCameBack() = 0;
};
