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

    // Counted by PropsLoading meanwhile. The result stays null if there is no template.
    Routine CreateInstance(SharedVariation variation, Ref<Node> parent,
                           EnumeratorResult<Ref<Node>> result);

private:
    IBundledShaderMaterialPatcher& shaderMaterialPatcher_;
    IPropVariationLoader& loader_;
};
