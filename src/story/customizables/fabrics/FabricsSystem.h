// Everything about fabrics. Things in rooms use the same ones.
#pragma once
#include "DefaultFabricCustomizableVariationButton.h"
#include "FabricTypeDatabase.h"
#include "FabricVariationsGetter.h"
#include "FabricVisualizerController.h"

class FabricsSystem {
    ItemKind<Fabric> kind_;

public:
    FabricsSystem(const ItemKindServices& items, const ItemVisualizerServices& people,
                  ITextureLoader& textureLoader,
                  ICustomizableVariationButtonFactoryRegistry& buttonFactories);

    IFabricDatabase* fabricDatabase = &kind_.database;
    FabricTypeDatabase fabricTypeDatabase;
    FabricVariationsGetter fabricVariationsGetter{kind_.database};

private:
    FabricCustomizableVariationButtonFactory buttonFactory_;
    FabricVisualizerController visualizers_;
    DefaultFabricCustomizableVariationButtonController buttons_;
};
