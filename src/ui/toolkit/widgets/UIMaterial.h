// What a mesh is drawn with: a shader, and the texture to which its places lead. Pictures and
// letters lie in the pages that canvases use, too.
#pragma once
#include "engine/draw/material.h"
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <memory>

struct Picture;
class Texture;

// What lies at a place of a texture.
struct UISource {
    const Picture* picture = nullptr;  // out of an atlas …
    const Texture* texture = nullptr;  // … or a texture by itself, or …
    int page = -1;                     // … a page with letters
    Rect area{0, 0, 1, 1};             // the part of the texture that it fills

    bool IsNothing() const { return !picture && !texture && page < 0; }
};

// Places on it go from 0 to 1, with y upwards.
struct IUITexture {
    virtual ~IUITexture() = default;
    virtual Vector2 Size() const = 0;  // in units of the toolkit: one for each pixel
    virtual UISource Find(Vector2 place) const = 0;
};

// The whole of a texture that somebody has loaded.
class UIWholeTexture : public IUITexture {
public:
    explicit UIWholeTexture(std::shared_ptr<const Texture> texture)
        : texture_(std::move(texture)) {}
    Vector2 Size() const override;
    UISource Find(Vector2) const override { return {.texture = texture_.get()}; }

private:
    std::shared_ptr<const Texture> texture_;
};

struct UIMaterial {
    SharedMaterial shader;                      // none draws plainly
    std::shared_ptr<const IUITexture> texture;  // none is white
    Colour colour;                              // tints all of it

    void Members(MemberList& m);
    std::string_view Shader() const { return shader ? std::string_view(shader->Shader()) : ""; }
    bool operator==(const UIMaterial&) const = default;
};
