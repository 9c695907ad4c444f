/*
 * Shows makeup on a face in two ways: as a layer of the face's LayeredTexture, and as a lip colour
 * in its material. Both setters remember the last value and return early if it is unchanged, which
 * avoids needless rebuilding. MakeupTexture passes its current texture to its renderer on every
 * update.
 */
#include "Makeup.h"

#include "engine/draw/picture.h"
#include "engine/models/model.h"
#include "engine/node/node.h"
#include "story/characters/model/LumoraCharactersSetup.h"
#include "story/characters/model/VisualCharacterElement.h"
#include "story/customizables/LayeredTexture.h"

#include <utility>

void MakeupTexture::Members(MemberList& m) {
    m("texture", texture.picture);
    m("targetBL", targetBL);
    m("targetSize", targetSize);
    m("lips", lips);
    m("renderer", renderer);
}

void MakeupTexture::OnUpdate() {
    if (renderer) renderer->OwnMaterial().SetMainTexture(texture.Texture());
}

void MakeupVisualizer::SetTexture(SharedTexture texture) {
    if (texture == loadedTexture_) return;
    loadedTexture_ = std::move(texture);
    auto* const face = Owner().Find<LayeredTexture>();
    if (!face) return;
    // Removed first, so that a change from one texture to another doesn't add the layer twice.
    // With null it stays out.
    face->RemoveLayer(*this);
    if (loadedTexture_) face->AddLayer(*this);
    face->RebuildTexture();
}

void MakeupVisualizer::SetLips(Colour colour) {
    // Stores the new colour and compares the old one with it.
    if (std::exchange(lips_, colour) == colour) return;
    auto* const face = Owner().Find<ModelPart>();
    if (!face) return;
    // An alpha of 0 means no lip colour, so the entry is removed instead of being set to a
    // transparent colour.
    if (colour.a > 0)
        face->OwnMaterial().Set("lips", colour);
    else
        face->OwnMaterial().Remove("lips");
}

int MakeupVisualizer::DrawOrder() const {
    return LumoraCharactersSetup::Get().GetCategoryOverrides(category).renderOrder;
}

bool MakeupVisualizer::Replaces(const ITextureLayer& other) const {
    // Null for layers that aren't character elements, so those are never replaced.
    const auto* const own = dynamic_cast<const VisualCharacterElement*>(&other);
    return own && own->category == category;
}

void MakeupVisualizer::OnDestroyed() {
    ComponentLifecycleBroadcaster::OnDestroyed();
    if (auto* const face = Owner().Find<LayeredTexture>()) face->RemoveLayer(*this);
}
