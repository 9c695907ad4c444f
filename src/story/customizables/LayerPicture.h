// The texture of a layer: a copy of a picture from an atlas, or a texture that was set.
#pragma once
#include "ITextureLayer.h"

struct Picture;

class LayerPicture {
public:
    const Picture* picture = nullptr;
    SharedTexture Texture() const;  // the same one until Set is called; may be null
    void Set(SharedTexture texture) { texture_ = std::move(texture); }

private:
    mutable SharedTexture texture_;
};
