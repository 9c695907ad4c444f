// Shows on a person's body what is chosen: applies and removes the visual elements below it. The
// sheet stands beside it.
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
    // Finds its elements. Without a character it keeps the one that it has.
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
    void ShowLoadout(const CharacterLoadout& loadout);  // stores nothing
    void ReloadCustomizations();
    void ReloadCustomizations(const std::string& category);
    void RemoveInvalidDefaultIfValid(const CharacterCustomization& customisation);

    // Of something that is carried: what the sheet has for the tag is worn meanwhile.
    void AddAttachmentTag(const std::string& tag);
    void RemoveAttachmentTag(const std::string& tag);

    enum class Others { Keep, Clear };
    void SetHighlights(const std::string& category, Others others);
    void ClearHighlights();

private:
    VisualCharacterElement* FindElement(const std::string& id) const;
    void HideCustomization(const CharacterCustomization& customisation);
    void ApplyAllCustomizations();
    // Of all categories, or one.
    void ApplyAllCustomizationsAndPatchMissingCustomizations(const std::string* category = nullptr);
    void RefreshLayeredTextures() const;  // now, not at the end of the frame

    std::vector<Ref<VisualCharacterElement>> elements_;
    std::map<std::string, Ref<VisualCharacterElement>> elementsMap_;
    std::multiset<std::string> attachmentTags_;  // one for each thing
    Ref<CharacterCustomizationConfiguration> customizationConfiguration_;
    // Shown because what is stored for their category isn't there.
    std::map<std::string, std::string> invalidVisibleDefaults_;
    std::shared_ptr<Character> character_;
};
