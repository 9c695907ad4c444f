// What a mesh is drawn with: a shader, and the texture that its coordinates refer to. Pictures and
// letters are in the same pages as for canvases.
#pragma once
#include "engine/draw/material.h"
#include "foundation/values/colour.h"
#include "foundation/values/rect.h"

#include <memory>

struct Picture;
class Texture;

// What is at a point of a texture. At most one of the first three members is set.
struct UISource {
    const Picture* picture = nullptr;  // from an atlas
    const Texture* texture = nullptr;  // a texture of its own
    int page = -1;                     // a page with letters
    Rect area{0, 0, 1, 1};             // the part of the texture that it fills

    bool IsNothing() const { return !picture && !texture && page < 0; }
};

// Coordinates go from 0 to 1, with y upwards.
struct IUITexture {
    virtual ~IUITexture() = default;
    virtual Vector2 Size() const = 0;  // in toolkit units, one for each pixel
    virtual UISource Find(Vector2 place) const = 0;
};

// A whole texture, which the caller has loaded.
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
    SharedMaterial shader;                      // null: the default one
    std::shared_ptr<const IUITexture> texture;  // null: white
    Colour colour;                              // tints all of it

    void Members(MemberList& m);
    std::string_view Shader() const { return shader ? std::string_view(shader->Shader()) : ""; }
    bool operator==(const UIMaterial&) const = default;
};
