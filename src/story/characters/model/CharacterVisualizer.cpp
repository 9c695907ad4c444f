#include "CharacterVisualizer.h"

#include "Character.h"
#include "VisualCharacterElements.h"
#include "engine/models/highlight.h"
#include "engine/models/model.h"
#include "story/customizables/LayeredTexture.h"

namespace {
// Materials are shared, so everything with the same material is highlighted. Parts of models may
// have none, and get one here to hold the value.
void SetHighlight(const VisualCharacterElement& element, bool isOn) {
    for (auto* const renderer : element.Owner().FindAllBelow<IDrawsWithMaterial>(Search::All)) {
        SharedMaterial& material = renderer->UsedMaterial();
        if (!material && isOn && dynamic_cast<ModelPart*>(renderer))
            material = std::make_shared<Material>("Paint");
        if (material) material->Set(Highlight::isOn, isOn ? 1 : 0);
    }
}
}  // namespace

void CharacterVisualizer::Initialize(std::shared_ptr<Character> character) {
    if (character) character_ = std::move(character);
    elements_.clear();
    elementsMap_.clear();
    for (auto* const element : Owner().FindAllBelow<VisualCharacterElement>(Search::All)) {
        elements_.emplace_back(element);
        if (!element->id_.empty()) elementsMap_[element->id_] = element;
    }
    customizationConfiguration_ = Owner().Find<CharacterCustomizationConfiguration>();
}

VisualCharacterElement* CharacterVisualizer::FindElement(const std::string& id) const {
    const auto found = elementsMap_.find(id);
    return found != elementsMap_.end() ? found->second.Get() : nullptr;
}

void CharacterVisualizer::RefreshLayeredTextures() const {
    for (auto* const texture : Owner().FindAllBelow<LayeredTexture>()) texture->OnEndOfFrame();
}

// ---------------------------------------------------------------- single looks
void CharacterVisualizer::ApplyCustomization(const CharacterCustomization& customisation) {
    for (const std::string& id : customisation.elementIds)
        if (VisualCharacterElement* const element = FindElement(id)) element->Apply();
    RefreshLayeredTextures();
}

void CharacterVisualizer::HideCustomization(const CharacterCustomization& customisation) {
    for (const std::string& id : customisation.elementIds)
        if (VisualCharacterElement* const element = FindElement(id)) element->Remove();
}

void CharacterVisualizer::HideAllElements() {
    for (const auto& element : elements_)
        if (element) element->Remove();
}

void CharacterVisualizer::HideAllElements(const std::string& category) {
    for (const auto& element : elements_)
        if (element && element->category == category) element->Remove();
}

void CharacterVisualizer::RemoveInvalidDefaultIfValid(const CharacterCustomization& customisation) {
    const auto shown = invalidVisibleDefaults_.find(customisation.category);
    if (shown == invalidVisibleDefaults_.end() || shown->second == customisation.id) return;
    HideAllElements(customisation.category);
    invalidVisibleDefaults_.erase(shown);
}

void CharacterVisualizer::CustomizationAdded(const CharacterCustomization& customisation) {
    RemoveInvalidDefaultIfValid(customisation);
    ApplyCustomization(customisation);
}

void CharacterVisualizer::RemoveCustomization(const CharacterCustomization& customisation) {
    HideCustomization(customisation);
    if (character_) {
        HideAllElements(customisation.category);
        ApplyAllCustomizationsAndPatchMissingCustomizations(&customisation.category);
    }
    RefreshLayeredTextures();
}

// ---------------------------------------------------------------- all chosen looks
void CharacterVisualizer::ApplyAllCustomizations() {
    if (!character_) return;
    for (const auto* const customization : character_->IterateActiveCustomisations())
        ApplyCustomization(*customization);
}

// A stored choice may name a look that the content no longer has. It stays stored, in case the look
// returns; until then the default is shown.
void CharacterVisualizer::ApplyAllCustomizationsAndPatchMissingCustomizations(
    const std::string* category) {
    const auto* const configuration =
        character_ ? character_->CustomizationConfiguration() : nullptr;
    if (!configuration) return;
    const auto isMeant = [&](const CharacterCustomization& customization) {
        return !category || customization.category == *category;
    };
    std::set<std::string> met;
    for (const auto* const customization : character_->IterateActiveCustomisations()) {
        if (!isMeant(*customization)) continue;
        ApplyCustomization(*customization);
        met.insert(customization->category);
    }
    for (const CharacterCustomization& customization : configuration->customizations) {
        if (!customization.isDefault || !isMeant(customization) ||
            met.contains(customization.category))
            continue;
        invalidVisibleDefaults_[customization.category] = customization.id;
        ApplyCustomization(customization);
    }
    for (const CharacterCustomization& worn : configuration->attachmentOverrides)
        if (attachmentTags_.contains(worn.attachmentTag) && isMeant(worn)) CustomizationAdded(worn);
}

void CharacterVisualizer::ReloadCustomizations() {
    if (!character_) return;
    HideAllElements();
    ApplyAllCustomizationsAndPatchMissingCustomizations();
}

void CharacterVisualizer::ReloadCustomizations(const std::string& category) {
    if (!character_) return;
    HideAllElements(category);
    ApplyAllCustomizationsAndPatchMissingCustomizations(&category);
}

void CharacterVisualizer::ShowLoadout(const CharacterLoadout& loadout) {
    const auto* const configuration =
        character_ ? character_->CustomizationConfiguration() : nullptr;
    if (!configuration) return;
    for (const std::string& id : loadout.customizationIds)
        if (const auto* const customization = configuration->TryGetCustomisation(id)) {
            HideAllElements(customization->category);
            ApplyCustomization(*customization);
        }
}

// ---------------------------------------------------------------- attachments
void CharacterVisualizer::AddAttachmentTag(const std::string& tag) {
    if (tag.empty()) return;
    attachmentTags_.insert(tag);
    if (!customizationConfiguration_) return;
    for (const CharacterCustomization& worn : customizationConfiguration_->attachmentOverrides)
        if (worn.attachmentTag == tag) CustomizationAdded(worn);
}

// Shows all chosen looks again, because those worn with the attachment may have hidden some.
void CharacterVisualizer::RemoveAttachmentTag(const std::string& tag) {
    if (attachmentTags_.extract(tag).empty() || attachmentTags_.contains(tag) ||
        !customizationConfiguration_)
        return;
    for (const CharacterCustomization& worn : customizationConfiguration_->attachmentOverrides)
        if (worn.attachmentTag == tag) RemoveCustomization(worn);
    ApplyAllCustomizations();
}

// ---------------------------------------------------------------- highlights
void CharacterVisualizer::SetHighlights(const std::string& category, Others others) {
    for (auto* const element :
         Owner().FindAllBelow<VisibilityToggleVisualCharacterElement>(Search::All))
        if (const bool isMeant = element->category == category; isMeant || others == Others::Clear)
            SetHighlight(*element, isMeant);
}

void CharacterVisualizer::ClearHighlights() {
    for (auto* const element :
         Owner().FindAllBelow<VisibilityToggleVisualCharacterElement>(Search::All))
        SetHighlight(*element, false);
}
