/*
 * Makes the classes behind people's looks known to the rest of the program. One function adds the
 * customization commands to a container; the other registers components and data classes under
 * names and needs no container. The kinds of visual elements go by short names that differ from
 * their class names, while the other components are registered under their class names.
 */
#include "CharacterAttachment.h"
#include "CharacterCustomizationConfiguration.h"
#include "CharacterMaterialsConfiguration.h"
#include "CharacterSetup.h"
#include "CharacterVisualizer.h"
#include "CustomizationCommands.h"
#include "EndOfFrameSteps.h"
#include "LumoraCharactersSetup.h"
#include "TextureLayerElements.h"
#include "VisualCharacterElements.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "engine/node/content_check.h"

void RegisterCustomizationCommands(Container& c) {
    c.AddClass<CustomizationCommands, Commands, ICustomizationModel, ICustomizablesRegistry,
               ICharacterLoader>("CustomizationCommands");
}

void RegisterCharacterModelClasses() {
    RegisterComponent<CharacterCustomizationConfiguration>("CharacterCustomizationConfiguration");
    RegisterComponent<CharacterVisualizer>("CharacterVisualizer");
    RegisterComponent<EndOfFrameSteps>("EndOfFrameSteps");
    RegisterComponent<CharacterAttachment>("CharacterAttachment");
    RegisterComponent<CharacterAttachmentGenderVisibility>("CharacterAttachmentGenderVisibility");
    // Stands for content/LumoraCharactersSetup.json, so the path has neither the folder nor the
    // file ending.
    RegisterData<LumoraCharactersSetup>(LumoraCharactersSetup::path);
    // Ends in a slash because it names a folder, not one fixed path as for the two classes beside
    // it.
    RegisterData<CharacterSetup>("CharacterSetups/");
    RegisterData<CharacterMaterialsConfiguration>(CharacterMaterialsConfiguration::path);

    RegisterComponent<VisibilityToggleVisualCharacterElement>("VisibilityToggle");
    RegisterComponent<EnableToggleVisualCharacterElement>("EnableToggle");
    RegisterComponent<BlendWeightVisualCharacterElement>("BlendWeights");
    RegisterComponent<SetMaterialsVisualCharacterElement>("SetMaterials");
    RegisterComponent<OverrideMaterialVisualCharacterElement>("OverrideMaterial");
    RegisterComponent<ScaleVisualCharacterElement>("ScaleElement");
    RegisterComponent<OffsetPositionVisualCharacterElement>("OffsetPosition");
    RegisterComponent<TextureLayerVisualCharacterElement>("TextureLayer");
    RegisterComponent<TiledDetailTextureLayerVisualCharacterElement>("TiledDetailTextureLayer");
}
