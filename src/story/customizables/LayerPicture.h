// What a layer shows: a picture from an atlas, or a texture that was set.
#pragma once
#include "ITextureLayer.h"

struct Picture;

class LayerPicture {
public:
    const Picture* picture = nullptr;
    SharedTexture Texture() const;  // always the same one; null without a picture
    void Set(SharedTexture texture) { texture_ = std::move(texture); }

private:
    mutable SharedTexture texture_;
};
