// What a layer shows: a picture out of an atlas, or what somebody has set.
#pragma once
#include "ITextureLayer.h"

struct Picture;

class LayerPicture {
public:
    const Picture* picture = nullptr;
    SharedTexture Texture() const;  // always the same one; none without a picture
    void Set(SharedTexture texture) { texture_ = std::move(texture); }

private:
    mutable SharedTexture texture_;
};
