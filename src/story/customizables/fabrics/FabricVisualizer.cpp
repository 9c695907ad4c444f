/*
 * Keeps the fabric and the shine of a piece of clothing and puts them on its node. SetTexture
 * stores the fabric, and Refresh enters this object again as a layer of the LayeredTexture there.
 * The shine goes straight to the material instead, so OnMaterialRestored has to bring back both.
 */
#include "FabricVisualizer.h"

#include "engine/draw/picture.h"
#include "engine/node/node.h"
#include "foundation/text/format.h"
#include "story/characters/model/CharacterCustomizationConfiguration.h"
#include "story/customizables/LayeredTexture.h"

void FabricVisualizer::Members(MemberList& m) {
    m("category", category);
    m("defaultTexture", defaultTexture_.picture);
    m("tileRate", tileRate_);
}

void FabricVisualizer::OnCreated() {
    if (Texture()) Refresh();
    ComponentLifecycleBroadcaster::OnCreated();
}

void FabricVisualizer::OnDestroyed() {
    // Takes the layer out before this object is gone, so that the clothes aren't drawn with it any
    // more.
    if (auto* const layers = Owner().Find<LayeredTexture>()) layers->RemoveLayer(*this);
    ComponentLifecycleBroadcaster::OnDestroyed();
}

// ---------------------------------------------------------------- what is seen
SharedTexture FabricVisualizer::Texture() const {
    return loadedTexture_ ? loadedTexture_ : defaultTexture_.Texture();
}

void FabricVisualizer::SetTexture(SharedTexture texture) {
    // Compares with the texture in use, not with loadedTexture_. Null after a fabric therefore
    // gets through and brings back the default.
    if (texture == Texture()) return;
    loadedTexture_ = std::move(texture);
    Refresh();
}

SharedTexture FabricVisualizer::BaseTexture() const {
    // The default is the base only while it is shown itself; a loaded fabric has none.
    return loadedTexture_ ? nullptr : defaultTexture_.Texture();
}

// Removes and adds the layer, so that the texture is rebuilt at the end of the frame, or when the
// clothes are shown again.
void FabricVisualizer::Refresh() {
    auto* const layers = Owner().Find<LayeredTexture>();
    if (!layers) return;
    layers->RemoveLayer(*this);
    if (Texture()) layers->AddLayer(*this);
    // Has to follow the changes above, because it asks whether any layer is left. If none is, the
    // picture is taken off the material, or the clothes would keep the old one.
    if (ShouldBeIgnoredByLayeredTexture())
        if (auto* const clothes = FindRenderer(); clothes && clothes->UsedMaterial())
            clothes->OwnMaterial().Remove("picture");
}

// Null while a look replaces the material of the clothes.
IDrawsWithMaterial* FabricVisualizer::FindRenderer() const {
    const auto* const layers = Owner().Find<LayeredTexture>();
    return layers && layers->IsIgnored(this) ? nullptr : Owner().Find<IDrawsWithMaterial>();
}

void FabricVisualizer::OnMaterialRestored() {
    Refresh();
    SetShine(shine_);
}

bool FabricVisualizer::ShouldBeIgnoredByLayeredTexture() const {
    const auto* const layers = Owner().Find<LayeredTexture>();
    return !layers || layers->IterateLayers().empty();
}

void FabricVisualizer::SetShine(SharedTexture strip) {
    // Stored even if there is no renderer at the moment, so that OnMaterialRestored can set it
    // later.
    shine_ = std::move(strip);
    auto* const clothes = FindRenderer();
    if (!clothes) return;
    if (shine_)
        clothes->OwnMaterial().Set("shine", shine_);
    else if (clothes->UsedMaterial())
        clothes->OwnMaterial().Remove("shine");
}

bool FabricVisualizer::ApplyModifiedTextures(
    const std::map<SharedTexture, SharedTexture>& modifiedTextures) {
    const SharedTexture texture = defaultTexture_.Texture();
    const auto other = modifiedTextures.find(texture);
    // A default that is null is never replaced, even if the map has an entry for null.
    if (!texture || other == modifiedTextures.end()) return false;
    defaultTexture_.Set(other->second);
    return true;
}

// ---------------------------------------------------------------- icons
std::vector<FabricVisualizer::Icon> FabricVisualizer::GetIconIds(
    const CharacterCustomizationConfiguration& person) const {
    std::vector<Icon> icons;
    for (const CharacterCustomization& look : person.customizations)
        if (look.category == category && (look.isUserSelectable || look.isPurchasable))
            icons.push_back({person.characterGuid + category + look.id + "_default",
                             Format("Fabric {0} Default for {1}", category, look.name)});
    return icons;
}
