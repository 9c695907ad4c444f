/*
 * Puts pictures as layers on the textures of a person's model and takes them off again. Both kinds
 * of element pass themselves as the layer to their TextureLayerTargets, which hands it to each
 * listed texture, or to the one on the element's own node if none is listed. The rest works out
 * the draw order, swaps pictures for modified ones and finds matching targets on another model.
 */
#include "TextureLayerElements.h"

#include "CharacterSearchUtils.h"
#include "LumoraCharactersSetup.h"
#include "engine/draw/picture.h"
#include "story/customizables/LayeredTexture.h"

// ---------------------------------------------------------------- shared by both
const std::vector<Ref<LayeredTexture>>& TextureLayerTargets::Find(Node& owner) {
    // The node's own texture is kept in the list, so RemoveLayer later reaches the same one that
    // AddLayer used.
    if (textures.empty())
        if (auto* const own = owner.Find<LayeredTexture>()) textures.emplace_back(own);
    return textures;
}

void TextureLayerTargets::AddLayer(Node& owner, ITextureLayer& layer) {
    for (const Ref<LayeredTexture>& target : Find(owner))
        if (target) target->AddLayer(layer);
}

void TextureLayerTargets::RemoveLayer(Node& owner, ITextureLayer& layer) {
    // OnDestroyed of the elements ends up here too, and by then a target may be destroyed itself.
    // A plain check of the reference, as in AddLayer, would pass over it and leave the layer on
    // it.
    for (const Ref<LayeredTexture>& target : Find(owner))
        if (LayeredTexture* const remains = target.GetEvenIfDestroyed())
            remains->RemoveLayer(layer);
}

// ---------------------------------------------------------------- layers on a part of the texture
void TextureLayerVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("sourceTexture", source_.picture);
    m("trimmedBL", trimmedBL_);
    m("trimmedSize", trimmedSize_);
    m("renderOrderOffset", renderOrderOffset);
    m("targets", targets_.textures);
}

int TextureLayerVisualCharacterElement::DrawOrder() const {
    // With 10 for the category and an offset of 2, the result is 12. For a category without
    // overrides, only the offset counts.
    return LumoraCharactersSetup::Get().GetCategoryOverrides(category).renderOrder +
           renderOrderOffset;
}

bool TextureLayerVisualCharacterElement::ApplyModifiedTextures(
    const std::map<SharedTexture, SharedTexture>& modifiedTextures) {
    const auto other = modifiedTextures.find(Texture());
    // The first check keeps a layer without a picture from matching an empty key in the map.
    if (!Texture() || other == modifiedTextures.end()) return false;
    SetTexture(other->second);
    return true;
}

LayeredTexture* TextureLayerVisualCharacterElement::FindLayeredTexture(Node& root,
                                                                       std::string_view name) {
    for (LayeredTexture* const texture : root.FindAllBelow<LayeredTexture>())
        if (texture->Owner().name == name) return texture;
    return nullptr;
}

// ---------------------------------------------------------------- layers all over the texture
void TiledDetailTextureLayerVisualCharacterElement::Members(MemberList& m) {
    VisualCharacterElement::Members(m);
    m("sourceTexture", source_.picture);
    m("tileRate", tileRate_);
    m("targets", targets_.textures);
    m("textureLayerOrder", textureLayerOrder);
}

void TiledDetailTextureLayerVisualCharacterElement::CopyValuesFrom(Node& newCharacterRoot,
                                                                   Component& other) {
    const auto* const older =
        dynamic_cast<const TiledDetailTextureLayerVisualCharacterElement*>(&other);
    if (!older) return;
    // The older model's references point to its own nodes, so the new targets are looked up by
    // node name. A target is left out if it has no twin or the twin has no LayeredTexture.
    for (const Ref<LayeredTexture>& target : older->targets_.textures) {
        Node* const twin =
            target ? CharacterSearchUtils::FindObject(target->Owner().name, newCharacterRoot)
                   : nullptr;
        if (auto* const texture = twin ? twin->Find<LayeredTexture>() : nullptr)
            targets_.textures.emplace_back(texture);
    }
}
