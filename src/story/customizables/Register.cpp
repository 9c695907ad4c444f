#include "ItemKind.h"
#include "LayeredTexture.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "persistence/device/IActivityEvents.h"

// Rebuilds layered textures when the window gets or loses the focus, because what was drawn before
// may have been lost.
struct LayeredTextureFocus {
    explicit LayeredTextureFocus(IActivityEvents& activity)
        : focusChanged(activity.FocusChanged.Connect([](bool) { LayeredTexture::RebuildAll(); })) {}
    const Connection focusChanged;
};

void RegisterLayeredTextures(Container& c) {
    c.AddClass<LayeredTextureFocus, IActivityEvents>("LayeredTextureFocus");
}

void RegisterItemKinds(Container& c) {
    c.AddClass<ItemKindServices, ICustomizationItemsModel, IGameItemConsumerRegistry,
               IGameItemAmountGetterRegistry, IGameItemInfoProviderRegistry,
               ICustomizationItemCollection, Commands>("ItemKindServices");
}

void RegisterLayeredTextureClasses() {
    AddLayerShaders();
    RegisterComponent<LayeredTexture>("LayeredTexture");
}
