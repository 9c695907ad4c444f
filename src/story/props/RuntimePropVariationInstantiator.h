#pragma once
#include "IPropVariationLoader.h"
#include "engine/node/object.h"

struct IBundledShaderMaterialPatcher;

// Makes what stands in the place out of its template.
class RuntimePropVariationInstantiator {
public:
    RuntimePropVariationInstantiator(IBundledShaderMaterialPatcher& shaderMaterialPatcher,
                                     IPropVariationLoader& loader)
        : shaderMaterialPatcher_(shaderMaterialPatcher), loader_(loader) {}

    // Counts as loading meanwhile. None stays none.
    Routine CreateInstance(SharedVariation variation, Ref<Node> parent,
                           EnumeratorResult<Ref<Node>> result);

private:
    IBundledShaderMaterialPatcher& shaderMaterialPatcher_;
    IPropVariationLoader& loader_;
};
