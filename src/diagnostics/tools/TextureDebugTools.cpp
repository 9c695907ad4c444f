#include "TextureDebugTools.h"

#include "engine/node/node.h"
#include "foundation/console/commands.h"
#include "foundation/values/build_properties.h"
#include "story/characters/loading/ICharacterPlacementController.h"
#include "story/locations/ILocationSwitcher.h"

TextureDebugToolsSystem::TextureDebugToolsSystem(Commands& commands,
                                                 ICharacterPlacementController& characters,
                                                 ILocationSwitcher& locations) {
    const auto add = [&](const char* name, const char* description, bool ofCharacters,
                         DebugTexture::Mode shows) {
        commands.Add(std::string("TextureDebugTools.") + name, description,
                     [=, this, &commands, &characters, &locations] {
                         Node* const location = locations.CurrentVellumScene();
                         const std::vector<Node*> nodes = ofCharacters
                                                              ? characters.IterateCharacters()
                                                          : location ? location->Children()
                                                                     : std::vector<Node*>();
                         int reached = 0;
                         for (Node* const node : nodes)
                             reached += debugTexture.ApplyDebugTexture(*node, shows);
                         if (reached) return;
                         commands.Fail(ofCharacters ? "No character here has fabrics or make-up"
                                                    : "The current location has no textures");
                     });
    };
    using enum DebugTexture::Mode;
    add("ApplyCharacterMipMapDebugTextures", "Colours characters by the level of their textures",
        true, Levels);
    add("ApplyLocationMipMapDebugTextures", "Colours the place by the level of its textures", false,
        Levels);
    add("ApplyCharacterDebugTextures", "Shows the pixels of the characters' textures", true,
        Pixels);
    add("ApplyLocationDebugTextures", "Shows the pixels of the place's textures", false, Pixels);
}
