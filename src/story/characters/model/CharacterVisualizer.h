// Shows the chosen looks on a person's body by applying and removing the visual elements below it.
// Needs the person's configuration on the same node.
#pragma once
#include "boot/lifecycle/LifecycleBroadcasting.h"

#include <map>
#include <memory>
#include <set>

class Character;
class CharacterCustomizationConfiguration;
class VisualCharacterElement;
struct CharacterCustomization;
struct CharacterLoadout;

class CharacterVisualizer : public ComponentLifecycleBroadcaster {
public:
    // Finds the elements. If character is null, the current one is kept.
    void Initialize(std::shared_ptr<Character> character);

    const std::vector<Ref<VisualCharacterElement>>& Elements() const { return elements_; }
    CharacterCustomizationConfiguration* Configuration() const {
        return customizationConfiguration_.Get();
    }

    void HideAllElements();
    void HideAllElements(const std::string& category);
    void CustomizationAdded(const CharacterCustomization& customisation);
    void ApplyCustomization(const CharacterCustomization& customisation);
    void RemoveCustomization(const CharacterCustomization& customisation);
    void ShowLoadout(const CharacterLoadout& loadout);  // without storing it
    void ReloadCustomizations();
    void ReloadCustomizations(const std::string& category);
    void RemoveInvalidDefaultIfValid(const CharacterCustomization& customisation);

    // Call these when an attachment is added or removed. While it is there, the person wears the
    // attachmentOverrides with its tag.
    void AddAttachmentTag(const std::string& tag);
    void RemoveAttachmentTag(const std::string& tag);

    enum class Others { Keep, Clear };
    void SetHighlights(const std::string& category, Others others);
    void ClearHighlights();

private:
    VisualCharacterElement* FindElement(const std::string& id) const;
    void HideCustomization(const CharacterCustomization& customisation);
    void ApplyAllCustomizations();
    // If category is null, does this for all categories.
    void ApplyAllCustomizationsAndPatchMissingCustomizations(const std::string* category = nullptr);
    void RefreshLayeredTextures() const;  // now, not at the end of the frame

    std::vector<Ref<VisualCharacterElement>> elements_;
    std::map<std::string, Ref<VisualCharacterElement>> elementsMap_;
    std::multiset<std::string> attachmentTags_;  // one for each attachment that has a tag
    Ref<CharacterCustomizationConfiguration> customizationConfiguration_;
    // By category: defaults that are shown because the stored look doesn't exist.
    std::map<std::string, std::string> invalidVisibleDefaults_;
    std::shared_ptr<Character> character_;
};
