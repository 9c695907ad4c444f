/*
 * Reads the fabric types from the data, then builds the fabric list and the visualizers and
 * buttons that use it. Members are built in the order of their declaration, so kind_ and the types
 * must stay declared before visualizers_, which refers to them.
 */
#include "FabricsSystem.h"

#include "story/rendering/textures/TextureWidget.h"

static FabricTypeDatabase ReadFabricTypes() {
    const auto* const written =
        Templates::Current().FindData<FabricTypeDatabase>(FabricTypeDatabase::path);
    // Returns a copy. Without such data, the list of types is a default one.
    return written ? *written : FabricTypeDatabase();
}

FabricsSystem::FabricsSystem(const ItemKindServices& items, const ItemVisualizerServices& people,
                             ITextureLoader& textureLoader,
                             ICustomizableVariationButtonFactoryRegistry& buttonFactories)
    : kind_(items, FindItemsBy::Name),
      fabricTypeDatabase(ReadFabricTypes()),
      visualizers_(people,
                   {kind_.database, fabricTypeDatabase, fabricVariationsGetter, textureLoader}),
      buttons_(people.customizationModel) {
    buttonFactories.Register(buttonFactory_);
}
