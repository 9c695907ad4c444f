#pragma once
#include "IPropVariationLoader.h"
#include "engine/node/object.h"

struct IBundledShaderMaterialPatcher;

// Creates furniture in a place from its template.
class RuntimePropVariationInstantiator {
public:
    RuntimePropVariationInstantiator(IBundledShaderMaterialPatcher& shaderMaterialPatcher,
                                     IPropVariationLoader& loader)
        : shaderMaterialPatcher_(shaderMaterialPatcher), loader_(loader) {}

    // Counts the furniture in PropsLoading until it exists. The result stays null if the template
    // can't be loaded, or if parent is destroyed meanwhile.
    Routine CreateInstance(SharedVariation variation, Ref<Node> parent,
                           EnumeratorResult<Ref<Node>> result);

private:
    IBundledShaderMaterialPatcher& shaderMaterialPatcher_;
    IPropVariationLoader& loader_;
};
