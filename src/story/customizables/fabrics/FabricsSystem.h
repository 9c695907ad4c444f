// The list of all fabrics, and their use on clothes. Things in places use the same fabrics.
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
