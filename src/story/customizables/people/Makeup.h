// Make-up. The player owns it as an item; its picture is in an archive with the same id:
//
//   MakeupTexture: { texture: "starry-freckles", targetBL: "0.04 0.11", targetSize: "0.92 0.39" }
//
// The target is a part of the face's skin, in fractions of the whole, from its bottom left corner.
// Lipstick is only a colour, because lips move with the mouth:
//
//   MakeupTexture: { lips: "#F45A55" }
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"
#include "engine/draw/material.h"
#include "story/customizables/ItemKind.h"
#include "story/customizables/LayerPicture.h"

struct Makeup final : CustomizationItemOf<Makeup> {
    static constexpr ItemKindNames kind{"Makeups", "Makeup", "Makeups/MakeupDatabase", "Makeup"};

    std::string category;  // where it is worn: "Lips"

    void Members(MemberList& m) {
        CustomizationItem::Members(m);
        m("category", category);
    }
};

using MakeupDatabase = CustomizationItemDatabase<Makeup>;
using IMakeupDatabase = ICustomizationItemDatabase<Makeup>;
using MakeupVariation = ItemVariation<Makeup>;
using MakeupCustomizable = ItemCustomizable<Makeup>;

class MakeupTexture final : public Component {
public:
    LayerPicture texture;
    Vector2 targetBL, targetSize{1, 1};
    Colour lips{0, 0, 0, 0};
    Ref<IDrawsWithMaterial> renderer;  // shows the texture to the artist; may be null

    void Members(MemberList& m) override;
    void OnUpdate() override;
};

// Adds the chosen make-up of one category to the LayeredTexture on its node. It replaces the
// person's own look of this category, such as the paint on Brenwyn's cheek. While this is disabled,
// the face stays as it is.
class MakeupVisualizer final : public ComponentLifecycleBroadcaster,
                               public ITrimableTextureLayer,
                               public ICustomizationItemVisualizer {
public:
    std::string category;

    void Members(MemberList& m) override { m("category", category); }
    void OnDestroyed() override;
    bool Enabled() const override { return Component::Enabled(); }
    void SetEnabled(bool enabled) override { Component::SetEnabled(enabled); }

    SharedTexture Texture() const override { return loadedTexture_; }
    void SetTexture(SharedTexture texture) override;  // visible at once
    void SetLips(Colour colour);                      // transparent: without lipstick
    int DrawOrder() const override;
    bool Replaces(const ITextureLayer& other) const override;
    Vector2 TargetBL() const override { return targetBL_; }
    void SetTargetBL(Vector2 corner) override { targetBL_ = corner; }
    Vector2 TargetSize() const override { return targetSize_; }
    void SetTargetSize(Vector2 size) override { targetSize_ = size; }

private:
    SharedTexture loadedTexture_;
    Vector2 targetBL_, targetSize_{1, 1};
    Colour lips_{0, 0, 0, 0};
};
