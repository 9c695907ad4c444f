/*
 * Paints a group of renderers together and registers the pictures listed on the component as
 * choices. ApplyDefault puts the default materials back, while ApplyTexture and ApplyCustom both
 * end in ApplyTextureData, which writes the texture and its placement into the material of each
 * renderer. Placement entries belong to renderers by position, so the two lists must be kept in
 * the same order. The functions at the end let other code list and replace textures and default
 * materials; they change what is stored here and don't repaint.
 */
#include "CustomizableMaterialVisualizer.h"

#include "CustomizableMaterial.h"
#include "engine/draw/picture.h"
#include "foundation/log/log.h"
#include "story/customization/core/ICustomizablesRegistry.h"

static constexpr LogCategory materialsLog{"Materials"};

// ---------------------------------------------------------------- members
void CustomizableMaterialVisualizerRendererInfo::Members(MemberList& m) {
    m("renderer", renderer);
    m("defaultMaterial", defaultMaterial);
    m("textureSlotName", textureSlotName);
}

void CustomizableMaterialVisualizerRendererData::TextureCoords::Members(MemberList& m) {
    m("scale", scale);
    m("offset", offset);
}

void CustomizableMaterialVisualizerRendererData::Members(MemberList& m) {
    m("textureCoords", textureCoords);
}

void CustomizableMaterialVisualizerTextureData::Members(MemberList& m) {
    m("rendererData", rendererData);
}

void CustomizableMaterialVisualizerCustomTexture::Members(MemberList& m) {
    m("id", id);
    m("texture", texture.picture);
    m("isSelectable", isSelectable);
    m("textureData", textureData);
}

// Gives entries without a picture a readable name too, because the handler offers them as well.
std::string CustomizableMaterialVisualizerCustomTexture::Name() const {
    return texture.picture ? texture.picture->name : "<null>";
}

void CustomizableMaterialVisualizer::Members(MemberList& m) {
    m("textureDatabaseId", textureDatabaseId_, "A folder in Textures");
    m("renderers", renderers_);
    m("textureData", textureData_, "How each texture of the archive is placed, in the same order");
    m("customTextures", customTextures_);
    m("customizableType", customizableType_);
}

// ---------------------------------------------------------------- as a customizable
// Remembers the component, because the id is needed even while the node is being destroyed, when
// nothing can be found on it any more.
GameObjectId& CustomizableMaterialVisualizer::SiblingId() const {
    if (!id_) id_ = Owner().Find<GameObjectId>();
    // Thrown here so that callers can rely on the reference; without an id the component could not
    // be registered or found.
    if (!id_) throw std::logic_error(Owner().Path() + " needs a GameObjectId");
    return *id_;
}

const std::string& CustomizableMaterialVisualizer::CustomizableId() const {
    return SiblingId().Id();
}

void CustomizableMaterialVisualizer::SetCustomizableId(std::string id) {
    SiblingId().SetId(std::move(id));
}

void CustomizableMaterialVisualizer::RegisterCustomizables(ICustomizablesRegistry& registry) {
    auto customizable = std::make_shared<CustomizableMaterial>();
    customizable->id = CustomizableId();
    customizable->name = Owner().name;
    // Entries without a picture are left out, so positions can differ from those in
    // customTextures_: if the second of three has none, the third is registered at position 1.
    for (const CustomTexture& custom : customTextures_)
        if (custom.texture.picture)
            customizable->variationsList.push_back(
                std::make_shared<MaterialVariation>(custom.id, custom.Name(), custom.isSelectable));
    registry.RegisterCustomizable(std::move(customizable));
}

// ---------------------------------------------------------------- painting
void CustomizableMaterialVisualizer::ApplyDefault() {
    // A missing renderer is logged and passed over, so that the others still get their default.
    for (const RendererInfo& info : renderers_) {
        if (!info.renderer) {
            Log::Error(materialsLog, "Null renderer in CustomizableMaterialVisualizer '{0}'",
                       Owner().name);
            continue;
        }
        SharedMaterial& used = info.renderer->UsedMaterial();
        // The default material takes over the shader in use, so that going back to it doesn't
        // change the shader. This must come before the assignment below, after which the old
        // material can't be asked any more.
        if (used && info.defaultMaterial) info.defaultMaterial->SetShader(used->Shader());
        // This is a reference to the renderer's own entry, so the assignment changes what is
        // drawn. A null default material is assigned too.
        used = info.defaultMaterial;
    }
}

