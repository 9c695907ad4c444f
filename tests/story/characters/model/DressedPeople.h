// People whose clothes only record being put on ("+bun ") and taken off ("-bun ").
#pragma once
#include "engine/node/content_check.h"
#include "engine/node/node_tree.h"
#include "story/characters/model/Character.h"
#include "story/characters/model/CharacterVisualizer.h"
#include "story/characters/model/CharacterVisualizerController.h"
#include "story/characters/model/CharactersController.h"
#include "story/characters/model/VisualCharacterElement.h"
#include "story/customization/core/CustomizablesRegistry.h"
#include "story/customization/core/StoredChoices.h"

#include <gtest/gtest.h>

struct ToldElement : VisualCharacterElement {
    std::string* told = nullptr;
    void Apply() override { *told += "+" + Id() + " "; }
    void Remove() override { *told += "-" + Id() + " "; }
};

struct DressedPeople : testing::Test {
    struct Look {
        const char *category, *id;
        bool isDefault = false;
        const char* formerId = "";
    };

    // Each look has one element with its id.
    Node& Add(const std::string& person, const std::vector<Look>& looks) {
        auto node = std::make_unique<Node>(person);
        auto& sheet = node->Add<CharacterCustomizationConfiguration>();
        sheet.characterGuid = sheet.characterName = person;
        for (const Look& look : looks) {
            sheet.customizations.push_back({.elementIds = {look.id},
                                            .isDefault = look.isDefault,
                                            .id = look.id,
                                            .formerId = look.formerId,
                                            .category = look.category,
                                            .name = look.id});
            AddElement(*node, look.category, look.id);
        }
        node->Add<CharacterVisualizer>();
        return tree.AddScene("Scene").Add(std::move(node));
    }
    void AddElement(Node& node, const std::string& category, const std::string& id) {
        auto& element = node.AddChild(id).Add<ToldElement>();
        element.category = category;
        element.SetId(id);
        element.told = &told;
    }
    Node& AddWrenna() {
        return Add("Wrenna", {{"Hair", "bun", true},
                              {"Hair", "curls", false, "ringlets"},
                              {"Torso", "dress", true}});
    }

    std::string TakeLog() { return std::exchange(told, {}); }
    std::string Stored(const std::string& customizable) {
        return choices.model.TryGetVariation(customizable).value_or("-").value_or("none");
    }

    std::string told;
    StoredChoices choices;
    Templates templates{ReadFilesBelow(SOURCE_FOLDER "/content")};
    CustomizablesRegistry customizables;
    CharactersCustomizationController customization{choices.model};
    CharactersController characters{customization, customizables, nullptr};
    CharacterVisualizerController bodies{characters};
    CharacterVisualizerControllerRegistry controllers{bodies};
    CharacterVisualizerHandler handler{controllers};
    NodeTree tree;
};
