#include "ItemKind.h"
#include "LayeredTexture.h"
#include "boot/di/Container.h"
#include "engine/node/component_classes.h"
#include "persistence/device/IActivityEvents.h"

// When the window gets the focus, it may have lost what was drawn before.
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