void CustomizableMaterialVisualizer::ApplyTexture(const SharedTexture& texture,
                                                  std::size_t textureDataIndex) {
    // With two entries in textureData_, index 1 gives the second one and index 2 gives null, which
    // means unscaled.
    ApplyTextureData(texture, textureDataIndex < textureData_.size()
                                  ? &textureData_[textureDataIndex]
                                  : nullptr);
}

void CustomizableMaterialVisualizer::ApplyTextureData(const SharedTexture& texture,
                                                      const TextureData* data) {
    for (std::size_t i = 0; i < renderers_.size(); ++i) {
        // The index still counts a missing renderer, so later ones keep their own data: if the
        // second of three is missing, the third still reads rendererData[2].
        if (!renderers_[i].renderer) continue;
        // Written to OwnMaterial(), not to UsedMaterial(), because ApplyDefault may have put the
        // same default material on several renderers.
        Material& material = renderers_[i].renderer->OwnMaterial();
        const std::string& slot = renderers_[i].textureSlotName;
        const bool isPlaced = data && i < data->rendererData.size();
        material.Set(slot, texture);
        // Also written when there is no data, as otherwise the scale and offset of the previous
        // paint would remain. With three renderers and two entries, the third gets a scale of 1,
        // 1.
        material.Set(slot + "_ST",
                     isPlaced ? data->rendererData[i].textureCoords
                              : CustomizableMaterialVisualizerRendererData::TextureCoords());
    }
}

// Null if there is no renderer, no material or no value with the slot's name. A texture that
// belongs to the default material is returned as well, so a result doesn't prove that something
// was chosen.
SharedTexture CustomizableMaterialVisualizer::GetActiveTexture() const {
    if (renderers_.empty() || !renderers_.front().renderer) return nullptr;
    const SharedMaterial& material = renderers_.front().renderer->UsedMaterial();
    const auto* const value =
        material ? material->Find(renderers_.front().textureSlotName) : nullptr;
    return value ? value->texture : nullptr;
}

// ---------------------------------------------------------------- for weaker machines
std::vector<SharedTexture> CustomizableMaterialVisualizer::GetTextures() const {
    // Entries without a texture are skipped, so positions in the result needn't match
    // customTextures_.
    std::vector<SharedTexture> textures;
    for (const CustomTexture& custom : customTextures_)
        if (SharedTexture texture = custom.texture.Texture())
            textures.push_back(std::move(texture));
    return textures;
}

bool CustomizableMaterialVisualizer::ApplyModifiedTextures(
    const std::map<SharedTexture, SharedTexture>& modifiedTextures) {
    bool isAnyReplaced = false;
    for (CustomTexture& custom : customTextures_) {
        // Looked up by the texture an entry has now. If several entries share a texture, it is
        // replaced in each of them.
        const auto found = modifiedTextures.find(custom.texture.Texture());
        if (found == modifiedTextures.end()) continue;
        custom.texture.Set(found->second);
        isAnyReplaced = true;
    }
    return isAnyReplaced;
}

std::vector<SharedMaterial> CustomizableMaterialVisualizer::GetMaterials() const {
    std::vector<SharedMaterial> materials;
    // One entry for each renderer, so the list can hold nulls and the same material more than
    // once.
    for (const RendererInfo& info : renderers_) materials.push_back(info.defaultMaterial);
    return materials;
}

void CustomizableMaterialVisualizer::SetMaterial(const SharedMaterial& oldMaterial,
                                                 SharedMaterial newMaterial) {
    // Copied, not moved, because several renderers can have the old material. They show the new
    // one after the next ApplyDefault.
    for (RendererInfo& info : renderers_)
        if (info.defaultMaterial == oldMaterial) info.defaultMaterial = newMaterial;
}
