// Tests with Wrenna, whose hair and face can be changed.
#pragma once
#include "../../characters/loading/people_archives.h"
#include "engine/models/model.h"
#include "story/characters/model/VisualCharacterElements.h"
#include "story/customizables/LayeredTexture.h"
#include "story/customizables/people/HairColourVisualizer.h"
#include "story/customizables/people/Makeup.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"

struct PeopleWithLooks : PeopleArchives {
    PeopleWithLooks() {
        static const bool registered = [] {
            RegisterComponent<ModelPart>("ModelPart");
            RegisterComponent<LayeredTexture>("LayeredTexture");
            RegisterComponent<HairColourVisualizer>("HairColourVisualizer");
            RegisterComponent<MakeupVisualizer>("MakeupVisualizer");
            RegisterComponent<VisibilityToggleVisualCharacterElement>("VisibilityToggle");
            RegisterComponent<CharacterCustomizationConfiguration>(
                "CharacterCustomizationConfiguration");
            return true;
        }();
        (void)registered;
    }

    Node& Place() {
        PackedAssets::Run({placement.PlaceCharacter("Wrenna", {})});
        return *placement.GetPlacedCharacter("Wrenna");
    }
    // Adds an item with this id and name.
    template <class Item> static Item& AddTo(std::vector<Item>& items, const char* id) {
        Item& item = items.emplace_back();
        item.id = item.name = id;
        return item;
    }

    StoredChoices choices;
    CustomizablesRegistry customizables;
    CharacterPlacementController placement{loader, *this};
};
