// What a layer shows: a picture from an atlas, or a texture that was set.
#pragma once
#include "ITextureLayer.h"

struct Picture;

class LayerPicture {
public:
    const Picture* picture = nullptr;
    SharedTexture Texture() const;  // the same one on each call; may be null
    void Set(SharedTexture texture) { texture_ = std::move(texture); }

private:
    mutable SharedTexture texture_;
};
